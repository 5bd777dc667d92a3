import { receiveLink, setLaunchLink } from '../toolkit/linking';

/** How other windows hand links over: `postMessage({ link })`, or this channel of the page's origin. */
export const linkChannel = (device: string) => new BroadcastChannel(`links/${device}`);

/** The windows that this page has opened may send links from any origin, as a sign-in page does. */
const openedWindows = new WeakSet<object>();

export function openWindow(url: string, name: string): Window | null {
  const opened = window.open(url, name, 'popup,width=480,height=720');
  if (opened) openedWindows.add(opened);
  return opened;
}

/** `?link=` in the address stands for the link that has launched the application. */
export function startLinks(device: string): void {
  setLaunchLink(new URL(window.location.href).searchParams.get('link'));
  linkChannel(device).addEventListener('message', ({ data }) => takeLink(data));
  window.addEventListener('message', ({ data, origin, source }) => {
    const isTrusted = origin === window.location.origin || (source && openedWindows.has(source));
    if (isTrusted) takeLink(data);
  });
}

function takeLink(message: unknown): void {
  if (typeof message !== 'object' || !message || !('link' in message)) return;
  if (typeof message.link === 'string') receiveLink(message.link);
}
