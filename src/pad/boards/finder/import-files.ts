import {
  actions,
  type NetDrive,
  type Performing,
  providerMapToSp,
  RudderStackReporter,
} from '#core';

/** Milliseconds in which the dialog goes out of the way. */
const TO_CLOSE = 300;

/**
 * Closes the import dialog, then hands the files on one by one, unless another board is open by then. A
 * dialog that is closed already has sent its files.
 */
export function importFiles(
  { dispatch, getState }: Performing,
  files: readonly NetDrive.RFile[],
  onDownload: (file: NetDrive.RFile) => void,
): void {
  const { channel, quill, ui } = getState();
  if (!ui.importModalVisible) return;
  const { boardId } = channel.activeBoard;
  const pageId = quill.activePageId;
  dispatch(actions.ui.setImportModalVisible(false));
  setTimeout(() => {
    if (getState().channel.activeBoard.boardId !== boardId) return;
    for (const file of files) {
      RudderStackReporter.importReporter.openFile({
        provider: providerMapToSp(file.api.provider),
        via: 'DIRECT',
        fileId: file.id,
        fileType: file.contentType,
        fileSize: Math.max(0, file.size),
        boardId,
        pageId,
      });
      onDownload(file);
    }
  }, TO_CLOSE);
}
