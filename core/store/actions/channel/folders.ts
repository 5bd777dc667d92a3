import type {
  ChannelInfo,
  ChannelPermissions,
  FolderMember,
  FolderShareTypes,
} from '../../../model/channels/channel-info';
import type { ViewTypes } from '../../../model/interface-options';
import { action } from '../action';
import type { ActionCallback } from '../callback';

/** The fields of a channel that change, with its identifier. */
export type ChannelChanges = Partial<ChannelInfo> & Pick<ChannelInfo, 'channelId'>;

/** A folder is a channel: its identifier is the channel's. */
export const folders = {
  setChannels: (channels: ChannelInfo[], activeChannelId: string) =>
    action('SET_CHANNELS', { channels, activeChannelId }),
  addChannels: (channels: ChannelInfo[]) => action('ADD_CHANNELS', { channels }),
  deleteChannels: (channelIds: string[]) => action('DELETE_CHANNELS', { channelIds }),
  setActiveChannelId: (channelId: string) => action('SET_ACTIVE_CHANNEL_ID', { channelId }),
  updateChannel: (channel: ChannelChanges) => action('UPDATE_CHANNEL', { channel }),
  setChannelsVisible: (channelIds: string[], visible: boolean) =>
    action('SET_CHANNELS_VISIBLE', { channelIds, visible }),
  setChannelsIdle: () => action('SET_CHANNELS_IDLE'),
  setChannelsPending: () => action('SET_CHANNELS_PENDING'),
  /** Moves these channels to the end, in this order. */
  updateChannelsOrder: (channels: ChannelInfo[]) => action('UPDATE_CHANNELS_ORDER', { channels }),
  setFolderStar: (folderId: string, star: boolean) => action('SET_FOLDER_STAR', { folderId, star }),
  setFolderUsers: (folderId: string, users: FolderMember[]) =>
    action('SET_FOLDER_USERS', { folderId, users }),
  setFolderPending: (folderId: string) => action('SET_FOLDER_PENDING', { folderId }),
  setFolderDone: (folderId: string) => action('SET_FOLDER_DONE', { folderId }),
  updateFolderShareType: (folderId: string, shareType: FolderShareTypes) =>
    action('UPDATE_FOLDER_SHARE_TYPE', { folderId, shareType }),
  setViewType: (viewType: ViewTypes) => action('SET_VIEW_TYPE', { viewType }),
  setFolderSort: (sortId: string) => action('SET_FOLDER_SORT', { sortId }),

  sagaAddFolder: (
    name: string,
    teamId: string,
    shareType: FolderShareTypes,
    callback?: ActionCallback<ChannelInfo>,
  ) => action('SAGA_ADD_FOLDER', { name, teamId, shareType, callback }),
  sagaDeleteFolder: (folderIds: string[], teamId?: string, callback?: ActionCallback) =>
    action('SAGA_DELETE_FOLDER', { folderIds, teamId, callback }),
  sagaLeaveFolder: (folderId: string, teamId?: string, callback?: ActionCallback) =>
    action('SAGA_LEAVE_FOLDER', { folderId, teamId, callback }),
  sagaOnFoldersDeleted: (folderIds: string[], callback?: ActionCallback) =>
    action('SAGA_ON_FOLDERS_DELETED', { folderIds, callback }),
  sagaRenameFolder: (
    folder: ChannelInfo,
    name: string,
    callback?: ActionCallback<{ name: string }>,
  ) => action('SAGA_RENAME_FOLDER', { folder, name, callback }),
  sagaToggleFolderStar: (folderId: string, star: boolean, callback?: ActionCallback) =>
    action('SAGA_TOGGLE_FOLDER_STAR', { folderId, star, callback }),
  sagaListFolderUsers: (folderId: string, callback?: ActionCallback) =>
    action('SAGA_LIST_FOLDER_USERS', { folderId, callback }),
  sagaShareFolder: (folderId: string, emails: string[], callback?: ActionCallback) =>
    action('SAGA_SHARE_FOLDER', { folderId, emails, callback }),
  /** Hands back the service's reply. */
  sagaShareFolderToUsers: (
    folderId: string,
    userIds: string[],
    permission: ChannelPermissions,
    callback?: ActionCallback<unknown>,
  ) => action('SAGA_SHARE_FOLDER_TO_USERS', { folderId, userIds, permission, callback }),
  sagaUpdateFolderShareType: (
    folderId: string,
    shareType: FolderShareTypes,
    callback?: ActionCallback,
  ) => action('SAGA_UPDATE_FOLDER_SHARE_TYPE', { folderId, shareType, callback }),
};
