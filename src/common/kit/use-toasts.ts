import { useRef } from 'react';
import { EventNames } from '#core';
import type { ToastOptions } from '../toast-options';
import { useBusEvent } from './use-bus-event';

/**
 * Hands on the toasts that are asked for. When a user leaves, `onUserLeft` ends those on the screen, and
 * all that is still under way for this user fails at once: the next one has nothing to do with that.
 */
export function useToasts(onToast: (toast: ToastOptions) => void, onUserLeft: () => void): void {
  const isEnding = useRef(false);
  useBusEvent(EventNames.SIGN_IN_ENDED, () => {
    onUserLeft();
    isEnding.current = true;
    // Whoever hears of the end has told of it by then.
    setTimeout(() => {
      isEnding.current = false;
    });
  });
  useBusEvent('ui:show_toast', (toast) => {
    if (!isEnding.current || toast.outlivesSignIn) onToast(toast);
  });
}
