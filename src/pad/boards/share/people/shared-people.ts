import type { BoardFolderInfo, UserProfile } from '#core';
import type { CollaboratorUser, Permissions } from './collaborators';

/** The folder through which a board is shared, with its people as rows. */
export interface FolderCollaborator extends Omit<BoardFolderInfo, 'users'> {
  editors: readonly CollaboratorUser[];
  viewers: readonly CollaboratorUser[];
}

/** Who may open what is being shared, and how that is changed: a board does it otherwise than a folder. */
export interface SharedPeople {
  collaboratorUsers: readonly CollaboratorUser[];
  /** The service could not be asked who they are. */
  isUnknown: boolean;
  /** The members of the active team, once they are known. */
  teamUsers: readonly UserProfile[];
  folderCollaborator?: FolderCollaborator;
  onPermissionChanged(userId: string, permission: Permissions): void;
  onRemoveCollaborator(userId: string): void;
}
