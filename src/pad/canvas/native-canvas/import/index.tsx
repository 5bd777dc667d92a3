/*
 * Connects the ways in which files arrive with the code that imports them. Bus events and drops go
 * to one `DriveImport` bound to the canvas view, while PDFs from `PAD_ADD_PDF` go to
 * `importDevicePdf` with the store. The drive import is told when a page is entered and left.
 */
import { useEffect, useMemo } from 'react';
import type { LoadedPage } from '#common/canvas/loaded-page';
import { makePerformer, useActivePageId } from '#core';
import { PadEventNames } from '../../../accessors';
import { showToast, useBusEvent } from '../../../kit';
import type { CanvasViewRef } from '../view/camera';
import { useDelayedImages } from './delayed-images';
import { DriveImport } from './drive-import';
import { FileDropTarget } from './file-drop-target';
import { importDevicePdf } from './pdf-import';

const useNewDriveImport = makePerformer(
  (store, view: CanvasViewRef) => new DriveImport(store, view),
);
const useImportDevicePdf = makePerformer(importDevicePdf);

interface FileImportProps {
  view: CanvasViewRef;
  loadedPage: LoadedPage | undefined;
}

/** Brings to the open board the files that are chosen in dialogs or dropped on it. */
export function FileImport({ view, loadedPage }: FileImportProps) {
  const createImport = useNewDriveImport();
  // Kept across renders: a new instance each time would make the effect below leave and enter the
  // page again, and `release` would miss what `open` began.
  const driveImport = useMemo(() => createImport(view), [createImport, view]);
  const importPdf = useImportDevicePdf();
  const activePageId = useActivePageId();

  useBusEvent(PadEventNames.FF_OPEN_FILE, (file) => void driveImport.open(file));
  useBusEvent(PadEventNames.PAD_ADD_PDF, (file) => void importPdf(file));
  useBusEvent(PadEventNames.IMPORT_IMAGE_BROKEN, ({ text, id }) => {
    showToast(text);
    driveImport.release(id);
  });
  // After a turn from page '1' to '2', `loadedPage` may still be '1'; this is then undefined, so
  // '1' is left before '2' has loaded.
  const shownPage = loadedPage?.pageId === activePageId ? loadedPage : undefined;
  useEffect(() => {
    if (!shownPage) return;
    driveImport.enterPage(shownPage);
    return () => driveImport.leavePage();
  }, [driveImport, shownPage]);
  useDelayedImages(loadedPage);
  return <FileDropTarget onDrop={(file) => driveImport.drop(file)} />;
}
