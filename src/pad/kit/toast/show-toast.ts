import type { ToastOptions } from '#common/toast-options';
import { EventBus } from '#core';
import { toastEventNames } from './toast-events';

/** Given a text alone it shows a plain notice, which takes the place of the one before. */
export const showToast = (toast: string | ToastOptions) =>
  EventBus.default.emit(
    toastEventNames.SHOW_TOAST,
    typeof toast === 'string' ? { text: toast } : toast,
  );

/** For toasts that stay until then. */
export const hideToast = (key: string) =>
  EventBus.default.emit(toastEventNames.HIDE_TOAST, { key });
