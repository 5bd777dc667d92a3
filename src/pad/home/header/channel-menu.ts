/*
 * Decides which entries the menu of a channel offers, as groups of ids without labels or effects.
 * channelMenu finds the kind of channel by its id and leaves what is no smart channel to the rules
 * for workspace or personal folders. Nothing is read but the channel and the rights passed in.
 * Groups may come back empty, so whoever draws or counts them has to allow for that.
 */
import {
  type ChannelInfo,
  isAllBoardsChannel,
  isPrivateBoardsChannel,
  isRecentChannel,
  isSearchChannel,
  isSharedChannel,
  isStarredChannel,
  isTemplatesChannel,
  isTrashChannel,
  SortTypes,
  ViewTypes,
} from '#core';

/**
 * The values, not the keys, make up ChannelMenuId. Sort and view entries reuse the values of
 * SortTypes and ViewTypes, so an id can be compared directly with the sort or view type of a
 * channel.
 */
export const BoardGridDropdownIds = {
  MOVE: 'move',
  DELETE: 'delete',
  REMOVE: 'remove',
  DELETE_TEMPLATE: 'deleteTemplate',
  CLEAR_TRASH: 'clearTrash',
  RENAME_FOLDER: 'renameFolder',
  SHARE_FOLDER: 'shareFolder',
  DELETE_FOLDER: 'deleteFolder',
  UNSTAR_FOLDER: 'unstarFolder',
  STAR_FOLDER: 'starFolder',
  LEAVE_FOLDER: 'leaveFolder',
  LIST_VIEW: ViewTypes.LIST,
  GRID_VIEW: ViewTypes.GRID,
  CLEAR_SEARCH_HISTORY: 'clearSearchHistory',
  SORT_A2Z: SortTypes.A2Z,
  SORT_Z2A: SortTypes.Z2A,
  SORT_LAST_VIEW_FIRST: SortTypes.LASTVIEW,
  SORT_LAST_MODIFIED_FIRST: SortTypes.LASTMODIFIED,
} as const;
export type ChannelMenuId = (typeof BoardGridDropdownIds)[keyof typeof BoardGridDropdownIds];

export interface ChannelRights {
  /** The user is no guest of the active workspace. */
  writable: boolean;
  /**
   * Chooses between the two sets of folder rules; smart channels ignore it.
   */
  isWorkspace: boolean;
  /** The service keeps the boards, not the device or a drive. */
  isPlimSource: boolean;
  /**
   * Read for the trash only, which has nothing to clear without boards.
   */
  hasBoards: boolean;
  /**
   * Covers renaming a workspace folder as well as moving and deleting its boards, but counts only
   * together with writable.
   */
  canWriteFolder: boolean;
  /**
   * Like canLeaveFolder, read for workspace folders only; a personal folder goes by isCreator.
   */
  canDeleteFolder: boolean;
  canLeaveFolder: boolean;
}

type Groups = ChannelMenuId[][];

/**
 * Guests of a workspace get this very array back, so callers must not change the groups they
 * receive.
 */
const looks: Groups = [
  [SortTypes.A2Z, SortTypes.Z2A, SortTypes.LASTVIEW, SortTypes.LASTMODIFIED],
  [ViewTypes.LIST, ViewTypes.GRID],
];

/**
 * The empty array serves both uses: spread into a group it adds nothing, and as a group of its own
 * it is skipped when the menu is drawn.
 */
const when = (condition: boolean, ...ids: ChannelMenuId[]) => (condition ? ids : []);

/** What can be done with all boards of a channel, in groups. */
export function channelMenu(channel: ChannelInfo, rights: ChannelRights): Groups {
  // The first match below wins, and an id that matches none is treated as a folder.
  const { channelId } = channel;
  const { writable, hasBoards } = rights;
  if (isPrivateBoardsChannel(channelId)) return [...looks, ['move', 'delete']];
  if (isAllBoardsChannel(channelId) || isStarredChannel(channelId)) {
    return [...looks, when(writable, 'move', 'delete')];
  }
  if (isSharedChannel(channelId)) return [...looks, ['remove']];
  if (isTrashChannel(channelId)) return [when(writable && hasBoards, 'clearTrash')];
  if (isTemplatesChannel(channelId)) return [when(writable, 'deleteTemplate')];
  if (isSearchChannel(channelId) || isRecentChannel(channelId)) return [['clearSearchHistory']];
  return rights.isWorkspace ? workspaceFolder(rights) : personalFolder(channel, rights);
}

function workspaceFolder(rights: ChannelRights): Groups {
  // This comes before the folder rights, so a guest keeps sorting and views even where
  // canWriteFolder is true.
  if (!rights.writable) return looks;
  const { canWriteFolder, canDeleteFolder, canLeaveFolder } = rights;
  return [
    ...looks,
    ['shareFolder', ...when(canWriteFolder, 'renameFolder')],
    when(canWriteFolder, 'move', 'delete'),
    when(canDeleteFolder, 'deleteFolder'),
    when(canLeaveFolder, 'leaveFolder'),
  ];
}

/** Only the service shares folders and knows their stars. */
function personalFolder({ isStarred, isCreator }: ChannelInfo, rights: ChannelRights): Groups {
  // A folder on the device whose user created it gives renameFolder, then move and delete, then
  // deleteFolder. Deleting and leaving exclude each other here.
  const { isPlimSource } = rights;
  return [
    ...looks,
    [
      ...when(isPlimSource, 'shareFolder'),
      'renameFolder',
      ...when(isPlimSource, isStarred ? 'unstarFolder' : 'starFolder'),
    ],
    ['move', 'delete'],
    [isCreator ? 'deleteFolder' : 'leaveFolder'],
  ];
}
