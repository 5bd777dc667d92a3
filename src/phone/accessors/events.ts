import type { ToastOptions } from '#common/toast-options';

/** The events of the phone's interface on the event bus. */
export const PhoneEventNames = {
  SHOW_TOAST: 'ui:show_toast',
  /** `true` when a request for a board begins, `false` when it ends. */
  SHOW_LOADING: 'ui:show_loading',
  HIDE_COMMENT_THREAD_PAGE: 'ui:HIDE_COMMENT_THREAD_PAGE',
  /** A board of somebody else was opened: the sidebar turns to those. */
  SHARED_WITH_ME: 'ui:SHARED_WITH_ME',
} as const;

declare module '#core' {
  interface BusEvents {
    [PhoneEventNames.SHOW_TOAST]: [options: ToastOptions];
    [PhoneEventNames.SHOW_LOADING]: [isLoading: boolean];
    [PhoneEventNames.HIDE_COMMENT_THREAD_PAGE]: [];
    [PhoneEventNames.SHARED_WITH_ME]: [];
  }
}
