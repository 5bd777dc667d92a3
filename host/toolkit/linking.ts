import type { EmitterSubscription } from 'react-native';
import { DeviceEventEmitter } from 'react-native-web';

let launchLink: string | null = null;

export function setLaunchLink(url: string | null): void {
  launchLink = url;
}

/** Hands the running script a link, as the system does when somebody opens one. */
export function receiveLink(url: string): void {
  DeviceEventEmitter.emit('url', { url });
}

/** Of the application's own schemes none is registered with a browser. */
const opensInBrowser = (url: string) => /^(https?|mailto|tel):/i.test(url);

export const Linking = {
  getInitialURL: async () => launchLink,
  addEventListener: (
    type: 'url',
    listener: (event: { url: string }) => void,
  ): EmitterSubscription => DeviceEventEmitter.addListener(type, listener),
  canOpenURL: async (url: string) => opensInBrowser(url),
  async openURL(url: string): Promise<void> {
    if (!opensInBrowser(url)) throw new Error(`A browser cannot open ${schemeOf(url)} links.`);
    window.open(url, '_blank', 'noopener');
  },
  async openSettings(): Promise<void> {
    throw new Error('A browser page has no settings of its own to open.');
  },
};

const schemeOf = (url: string) => url.split(':', 1)[0];
