/*
 * Exports one board to a drive and tells of the start, the success or the failure by toasts.
 * Strokes must have arrived before the service is asked to draw. A cancelled task ends without a
 * toast.
 */
import { Platform } from 'react-native';
import {
  actions,
  type BoardInfo,
  type DriveSource,
  duringSignIn,
  Log,
  NetDrive,
  netDriveApi,
  type Performing,
  TaskError,
} from '#core';
import { ensureStrokesArrived } from '../../accessors';
import { fullDriveText } from '../../account/drives/full-drive';
import { T } from '../../i18n';
import { showToast } from '../../kit';

const { ANDROID, IOS } = NetDrive.oauthPlatforms;

interface DriveExport {
  drive: DriveSource;
  board: BoardInfo;
  /** Without its ending. */
  fileName: string;
}

/** Has the service draw the board as a PDF, and puts that on the drive. */
export async function exportToDrive(
  { dispatch }: Performing,
  { drive, board, fileName }: DriveExport,
): Promise<void> {
  const name = `${fileName}.pdf`;
  // Whatever is not Android goes as iOS.
  const platform = Platform.OS === 'android' ? ANDROID : IOS;
  showToast(T('network-export-to-app-exporting', { name }));
  // Shared with exportPdf, which does not begin while it is set.
  dispatch(actions.ui.setExportingPDF(true));
  try {
    // If this rejects, the drive is not called and the failure toast follows.
    await ensureStrokesArrived(board.boardId);
    await duringSignIn(() => netDriveApi.exportToApp(drive, name, board, true, platform));
    showToast(T('network-export-to-app-export-successful', { id: drive }));
  } catch (error) {
    // Another export or set-up has taken its place.
    if (error instanceof TaskError && error.isCanceled) return;
    Log.error('Failed in export to app error:', error);
    // A full drive has a text of its own; other errors get the general one.
    showToast(fullDriveText(error) ?? T('network-export-to-app-export-failed'));
  } finally {
    dispatch(actions.ui.setExportingPDF(false));
  }
}
