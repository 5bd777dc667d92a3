import { eventSource } from '../lookup';

/** Notices that the canvas engine asks the application to show. */
export interface ToastEvents {
  /**
   * "broken_image_type" names the placeholder `id`; any other `type` is the text to show. With it, users may
   * get back what they have `written` and has no place any more.
   */
  showToast: { readonly type: string; readonly id: string; readonly written?: string };
  showForbidToast: { readonly type: string };
}

export const toastEvents = eventSource<ToastEvents>('ToastEmitter');
