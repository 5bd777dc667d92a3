/*
 * Builds the actions that report changes to boards, folders, channels and teams, for workflows to
 * pick up. Each creator hands its arguments unchecked to `action` and changes no state itself. The
 * payload's keys stand beside the type, so they are part of the contract: `isGoneBy` and
 * `reportedBoard` read a board's fate straight from them.
 */
import type { BoardInfo } from '../../model/boards/board-info';
import type { BoardPermissions } from '../../model/boards/sharing';
import type { ChannelInfo, FolderMember } from '../../model/channels/channel-info';
import type { TeamRoles } from '../../model/people/team-info';
import type { UserBoardActions } from '../vocabulary/session';
import { action } from './action';

/** The fields of a folder that somebody changed. */
export type FolderChanges = Partial<Pick<ChannelInfo, 'name' | 'lastEditAt' | 'shareType'>>;

/** Changes made elsewhere, which workflows bring into the state. */
export const trigger = {
  // The type speaks of one board, but the payload is a list, so a receiver has to go through
  // `boardIds`.
  sagaOnAddBoardsToChannel: (channelId: string, boardIds: string[]) =>
    action('SAGA_ON_ADD_BOARD_TO_CHANNEL', { channelId, boardIds }),
  sagaOnDeleteBoardsFromChannel: (channelId: string, boardIds: string[]) =>
    action('SAGA_ON_DELETE_BOARD_FROM_CHANNEL', { channelId, boardIds }),
  sagaOnAddBoardsToFolder: (folderId: string, boardIds: string[]) =>
    action('SAGA_ON_ADD_BOARD_TO_FOLDER', { folderId, boardIds }),
  sagaOnDeleteBoardsFromFolder: (folderId: string, boardIds: string[]) =>
    action('SAGA_ON_DELETE_BOARD_FROM_FOLDER', { folderId, boardIds }),
  // Carries whole records instead of identifiers, and names no folder or channel beside them.
  sagaOnAddBoards: (boards: BoardInfo[]) => action('SAGA_ON_ADD_BOARDS', { boards }),

  /** `openAt`, in milliseconds, comes with "open" only and `permission` with "shared" only. */
  sagaOnUserBoardUpdate: (
    userAction: UserBoardActions,
    boardId: string,
    openAt?: number,
    permission?: BoardPermissions,
  ) => action('SAGA_ON_USER_BOARD_UPDATE', { action: userAction, boardId, openAt, permission }),

  sagaOnTeamCreateBoard: (board: BoardInfo) => action('SAGA_ON_TEAM_CREATE_BOARD', { board }),
  // Besides the board, the payload names just the folder that it left.
  sagaOnTeamMoveBoard: (sourceFolderId: string, board: BoardInfo) =>
    action('SAGA_ON_TEAM_MOVE_BOARD', { sourceFolderId, board }),
  // `isGoneBy` answers false to this type, meaning that the board is back.
  sagaOnTeamUndeleteBoard: (board: BoardInfo) => action('SAGA_ON_TEAM_UNDELETE_BOARD', { board }),
  sagaOnTeamDeleteBoard: (board: BoardInfo) => action('SAGA_ON_TEAM_DELETE_BOARD', { board }),
  // `reportedBoard` tests whether the key `board` exists, not whether it has a value. Adding
  // `board: undefined` here would make it read `boardId` of undefined and throw.
  sagaOnTeamHardDeleteBoard: (boardId: string) =>
    action('SAGA_ON_TEAM_HARD_DELETE_BOARD', { boardId }),

  sagaOnTeamAddUser: (teamId: string, userId: string, teamRole: TeamRoles) =>
    action('SAGA_ON_TEAM_ADD_USER', { teamId, userId, teamRole }),
  sagaOnTeamRemoveUser: (teamId: string, userId: string) =>
    action('SAGA_ON_TEAM_REMOVE_USER', { teamId, userId }),
  sagaOnTeamAssignUserRole: (teamId: string, userId: string, teamRole: TeamRoles) =>
    action('SAGA_ON_TEAM_ASSIGN_USER_ROLE', { teamId, userId, teamRole }),

  // A key that is absent from `updateFields` reports no change: `{ name: 'Plans' }` says nothing
  // of `lastEditAt` or `shareType`.
  sagaOnUpdateFolder: (folderId: string, updateFields: FolderChanges) =>
    action('SAGA_ON_UPDATE_FOLDER', { folderId, updateFields }),
  // Sharing takes the whole member, while the removal below needs just the identifier.
  sagaOnShareFolderToUser: (folderId: string, user: FolderMember) =>
    action('SAGA_ON_SHARE_FOLDER_TO_USER', { folderId, user }),
  sagaOnUnshareFolderFromUser: (folderId: string, userId: string) =>
    action('SAGA_ON_UNSHARE_FOLDER_FROM_USER', { folderId, userId }),
};
