import type { BoardInfo } from '../../model/boards/board-info';
import { sortBoards } from '../../model/boards/sort-boards';
import { SortTypes } from '../../model/boards/sort-types';
import {
  isAllBoardsChannel,
  isRecentChannel,
  isStarredChannel,
} from '../../model/channels/channel-kinds';
import { isWorkspaceTeam } from '../../model/people/team-info';
import { UserTypes } from '../../model/people/user-profile';
import { getActiveChannel, getActiveTeam } from '../../store/selectors';
import type { AppState } from '../../store/state';

/** Whether the home lists boards and folders of the same place in both states. */
export const isSameSource = (one: AppState, other: AppState) =>
  one.source.source === other.source.source;

/** Whether the home shows the same channel of the same team and source in both states. */
export const isSameView = (one: AppState, other: AppState) =>
  one.channel.activeChannelId === other.channel.activeChannelId &&
  one.team.activeTeamId === other.team.activeTeamId &&
  isSameSource(one, other);

/** A board device that lists all its boards. */
export const isDeviceHome = ({ auth, channel }: AppState) =>
  auth.result?.user.userType === UserTypes.DEVICE && isAllBoardsChannel(channel.activeChannelId);

/** Whether a board belongs to the team's space. The personal one also takes in what others share from theirs. */
export const isInSpace = ({ teamId, shared }: BoardInfo, activeTeamId = ''): boolean =>
  isWorkspaceTeam(activeTeamId)
    ? teamId === activeTeamId
    : !isWorkspaceTeam(teamId) || Boolean(shared);

/** The boards that were listed, as the active channel shows them. */
export function arrange(listed: BoardInfo[], state: AppState): BoardInfo[] {
  const { activeChannelId, boardRecords, starredBoardIds } = state.channel;
  const teamId = getActiveTeam(state)?.teamId;
  // The service lists these for all teams at once.
  const isOfAllTeams = isStarredChannel(activeChannelId) || isRecentChannel(activeChannelId);
  // The user may have taken a star away since.
  const isShown = (board: BoardInfo) =>
    isInSpace(board, teamId) &&
    (!isStarredChannel(activeChannelId) || starredBoardIds.has(board.boardId));
  return sortBoards(
    isOfAllTeams ? listed.filter(isShown) : listed,
    getActiveChannel(state)?.sort ?? SortTypes.NONE,
    boardRecords,
    state.team.guests,
  );
}

/** A board device always shows a board. */
export function boardToOpen(boards: BoardInfo[], state: AppState): string | undefined {
  const { landingBoardId } = state.ui;
  if (!isDeviceHome(state)) return landingBoardId;
  const wanted = landingBoardId || state.channel.activeBoard.boardId;
  return (boards.find(({ boardId }) => boardId === wanted) ?? boards[0])?.boardId;
}
