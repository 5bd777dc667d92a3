import { uuidv4 } from '#core';
import { clipboard } from '#native/device/clipboard';
import { T } from '../../i18n';
import { hideToast, showToast } from './show-toast';
import { PLAIN } from './toast-list';

/** Long enough to understand what has happened. */
const TIME_TO_COPY = 10_000;

let last = { key: '', written: '' };

/**
 * Lets authors copy what has no field any more, and tells why. It stays beside all that comes meanwhile, and only
 * gives way to an offer of the same text, which may have grown.
 */
export function offerToCopy(written: string, reason: string): void {
  const isSame = last.written !== '' && written.includes(last.written);
  last = { key: isSame ? last.key : uuidv4(), written };
  // The same may have been told before there was a text to give back.
  hideToast(PLAIN);
  showToast({
    key: last.key,
    text: reason,
    countDown: TIME_TO_COPY,
    outlivesSignIn: true,
    positiveText: T('toast-copy-text'),
    positiveCallback: () => clipboard.setString(written),
  });
}
