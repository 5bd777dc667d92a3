/*
 * Three workflows change a board that already exists: its name, its star, and its look, sharing
 * and other fields. Each sends its request through callInTurn under a key that holds the board id,
 * with separate keys for name, star and fields. Renaming touches the store only after the request
 * has succeeded, whereas starring and updating show the new values first and then settle them by
 * the outcome. A failure is thrown on once the shown values are settled, except for a rename whose
 * new name was already reported in the news.
 */
import { put } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import { isRefusal } from '../../base/errors';
import { isStarredChannel } from '../../model/channels/channel-kinds';
import { actions } from '../../store/actions';
import { unlistIfHidden } from '../live-events/shown-boards';
import { findBoard, isStillOpen } from '../steps/boards';
import { failureOf } from '../steps/failure-of';
import { callInTurn } from '../steps/in-turn';
import { showBoardFields, valuesBefore } from '../steps/show-board-fields';
import { readState } from '../steps/state';
import { withNews } from '../steps/with-news';
import { workflow } from '../workflow';

export const renameBoard = workflow<'SAGA_RENAME_BOARD'>({
  *steps({ board: { boardId, boardType }, name }) {
    const ask = () => getApi().setBoardName({ boardId, boardType, boardName: name });
    const {
      reply: failure,
      news,
      putReply,
    } = yield* withNews(
      failureOf(callInTurn(`name of ${boardId}`, ask)),
      ['UPDATE_BOARD_FIELDS'],
      (change) => change.boardId === boardId && change.fields.boardName !== undefined,
    );
    // The live session may have told what the answer would have said.
    if (failure && !news.some(({ fields }) => fields.boardName === name)) throw failure.error;
    // The news already brought a name for this board, so the asked one must not be written over
    // it. If 'A' was asked for and 'B' was reported meanwhile, 'B' stays.
    if (news.length > 0) return;
    yield* putReply(actions.channel.updateBoardFields(boardId, { boardName: name }));
  },
  log: 'Failed to rename board: ',
});

export const toggleStarOfBoard = workflow<'SAGA_TOGGLE_STAR_OF_BOARD'>({
  *steps({ board }) {
    const { boardId, isStarred } = board;
    const { starBoards, unstarBoards } = getApi();
    const ask = () => (isStarred ? unstarBoards : starBoards)({ boardIds: [boardId] });
    const settle = showBoardFields(board, { isStarred: !isStarred });
    const { reply: failure, news } = yield* withNews(
      failureOf(callInTurn<unknown>(`star of ${boardId}`, ask)),
      ['DELETE_BOARDS'],
      ({ boardIds }) => boardIds.includes(boardId),
    );
    if (!failure) {
      settle('accepted');
      return;
    }
    // Without its star the board has left the starred ones.
    const { activeChannelId } = (yield* readState()).channel;
    // Only a refused unstarring can have emptied a place in the starred list. The board goes back
    // only while that list is showing and no deletion of it was reported, since otherwise a
    // deleted board would reappear.
    if (isStarred && isStarredChannel(activeChannelId) && news.length === 0) {
      yield* put(actions.channel.addBoards([board]));
    }
    settle('refused');
    throw failure.error;
  },
  log: (error) => `Failed to toggle star: ${error}`,
  errorAs: 'data',
});

export const updateBoard = workflow<'SAGA_UPDATE_BOARD'>({
  *steps({ boardId, fields, source }) {
    const openAt = fields.openAt?.toISOString();
    const ask = () =>
      (source ? getApi(source) : getApi()).updateBoard({ ...fields, openAt, boardId });
    const request = callInTurn(`fields of ${boardId}`, ask);
    const { backgroundColor, backgroundGrid, shareType, limitShareByDomain, ...others } = fields;
    const look = { backgroundColor, backgroundGrid };
    const board = yield* findBoard(boardId);
    // Of a board that is neither open nor listed no old values are known, nor do they show.
    const settleLook = showBoardFields(board ?? { boardId, ...look }, look);
    // The request carries limitShareByDomain as a word, the shown board as a flag: 'on' becomes
    // true, 'off' becomes false, and undefined stays undefined.
    const settleSharing =
      board &&
      showBoardFields(board, {
        shareType,
        limitShareByDomain: limitShareByDomain && limitShareByDomain === 'on',
      });
    // The board was looked up before this step, so it still holds the old values that valuesBefore
    // needs if the request fails.
    if (board) yield* put(actions.channel.updateBoardFields(boardId, others));

    try {
      yield* request;
      settleLook('accepted');
      settleSharing?.('accepted');
      if (shareType) yield* unlistIfHidden(boardId);
    } catch (error) {
      // Who can open a board must never look settled when it isn't. A look can wait for the network.
      settleSharing?.('refused');
      settleLook(isRefusal(error) ? 'refused' : 'unanswered');
      if (board) {
        yield* put(actions.channel.updateBoardFields(boardId, valuesBefore(board, others)));
      }
      // These are asked for one after the other, and the first may have been accepted.
      if (shareType && limitShareByDomain && (yield* isStillOpen(boardId))) {
        yield* put(actions.channel.sagaUpdateActiveBoard());
      }
      throw error;
    }
  },
  log: (_error, { boardId }) => `BoardSaga: Failed in handlerUpdateBoard: ${boardId}`,
  errorAs: 'data',
});
