/*
 * Decides what the user may do with a board: its permission, whether it can be deleted, moved,
 * taken out of its folder or saved to an account. The rules are plain functions of the state, and
 * the hooks wrap them in two forms, one that answers for a given board and one that returns the
 * rule itself for use on many boards. Rules that depend on whole lists are built by memoizeLast,
 * so the same function comes back while its inputs are unchanged.
 */
import { memoizeLast } from '../../base/memoize-last';
import { type BoardInfo, isOfflineBoard } from '../../model/boards/board-info';
import { BoardPermissions } from '../../model/boards/sharing';
import { isPlimSource } from '../../model/boards/sources';
import { type ChannelInfo, ChannelPermissions } from '../../model/channels/channel-info';
import { isWorkspaceTeam, type TeamInfo, TeamRoles } from '../../model/people/team-info';
import { type UserProfile, UserTypes } from '../../model/people/user-profile';
import { getBoardPermission, getChannelPermission } from '../../store/permissions';
import { getListedBoards, getUserOrMock, isOpenBoardEmpty } from '../../store/selectors';
import type { AppState } from '../../store/state';
import { makeReader } from '../make-accessor';
import { activeTeamFolders } from './team-folders';

type BoardTest = (board: BoardInfo) => boolean;

/**
 * Functions are compared by identity in makeReader, so a finder made anew on each read would draw
 * the view again after every change of the store.
 */
const permissionFinder = memoizeLast(
  (teams: TeamInfo[], channels: ChannelInfo[], userType: UserProfile['userType']) =>
    (board?: BoardInfo) =>
      getBoardPermission(board, teams, channels, userType),
);
/** The function that tells the permission of any board. */
const boardPermissions = (state: Pick<AppState, 'team' | 'channel' | 'auth'>) =>
  permissionFinder(state.team.teams, state.channel.channels, getUserOrMock(state).userType);

export const useGetBoardPermission = makeReader(boardPermissions);
/**
 * Returns the permission itself, so the view draws again only when that value changes, even if the
 * finder was replaced.
 */
export const useBoardPermission = makeReader((state, board?: BoardInfo) =>
  boardPermissions(state)(board),
);
export const useActiveBoardPermission = makeReader((state) =>
  boardPermissions(state)(state.channel.activeBoard),
);

const isOwned: BoardTest = ({ isOwner }) => isOwner;

/**
 * Only the service has a trash from which boards can be taken again. That of a workspace is for its members, not
 * for guests and those who have left it.
 */
export const hasTrash = ({ team }: Pick<AppState, 'team'>, { source, teamId }: BoardInfo) =>
  isPlimSource(source) &&
  (!isWorkspaceTeam(teamId) ||
    team.teams.some(({ teamId: id, role }) => id === teamId && role !== TeamRoles.GUEST));
export const useHasTrash = makeReader(hasTrash);

export const useGetBoardDeletable = () => isOwned;
export const useBoardDeletable = (board?: BoardInfo) => board?.isOwner === true;
/**
 * The answer for no boards at all is true, as every holds for an empty array.
 */
export const useGetBoardsDeletableByIds = makeReader((state, boardIds: string[]) =>
  getListedBoards(state, boardIds).every(isOwned),
);

/** In a workspace its own boards move, by the hand of whoever may change them. */
const isMovable = memoizeLast((channels: ChannelInfo[], activeTeamId: string): BoardTest => {
  // Outside a workspace only ownership counts; a write permission on the board or its folder does
  // not make it movable.
  if (!isWorkspaceTeam(activeTeamId)) return isOwned;
  // The team is checked first, so with team.w active even the user's own board of team.other stays
  // put. After that, ownership, a write share or a writable folder is enough by itself.
  return ({ isOwner, teamId, folderId, sharedPermission }) =>
    teamId === activeTeamId &&
    (isOwner ||
      sharedPermission === BoardPermissions.WRITE ||
      (Boolean(folderId) && mayWriteIn(channels, folderId)));
});

/**
 * Stands below isMovable, which is fine because it is called only once a board is tested, after
 * the module has loaded.
 */
const mayWriteIn = (channels: ChannelInfo[], folderId = '') =>
  getChannelPermission(channels, folderId) === ChannelPermissions.WRITE;

const moveRule = ({ channel, team }: Pick<AppState, 'channel' | 'team'>) =>
  isMovable(channel.channels, team.activeTeamId);

export const mayMoveBoard = (state: Pick<AppState, 'channel' | 'team'>, board?: BoardInfo) =>
  board !== undefined && moveRule(state)(board);

export const useGetBoardMovable = makeReader(moveRule);
export const useIsBoardMovable = makeReader(mayMoveBoard);
export const useGetBoardsMovableByIds = makeReader((state, boardIds: string[]) =>
  getListedBoards(state, boardIds).every(moveRule(state)),
);

/** Whether the board may leave its folder. */
export function mayMoveBoardOut(state: Pick<AppState, 'channel' | 'team'>, board?: BoardInfo) {
  // Only folders of the active team are searched, so a board without a folder, or in one of
  // another team, cannot be moved out.
  const folder = activeTeamFolders(state).find(({ channelId }) => channelId === board?.folderId);
  if (!board || !folder) return false;
  if (board.isOwner) return true;
  // Here the maker of the folder may take out a board of somebody else, although isMovable denies
  // that same board.
  if (!isWorkspaceTeam(state.team.activeTeamId)) return folder.isCreator === true;
  // An offline board needs no write permission: OFFLINE-1 may leave a folder that is merely
  // visible, where another board could not.
  return (
    mayWriteIn(state.channel.channels, folder.channelId) ||
    (isOfflineBoard(board.boardId) && folder.visible === true)
  );
}

export const useBoardMoveOutAble = makeReader(mayMoveBoardOut);

/** A board made on a device that nobody has signed in to can be taken over by an account. */
export const useCanSaveToAccount = makeReader((state) => {
  const { activeBoard } = state.channel;
  // The board has to be the one in view, so the home screen must be hidden, and it has to hold
  // something worth keeping. A board with an offline id is left out even for its creator.
  return (
    getUserOrMock(state).userType === UserTypes.DEVICE &&
    activeBoard.isCreator &&
    !isOfflineBoard(activeBoard.boardId) &&
    !state.ui.homeVisible &&
    !isOpenBoardEmpty(state)
  );
});
