import { EventBus } from '#core';
import { PadEventNames } from '../../accessors/events';

/** For a plain notice; it takes the place of the one before. */
export const showToast = (text: string) =>
  EventBus.default.emit(PadEventNames.SHOW_TOAST, { text });
