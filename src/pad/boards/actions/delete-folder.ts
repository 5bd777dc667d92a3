import { askFor } from '#common/ask-for';
import {
  actions,
  type BoardInfo,
  type ChannelInfo,
  fromHere,
  getApi,
  isLocalSource,
  Log,
  makePerformer,
  type Performing,
  Sources,
} from '#core';
import { orFullDrive } from '../../account/drives/full-drive';
import { T } from '../../i18n';
import { showDriveToast } from '../sources/toast-if-drive';
import { deleteBoards } from './delete-boards';

type Folder = Pick<ChannelInfo, 'channelId' | 'name' | 'teamId'>;

/** The device forgets which boards lay in a folder as soon as that is gone. */
async function listDeviceBoards(folderId: string): Promise<BoardInfo[]> {
  try {
    return (await getApi(Sources.LOCAL).listFolderBoards({ folderId })).boards;
  } catch (error) {
    Log.error('Failed to list the boards of a folder on the device:', error);
    return [];
  }
}

export async function deleteFolder(store: Performing, folder: Folder): Promise<void> {
  const { channelId, name: folderName, teamId = '' } = folder;
  showDriveToast(store, T('toast-deleting-folder'));
  // The user may have gone on to another place by the time that the boards are listed.
  let boards: BoardInfo[] = [];
  const remove = fromHere(() => {
    deleteBoards(store, boards);
    askFor(store, actions.channel.sagaDeleteFolder([channelId], teamId), {
      done: T('left-channel-delete-folder-success', { count: 1 }),
      failed: orFullDrive(T('toast-folder-failed', { id: 'delete', folderName })),
    });
  });
  if (isLocalSource(store.getState().source.source)) boards = await listDeviceBoards(channelId);
  remove();
}

export const useDeleteFolder = makePerformer(deleteFolder);
