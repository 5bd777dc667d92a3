import { EventBus } from '#core';
import '#common/toast-options';

/** Shows a short notice above everything. */
export const showToast = (text: string, subText?: string): void => {
  EventBus.default.emit('ui:show_toast', { text, subText });
};
