/*
 * Lets the application sign in, and know its device by an id, with what a browser offers. A
 * sign-in by address opens a window and watches it until it is closed; one with Apple asks in a
 * dialog. Opening and closing share the window and its timer, so at most one watch runs.
 */
import type { AuthTool } from '#native/auth-tool';
import type { TextStorage } from '#native/device/storage';
import type { Device } from '../device';
import { sendEvent } from '../events';
import { note } from '../log';
import { askForAppleAccount } from './apple-account';
import { openWindow } from './links';

const say = note('AuthTool');

/** The sign-in browser is a window of its own, which sends the link it ends in back to the page. */
export function authTool({ language }: Device, storage: TextStorage): AuthTool {
  let browser: Window | null = null;
  let watch: ReturnType<typeof setInterval> | undefined;

  async function deviceId(): Promise<string> {
    const known = await storage.getItem('device_uuid');
    const id = known ?? crypto.randomUUID();
    if (!known) await storage.setItem('device_uuid', id);
    return id;
  }

  return {
    authWithUrl(url) {
      browser = openWindow(url, 'sign-in');
      if (!browser) say('the browser has blocked the sign-in window; allow pop-ups for this page.');
      // Without this, the watch of an earlier sign-in would run on with nothing left to stop it.
      clearInterval(watch);
      // The window is asked every 300 ms whether it is closed. One that was blocked counts as
      // closed, so the application hears of the end after the first 300 ms.
      watch = setInterval(() => {
        if (browser && !browser.closed) return;
        clearInterval(watch);
        sendEvent('native:safariViewControllerDidFinish', undefined);
      }, 300);
    },
    closeAuthView() {
      // Stopped before the window closes, so that a close by the application itself sends no
      // event.
      clearInterval(watch);
      browser?.close();
      browser = null;
    },
    authWithApple: () => askForAppleAccount(language),
    authWithWechat: () => say('WeChat accounts need a device.'),
    checkDevice: () => deviceId(),
    getDeviceUUID: () => deviceId(),
    deleteCookies() {
      // 'a=1; b=2' is split into two cookies, and each name is written again with an age of 0,
      // which makes the browser drop it.
      for (const cookie of document.cookie.split(';')) {
        // biome-ignore lint/suspicious/noDocumentCookie: the cookie store is not in every browser.
        document.cookie = `${cookie.split('=', 1)[0]}=; max-age=0; path=/`;
      }
      say('cookies that scripts may not touch are still there.');
    },
  };
}
