import { clipboard } from '#native/device/clipboard';
import { T } from '../../i18n';
import { showToast } from './show-toast';

/** Long enough to understand what has happened. */
const TIME_TO_COPY = 10_000;

/** Lets authors copy what has no field any more, and tells why. */
export function offerToCopy(written: string, reason: { key: string; text: string }): void {
  showToast({
    ...reason,
    countDown: TIME_TO_COPY,
    outlivesSignIn: true,
    positiveText: T('toast-copy-text'),
    positiveCallback: () => clipboard.setString(written),
  });
}
