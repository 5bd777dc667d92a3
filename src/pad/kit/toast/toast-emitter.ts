/*
 * Passes two kinds of native toast events on to the default event bus, with translated texts for
 * the types it knows and the bare type as text for the others. Removal clears both event names as
 * a whole.
 */
import { EventBus } from '#core';
import { toastEvents } from '#native/events/toast';
import { PadEventNames } from '../../accessors/events';
import { T } from '../../i18n';

const AREA_EXCEEDED = 'object_exceed_area_type';

/** Shows what the native canvas has to say. */
export const ToastEmitter = {
  addListener(): void {
    const bus = EventBus.default;
    toastEvents.addListener('showToast', ({ type, id }) => {
      if (type !== 'broken_image_type') return bus.emit(PadEventNames.SHOW_TOAST, { text: type });
      bus.emit(PadEventNames.IMPORT_IMAGE_BROKEN, { text: T('toast-broken-image'), id });
    });
    toastEvents.addListener('showForbidToast', ({ type }) => {
      // Here the type serves as the key too, so repeated notices of this kind can share one place.
      const toast =
        type === AREA_EXCEEDED
          ? { key: type, text: T('toast-object-exceed-area') }
          : { text: type };
      bus.emit(PadEventNames.SHOW_TOAST, { ...toast, withForbid: true });
    });
  },

  removeAllListeners(): void {
    toastEvents.removeAllListeners('showToast');
    toastEvents.removeAllListeners('showForbidToast');
  },
};
