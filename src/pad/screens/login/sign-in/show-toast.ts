/*
 * Passes the text to whatever listens on the default event bus.
 */
import { EventBus } from '#core';
import { PadEventNames } from '../../../events';

export const showToast = (text: string) =>
  EventBus.default.emit(PadEventNames.SHOW_TOAST, { text });
