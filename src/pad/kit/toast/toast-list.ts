import type { ToastOptions } from '#common/toast-options';
import { uuidv4 } from '#core';

/** A toast that is on the screen. */
export interface Toast extends Omit<ToastOptions, 'mode'> {
  readonly key: string;
  /** Toasts that take each other's place under one key differ in this. */
  readonly id: string;
  readonly autoHide: boolean;
  readonly countDown: number;
}

/** The one place of all plain notices. */
export const PLAIN = 'default';

/** Plain notices replace each other; toasts that want something from the user stand on their own. */
function keyOf(options: ToastOptions): string {
  const { key, withCountDownCircle, withClose, withForbid, negativeText, positiveText } = options;
  if (key) return key;
  const isPlain = !(withCountDownCircle || withClose || withForbid || negativeText || positiveText);
  return isPlain ? PLAIN : uuidv4();
}

export function withToast(toasts: readonly Toast[], options: ToastOptions): readonly Toast[] {
  const { mode, autoHide = true, countDown = 3000, ...fields } = options;
  const toast = { ...fields, autoHide, countDown, key: keyOf(options), id: uuidv4() };
  if (toasts.some(({ key }) => key === toast.key)) {
    return toasts.map((other) => (other.key === toast.key ? toast : other));
  }
  return mode === 'replace' ? toasts : [...toasts, toast];
}

/** The toast's time is up, and it leaves as it would by itself. */
const ending = (toast: Toast): Toast => ({ ...toast, autoHide: true, countDown: 0 });

export const withEndingToast = (toasts: readonly Toast[], key: string): readonly Toast[] =>
  toasts.map((toast) => (toast.key === key ? ending(toast) : toast));

/** Nothing follows for whoever comes, such as an invitation that is accepted. */
export const withEndingSignIn = (toasts: readonly Toast[]): readonly Toast[] =>
  toasts.map((toast) =>
    toast.outlivesSignIn ? toast : { ...ending(toast), countDownCallback: undefined },
  );

/** Without the one that has left; another may have come under its key meanwhile. */
export const withoutToast = (toasts: readonly Toast[], id: string): readonly Toast[] =>
  toasts.filter((toast) => toast.id !== id);
