import {
  type AppState,
  actions,
  type ChannelInfo,
  type FolderShareTypes,
  fromHere,
  getApi,
  getChannel,
  inTurn,
  isWorkspaceTeam,
  makePerformer,
  type NameFolderRequest,
  orMade,
  type Performing,
} from '#core';
import { T } from '../../i18n';
import { showDriveToast } from '../sources/toast-if-drive';

interface NamedFolder {
  errMsg: 'ok';
  type: NameFolderRequest['type'];
  channel: ChannelInfo;
}

const refuse = (errMsg: string) => Promise.reject({ errMsg });

/** The service may have made a folder although its answer got lost: then it lists one more of that name. */
async function findMade(before: AppState, name: string, teamId?: string) {
  const { folders } = await getApi(before.source.source).listFolders({ teamId });
  return folders.find(
    (folder) => folder.name === name && folder.isCreator && !getChannel(before, folder.channelId),
  );
}

async function createFolder(
  store: Performing,
  name: string,
  shareType: FolderShareTypes,
  teamId?: string,
): Promise<ChannelInfo> {
  showDriveToast(store, T('toast-creating-folder'));
  const before = store.getState();
  const folder = await orMade(
    () => getApi().createFolder({ folderName: name, teamId, shareType }),
    () => findMade(before, name, teamId),
  );
  const made = { ...folder, teamId: isWorkspaceTeam(teamId) ? teamId : undefined };
  // The home lists the folders of another place by now.
  if (store.getState().source.source !== before.source.source) return made;
  store.dispatch(actions.channel.addChannels([made]));
  // The live session may have told of it before, with less in it.
  const { sort, viewType, ...fields } = made;
  store.dispatch(actions.channel.updateChannel(fields));
  return made;
}

async function renameFolder(
  { dispatch, getState }: Performing,
  folder: ChannelInfo,
  name: string,
): Promise<ChannelInfo> {
  const { channelId } = folder;
  const nameNow = () => getChannel(getState(), channelId)?.name;
  const before = nameNow();
  try {
    const { status } = await getApi().renameFolder({ folderId: channelId, folderName: name });
    if (status !== 200) return refuse(`rename failed: ${status}`);
  } catch (error) {
    // The live session may have told what the answer would have said.
    if (before === name || nameNow() !== name) throw error;
  }
  // A name that was heard of meanwhile is the newer one.
  if (nameNow() === before) dispatch(actions.channel.updateChannel({ channelId, name }));
  return { ...folder, name };
}

/** Makes a folder, or gives one another name. */
export async function nameFolder(
  store: Performing,
  request: NameFolderRequest,
  name: string,
  shareType: FolderShareTypes,
): Promise<NamedFolder> {
  if (!name) return refuse('channelName should not be null');
  const { type, teamId } = request;
  if (type === 'create') {
    return { errMsg: 'ok', type, channel: await createFolder(store, name, shareType, teamId) };
  }
  if (!request.channel) return refuse('channel cannot be null for update type.');
  const { channel } = request;
  const rename = fromHere(() => renameFolder(store, channel, name));
  return { errMsg: 'ok', type, channel: await inTurn(`name of ${channel.channelId}`, rename) };
}

export const useNameFolderHandler = makePerformer(nameFolder);
