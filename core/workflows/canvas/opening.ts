/*
 * Brings a board onto the canvas and keeps its fields up to date. A board is found by code, link
 * or id and put in the store as channel.activeBoard; the refresh takes its id from there and asks
 * the service about it again. State is read anew after requests, because the user may have gone
 * elsewhere while they ran. Leaving a drive's board can first call for a confirmation.
 */
import { call, delay, put, type SagaGenerator } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import { ApiError } from '../../base/errors';
import type { BoardInfo } from '../../model/boards/board-info';
import { BoardPermissions, BoardShareTypes } from '../../model/boards/sharing';
import { isDriveSource } from '../../model/boards/sources';
import { isRecentChannel } from '../../model/channels/channel-kinds';
import { type ActionOf, actions } from '../../store/actions';
import { isContested, reportFields } from '../../store/contested-fields';
import { asyncStateManager } from '../../store/optimistic-updates';
import { getActiveBoardPermission } from '../../store/permissions';
import { findListed, isStillOpen } from '../steps/boards';
import { insist } from '../steps/insist';
import { leadToService } from '../steps/lead-to-service';
import { logFailure } from '../steps/log-failure';
import { readState } from '../steps/state';
import { withNews } from '../steps/with-news';
import { withSlowNotice } from '../steps/with-slow-notice';
import { WorkflowFailure, workflow } from '../workflow';

export const joinBoard = workflow<'SAGA_JOIN_BOARD'>({
  *steps({ code, link, isWanted = () => true }) {
    const board = yield* withSlowNotice(findSharedBoard(code, link));
    // Asked only after the lookup, which can take long enough for the caller to lose interest. The
    // board has not been put in the store yet, so giving up here leaves the active board as it
    // was.
    if (!isWanted()) throw new WorkflowFailure({ errData: 'unwanted' });
    const { channel } = yield* readState();
    yield* leadToService(board.boardId);
    // Joining the board that is active already skips all this: the canvas stays ready, a followed
    // guest stays followed, and only the home view is hidden.
    if (board.boardId !== channel.activeBoard.boardId) {
      yield* put(actions.ui.setCanvasReady(false));
      // Lets the canvas hide before another board is drawn on it.
      yield* delay(0);
      yield* put(actions.team.setFollowedGuestId(''));
      yield* put(actions.channel.setActiveBoard(board));
    }
    yield* put(actions.ui.setHomeVisible(false));
    return board;
  },
});

/** What users enter as a code may also be the last part of a link. */
function* findSharedBoard(code = '', link = ''): SagaGenerator<BoardInfo> {
  // Set only when the code was answered without a board. That reason then wins over whatever the
  // second lookup says. If the first request itself throws, this is still undefined and the link
  // is not tried.
  let state: string | undefined;
  try {
    if (code) {
      const opened = yield* call(getApi().openBoardByCodeWithoutRelation, code);
      if (opened.board) return opened.board;
      state = opened.state;
    }
    // A link counts only when there is no code. With code 'abc' and no board for it, 'abc' is
    // asked for once more as the id of a link.
    const { board } = yield* call(getApi().openBoardSharedLink, { codeOrLinkId: code || link });
    // A board that comes with permission NONE is treated like no board at all.
    if (board && board.permission !== BoardPermissions.NONE) return board;
  } catch (error) {
    if (!state) throw new WorkflowFailure({ data: error, errData: reasonOf(error) });
  }
  throw new WorkflowFailure({ errData: state ?? 'not_exist' });
}

const reasonOf = (error: unknown) =>
  error instanceof ApiError && error.details.status === 403 ? 'no_permission' : 'not_exist';

export const openBoardByBoardId = workflow<'SAGA_OPEN_BOARD_BY_BOARDID'>({
  *steps({ boardId, pageId }) {
    const board = (yield* findListed(boardId)) ?? (yield* fetchBoard(boardId));
    // Goes in before the board, so that whoever reacts to the new active board finds the right
    // landing page. loadPages reads it to choose the page in view.
    yield* put(actions.ui.setLandingInfo({ boardId: '', pageId }));
    yield* put(actions.channel.setActiveBoard(board));
    return board;
  },
  errorAs: 'data',
});

function* fetchBoard(boardId: string) {
  const { boards } = yield* withSlowNotice(call(getApi().getBoardByIds, { boardIds: [boardId] }));
  const board = boards.find((found) => found.boardId === boardId);
  if (!board) throw new WorkflowFailure({});

  // Read after the request, since the user may have switched channels during it. The board joins
  // the list only if it belongs to the channel now shown or that channel is a recent one, and a
  // second findListed keeps it from being added twice.
  const { activeChannelId } = (yield* readState()).channel;
  const isShown = board.channelId === activeChannelId || isRecentChannel(activeChannelId);
  if (isShown && !(yield* findListed(boardId))) yield* put(actions.channel.addBoards([board]));
  return board;
}

/** Whoever leaves a drive's board with changes that are not uploaded yet should know that. */
export function* changeActiveBoardWithCheck({
  nextBoardId,
  cb,
}: ActionOf<'SAGA_CHANGE_ACTIVE_BOARD_WITH_CHECK'>) {
  const { channel, ui } = yield* readState();
  const isSaved =
    !isDriveSource(channel.activeBoard.source) || ['done', 'idle'].includes(ui.driveSyncState);
  // Otherwise cb is not run here but goes into the store with the confirmation.
  if (isSaved || (yield* isStillOpen(nextBoardId))) cb();
  else yield* put(actions.ui.setConfirmDiscardVisible(true, cb));
}

/** Nothing that was known of a board allows anything once the service shows it no more. */
const closed = {
  shareType: BoardShareTypes.PRIVATE,
  folderId: '',
  sharedPermission: BoardPermissions.NONE,
} as const;

export function* updateActiveBoard(
  action: ActionOf<'SAGA_UPDATE_ACTIVE_BOARD'>,
): SagaGenerator<void> {
  const { boardId } = (yield* readState()).channel.activeBoard;
  if (!boardId) return;
  try {
    const answer = yield* insist(
      () => askForBoard(boardId),
      ({ channel }) => channel.activeBoard.boardId === boardId,
      action,
    );
    if (!answer || !(yield* isStillOpen(boardId))) return;
    if (!answer.board) {
      // Has to come before the permission is read below, which would otherwise be judged by the
      // sharing that held until now.
      yield* put(actions.channel.updateBoardFields(boardId, closed));
      // Whoever may see it no more is told before they go home; one's own board is gone.
      const isNoticed = getActiveBoardPermission(yield* readState()) === BoardPermissions.NONE;
      if (!isNoticed) yield* put(actions.ui.setHomeVisible(true));
      return;
    }
    const { isStarred, backgroundColor, backgroundGrid, shareType, limitShareByDomain, ...others } =
      answer.board;
    yield* answer.putReply(actions.channel.updateBoardFields(boardId, others));
    // These changes came in while the reply was on its way, so they go on top of it. In the other
    // order the older reply would overwrite them.
    for (const change of answer.news) yield* put(change);
    // These fields are kept out of the plain update above and handed over with the time of the
    // question instead.
    const contested = { isStarred, backgroundColor, backgroundGrid, shareType, limitShareByDomain };
    reportFields(boardId, contested, answer.askedAt);
  } catch (error) {
    const line = 'BoardSaga-handleUpdateActiveBoard: Failed in getBoardByIds: ';
    logFailure(error, `${line}${boardId}`);
  }
}

function* askForBoard(boardId: string) {
  // Taken before the request goes out, so that it marks the question and not the arrival of the
  // reply.
  const askedAt = asyncStateManager.noteQuestion();
  const { reply, ...answer } = yield* withNews(
    call(getApi().getBoardByIds, { boardIds: [boardId] }),
    ['UPDATE_BOARD_FIELDS'],
    ({ boardId: id, fields }) => id === boardId && !Object.keys(fields).every(isContested),
  );
  // An empty reply leaves board undefined, which updateActiveBoard takes as the board being closed
  // to this user.
  return { ...answer, board: reply.boards[0], askedAt };
}
