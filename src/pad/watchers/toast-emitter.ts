/*
 * Turns events of the native canvas into toasts, offers to copy lost text, or a message on the
 * event bus.
 */
import { EventBus } from '#core';
import { toastEvents } from '#native/events/toast';
import { PadEventNames } from '../accessors';
import { T } from '../i18n';
import { offerToCopy, showToast } from '../kit';

const AREA_EXCEEDED = 'object_exceed_area_type';

/** Shows what the native canvas has to say. */
export const ToastEmitter = {
  addListener(): void {
    toastEvents.addListener('showToast', ({ type, id, written }) => {
      // Lost text goes before the type: the type then only explains the offer to copy.
      if (written) return offerToCopy(written, type);
      if (type !== 'broken_image_type') return showToast(type);
      const text = T('toast-broken-image');
      EventBus.default.emit(PadEventNames.IMPORT_IMAGE_BROKEN, { text, id });
    });
    toastEvents.addListener('showForbidToast', ({ type }) => {
      // With the key, a repeated warning replaces the one on show; other types are shown as they
      // come, without a key.
      const toast =
        type === AREA_EXCEEDED
          ? { key: type, text: T('toast-object-exceed-area') }
          : { text: type };
      showToast({ ...toast, withForbid: true });
    });
  },

  removeAllListeners(): void {
    toastEvents.removeAllListeners('showToast');
    toastEvents.removeAllListeners('showForbidToast');
  },
};
