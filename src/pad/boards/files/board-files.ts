import {
  type BoardInfo,
  downloadFile,
  duringSignIn,
  getApi,
  getCachePlimFilePath,
  getUserOrMock,
  Log,
  makePerformer,
  type NetDriveInterface,
  type Performing,
  RNBuildBlob,
  Sources,
  untilAnswered,
  uploadFile,
} from '#core';
import { offlineModule } from '#native/offline';
import { OfflineModule } from '../../data/database';
import { registerDrive } from '../sources/register-drive';

// Whole boards, each packed into one file, on their way between the service and the device.

/** Waits until the service has packed the board. */
export async function downloadBoardFile(localPath: string, boardId: string): Promise<true> {
  const { uri, expiry } = await getApi().downloadBoard({ boardId });
  await duringSignIn(() => downloadFile({ url: uri, maxDuration: 1000 * expiry, localPath }));
  return true;
}

export const useDownloadOnlinePlimBoardHelper = () => downloadBoardFile;

/** Nothing comes back of a file that can't be read. */
export async function openBoardFileOnDevice(
  { getState }: Pick<Performing, 'getState'>,
  filePath: string,
): Promise<{ board: BoardInfo } | undefined> {
  const { userId } = getUserOrMock(getState());
  try {
    const blob = await RNBuildBlob(filePath);
    const database = new OfflineModule({ userId, source: Sources.LOCAL });
    return { board: await database.createBoardFromPlimFile({ blob }) };
  } catch (error) {
    Log.errorNR('Open plim file to local failed:', error);
    return undefined;
  }
}

/** Nothing comes back when the drive doesn't take the file. */
export async function openBoardFileOnDrive(
  { getState }: Pick<Performing, 'getState'>,
  filePath: string,
  netDrive: NetDriveInterface,
): Promise<{ board: BoardInfo } | undefined> {
  const { userId } = getUserOrMock(getState());
  try {
    const drive = registerDrive(netDrive, userId);
    await drive.listFolders();
    return { board: await drive.uploadBoard({ blob: await RNBuildBlob(filePath) }) };
  } catch (error) {
    Log.errorNR('Open plim file to drive failed:', error);
    return undefined;
  }
}

const useOpenOnDrive = makePerformer(openBoardFileOnDrive);
export const useOpenPlimFileToDrive = () => ({ openPlimFileToDrive: useOpenOnDrive() });

const useOpenOnDevice = makePerformer(openBoardFileOnDevice);
export const useOpenPlimFileToLocal = () => ({ openPlimFileToLocal: useOpenOnDevice() });

interface ImportResult {
  error?: unknown;
  result?: { board_id?: string };
}

/** Makes a board of the service out of one of the device, and yields its identifier. */
export async function uploadDeviceBoard({
  boardId,
}: Pick<BoardInfo, 'boardId'>): Promise<{ boardId: string }> {
  const { tempId, url } = await getApi().getUploadFileUrl();
  // Later it would become a board of whoever has signed in by then.
  await duringSignIn(async () => {
    const path = getCachePlimFilePath(boardId);
    if (!(await offlineModule.saveAsPlimFile(boardId, path))) {
      throw new Error('saveAsPlimFile failed');
    }
    await uploadFile({ url, blob: await RNBuildBlob(path, 'application/zip') });
  });

  const { uri, expiry } = await getApi().uploadBoard({ tempId });
  const { error, result } = await duringSignIn(() => readResult(uri, 1000 * expiry));
  if (error || !result?.board_id) throw new Error('upload board failed');
  return { boardId: result.board_id };
}

const MOST_TRIES = 4;

/** The board may be on the service already, though the answer got lost that says so. */
async function readResult(url: string, maxDuration: number): Promise<ImportResult> {
  const end = Date.now() + maxDuration;
  let tries = 0;
  let failure: unknown;
  const ask = async () => {
    tries += 1;
    try {
      const reply = await downloadFile({ url, maxDuration });
      return (await reply.json()) as ImportResult;
    } catch (error) {
      if (tries === MOST_TRIES || Date.now() > end) failure = error;
      throw error;
    }
  };
  const result = await untilAnswered(ask, () => failure === undefined);
  if (!result) throw failure ?? new Error('upload board failed');
  return result;
}

export const useUploadBoardToPlimHandler = () => uploadDeviceBoard;
