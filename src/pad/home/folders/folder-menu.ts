/**
 * Works out from a folder's rights which menu ids to offer. The result has three groups, of which
 * the first and the last may be empty, while the middle one holds at least 'newFolder'.
 */
export const FolderItemDropdownIds = {
  INVITE: 'invite',
  STAR: 'star',
  UNSTAR: 'unstar',
  RENAME: 'rename',
  NEW_FOLDER: 'newFolder',
  DELETE_FOLDER: 'deleteFolder',
  LEAVE_FOLDER: 'leaveFolder',
} as const;
export type FolderMenuId = (typeof FolderItemDropdownIds)[keyof typeof FolderItemDropdownIds];

export const isDestructive = (id: FolderMenuId) => id === 'deleteFolder' || id === 'leaveFolder';

export interface FolderRights {
  canInvite: boolean;
  /** Stars stand only on personal folders that the service keeps. */
  canStar: boolean;
  isStarred: boolean;
  canWrite: boolean;
  canDelete: boolean;
  canLeave: boolean;
}

/** What can be done with one folder, in groups. */
export function folderMenu(rights: FolderRights): FolderMenuId[][] {
  // A starless folder with `canStar` and `canWrite` gives 'star', 'rename', 'newFolder', in the
  // order of the pushes.
  const changes: FolderMenuId[] = [];
  if (rights.canStar) changes.push(rights.isStarred ? 'unstar' : 'star');
  if (rights.canWrite) changes.push('rename');
  changes.push('newFolder');
  const invitation: FolderMenuId[] = rights.canInvite ? ['invite'] : [];
  // Asked before `canLeave`, so whoever may delete the folder isn't offered to leave it as well.
  if (rights.canDelete) return [invitation, changes, ['deleteFolder']];
  return [invitation, changes, rights.canLeave ? ['leaveFolder'] : []];
}
