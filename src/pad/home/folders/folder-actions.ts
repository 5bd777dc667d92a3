/*
 * Keeps, in one table keyed by id, when each entry of a folder's menu is offered and what it does.
 * `listFolderActions` turns a folder's rights into groups of ids by asking each entry's
 * `isOffered`, and the id chosen from them goes to `useRunFolderAction`, which looks up `run` in
 * the same table. The caller works out the rights; running an entry doesn't check them again.
 */
import { actions, type ChannelInfo, makePerformer, type Performing } from '#core';
import { leaveFolder } from '../../boards/actions/leave-folder';
import { toggleFolderStar } from '../../boards/actions/star-folder';
import { withAccount } from '../../boards/actions/with-account';
import { showShareModal } from '../../boards/share/share-modal';

export const FolderItemDropdownIds = {
  INVITE: 'invite',
  STAR: 'star',
  UNSTAR: 'unstar',
  RENAME: 'rename',
  NEW_FOLDER: 'newFolder',
  DELETE_FOLDER: 'deleteFolder',
  LEAVE_FOLDER: 'leaveFolder',
} as const;
/**
 * The union of the values, such as 'newFolder', not of the keys. A new id therefore fails to
 * compile until the table below has an action for it.
 */
export type FolderActionId = (typeof FolderItemDropdownIds)[keyof typeof FolderItemDropdownIds];

export interface FolderRights {
  canInvite: boolean;
  /** Stars stand only on personal folders that the service keeps. */
  canStar: boolean;
  isStarred: boolean;
  canWrite: boolean;
  canDelete: boolean;
  canLeave: boolean;
}

/** Something that can be done with one folder. */
export interface FolderAction {
  isDestructive?: boolean;
  isOffered(rights: FolderRights): boolean;
  run(store: Performing, folder: ChannelInfo): void;
}

export const folderActions: Readonly<Record<FolderActionId, FolderAction>> = {
  invite: {
    isOffered: ({ canInvite }) => canInvite,
    run: withAccount((_, folder: ChannelInfo) => {
      showShareModal({ type: 'selectedFolder', folder });
    }),
  },
  star: { isOffered: ({ canStar, isStarred }) => canStar && !isStarred, run: toggleFolderStar },
  unstar: { isOffered: ({ canStar, isStarred }) => canStar && isStarred, run: toggleFolderStar },
  rename: {
    isOffered: ({ canWrite }) => canWrite,
    run: ({ dispatch }, channel) => {
      dispatch(actions.ui.setNameFolderModal(true, { type: 'update', channel }));
    },
  },
  newFolder: {
    isOffered: () => true,
    // The folder whose menu was used isn't handed on; the modal is told only to create.
    run: ({ dispatch }) => {
      dispatch(actions.ui.setNameFolderModal(true, { type: 'create' }));
    },
  },
  deleteFolder: {
    isDestructive: true,
    isOffered: ({ canDelete }) => canDelete,
    run: ({ dispatch }, folder) => {
      dispatch(actions.ui.setDeleteFolderModal(true, folder));
    },
  },
  leaveFolder: {
    isDestructive: true,
    // Deleting wins over leaving: with both rights only 'deleteFolder' is listed, so the last
    // group holds one entry at most.
    isOffered: ({ canDelete, canLeave }) => canLeave && !canDelete,
    run: leaveFolder,
  },
};

/**
 * The order here is the order in the menu, and an id left out would not be listed even though the
 * table has its action. A group with nothing to offer stays as an empty array, as the first does
 * without `canInvite`.
 */
const groups: readonly (readonly FolderActionId[])[] = [
  ['invite'],
  ['star', 'unstar', 'rename', 'newFolder'],
  ['deleteFolder', 'leaveFolder'],
];

/** What can be done with a folder, in the groups of its menu. */
export const listFolderActions = (rights: FolderRights): FolderActionId[][] =>
  groups.map((ids) => ids.filter((id) => folderActions[id].isOffered(rights)));

export const useRunFolderAction = makePerformer((store, id: FolderActionId, folder: ChannelInfo) =>
  folderActions[id].run(store, folder),
);
