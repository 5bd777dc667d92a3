import { all, put, type SagaGenerator } from 'typed-redux-saga';
import { type BoardInfo, boardTypes } from '../../model/boards/board-info';
import { BoardPermissions } from '../../model/boards/sharing';
import { Sources } from '../../model/boards/sources';
import {
  isAllBoardsChannel,
  isPrivateBoardsChannel,
  isRecentChannel,
  isSearchChannel,
  isSharedChannel,
  isStarredChannel,
  isTemplatesChannel,
  isTrashChannel,
} from '../../model/channels/channel-kinds';
import { type AppAction, actions } from '../../store/actions';
import { unansweredFields } from '../../store/contested-fields';
import { getBoardPermission } from '../../store/permissions';
import type { AppState } from '../../store/state';
import { isInSpace } from '../boards/home-view';
import { findListed } from '../steps/boards';
import { readState } from '../steps/state';

/** Whether a board belongs in the list of the channel while the home shows that team's space. */
export function isBoardShownInChannel(
  board: BoardInfo,
  channelId: string,
  activeTeamId: string,
): boolean {
  // What others have made goes to their own trash.
  const isKept = !board.isDeleted || board.isOwner;
  return isInSpace(board, activeTeamId) && isKept && isOfChannel(board, channelId);
}

function isOfChannel(board: BoardInfo, channelId: string): boolean {
  if (board.isDeleted) return isTrashChannel(channelId);
  if (board.boardType === boardTypes.TEMPLATE) {
    return isTemplatesChannel(channelId) || isSearchChannel(channelId);
  }
  const { sharedPermission, folderId, openAt } = board;
  const { READ, WRITE } = BoardPermissions;
  return (
    folderId === channelId ||
    board.channelId === channelId ||
    isAllBoardsChannel(channelId) ||
    isSearchChannel(channelId) ||
    (isPrivateBoardsChannel(channelId) && board.isOwner) ||
    (isRecentChannel(channelId) && openAt !== undefined) ||
    (isStarredChannel(channelId) && board.isStarred) ||
    (isSharedChannel(channelId) &&
      (Boolean(board.shared) || sharedPermission === READ || sharedPermission === WRITE))
  );
}

/** Lists that take in boards from wherever they lie. */
export const listsBoardsOfAllPlaces = (channelId: string) =>
  isAllBoardsChannel(channelId) ||
  isSharedChannel(channelId) ||
  isRecentChannel(channelId) ||
  isStarredChannel(channelId);

/** Whether the home lists the boards of that place. Those without one are the service's. */
export const isOfSource = ({ source = Sources.PLIM }: BoardInfo, home: AppState) =>
  source === home.source.source;

/** Adds those boards that the home shows where it is now. */
export function* addBoardsIfShown(
  boards: BoardInfo[],
  putChange: (change: AppAction) => SagaGenerator<unknown> = put,
) {
  const home = yield* readState();
  const { channel, team } = home;
  const opened = boards.map((board) => ({
    ...board,
    openAt: channel.boardRecords.get(board.boardId)?.openAt,
  }));
  const shown = opened.filter(
    (board) =>
      isOfSource(board, home) &&
      isBoardShownInChannel(board, channel.activeChannelId, team.activeTeamId),
  );
  yield* putChange(actions.channel.addBoards(shown));
}

/** Whether the user has any right to the board by its own or its folder's sharing. */
function mayBeSeen(board: BoardInfo, { auth, channel, team }: AppState): boolean {
  const userType = auth.result?.user.userType;
  return (
    getBoardPermission(board, team.teams, channel.channels, userType) !== BoardPermissions.NONE
  );
}

/** Who may no longer see a board keeps it while it is open, but not in lists. */
export function* unlistIfHidden(boardId: string): SagaGenerator<void> {
  const board = yield* findListed(boardId);
  if (!board || mayBeSeen(board, yield* readState())) return;
  // The service may yet refuse what the user has done to the sharing.
  const { shareType } = unansweredFields(boardId, { shareType: board.shareType });
  if (!shareType) yield* put(actions.channel.deleteBoards([boardId]));
}

/**
 * After boards lost a place or a share: removes those that the user may no longer see, or not in
 * the channel on the screen.
 */
export function* recheckBoardsInView(boards: BoardInfo[]) {
  const home = yield* readState();
  const { channel, team } = home;
  const stays = (board: BoardInfo) =>
    mayBeSeen(board, home) &&
    isBoardShownInChannel(board, channel.activeChannelId, team.activeTeamId);

  const gone = boards.filter((board) => !stays(board)).map(({ boardId }) => boardId);
  yield* put(actions.channel.deleteBoards(gone));
  const updates = boards
    .filter(stays)
    .map(({ boardId, teamId, channelId, folderId, shared, sharedPermission }) =>
      put(
        actions.channel.updateBoardFields(boardId, {
          teamId,
          channelId,
          folderId,
          shared,
          sharedPermission,
        }),
      ),
    );
  yield* all(updates);
}
