import { EventBus } from '#core';
import { PadEventNames } from '../../../events';
import { T } from '../../../i18n';

type ToastText = 'toast-login-failed' | 'toast-link-open-failed' | 'toast-resend-email';

export const showToast = (id: ToastText) =>
  EventBus.default.emit(PadEventNames.SHOW_TOAST, { text: T(id) });
