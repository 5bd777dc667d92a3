// Nobody calls this or hears its events: files come onto the canvas by `index.tsx` beside it.

import { EventBus, type LFile } from '#core';
import { PadEventNames } from '../../../accessors';

/** Announces a file of the device to whoever takes its kind. */
export function onLFile(file: LFile): void {
  const { contentType } = file;
  if (contentType === 'image/png' || contentType === 'image/jpeg') {
    EventBus.default.emit(PadEventNames.FL_ADD_IMAGE, file);
  } else if (contentType === 'application/pdf') {
    EventBus.default.emit(PadEventNames.FL_ADD_PDF, file);
  }
}
