import { eventSource } from '../lookup';

/** Notices that the canvas engine asks the application to show. */
export interface ToastEvents {
  /** "broken_image_type" names the placeholder `id`; any other `type` is the text to show. */
  showToast: { readonly type: string; readonly id: string };
  showForbidToast: { readonly type: string };
}

export const toastEvents = eventSource<ToastEvents>('ToastEmitter');
