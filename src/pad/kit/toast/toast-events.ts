import '#common/toast-options';

/** The events of the bus to which the toasts listen. */
export const toastEventNames = {
  SHOW_TOAST: 'ui:show_toast',
  HIDE_TOAST: 'ui:hide_toast',
} as const;

declare module '#core' {
  interface BusEvents {
    [toastEventNames.HIDE_TOAST]: [toast: { key: string }];
  }
}
