import { isWorkspaceTeam } from '../../model/people/team-info';
import { path } from '../request/url';

/** The names under which operations take identifiers. */
export interface TeamRef {
  teamId: string;
}
export interface FolderRef {
  folderId: string;
}
export interface BoardRef {
  boardId: string;
}
export interface BoardsRef {
  boardIds: readonly string[];
}
export interface UsersRef {
  userIds: readonly string[];
}
export interface PageRef extends BoardRef {
  pageId: string;
}

/** Whether something belongs to a workspace, which the service keeps under paths of its own. */
export const inWorkspace = <Args extends Partial<TeamRef>>(args: Args): args is Args & TeamRef =>
  isWorkspaceTeam(args.teamId);

/** Where a board of a workspace lies: in a folder, else at its root. */
export const workspacePlace = ({ teamId, folderId }: TeamRef & Partial<FolderRef>) =>
  folderId ? path`/team/${teamId}/folder/${folderId}` : path`/team/${teamId}`;
