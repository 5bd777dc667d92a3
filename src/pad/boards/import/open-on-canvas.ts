import { EventBus, type NetDrive } from '#core';
import { PadEventNames } from '../../accessors';

/** The canvas opens the file, and puts what is in it onto the page. */
export const openOnCanvas = (file: NetDrive.RFile): void => {
  EventBus.default.emit(PadEventNames.FF_OPEN_FILE, file);
};
