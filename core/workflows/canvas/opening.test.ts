/*
 * Checks how a board gets opened, by a code or by its identifier, and when leaving the open one
 * needs a question. Joining by a code can ask the service in two ways, by the code itself and by a
 * shared link, and the tests mock both to see which answer counts. The workflows wait on timers,
 * so the clock is faked and moved on by hand before an outcome is awaited. What the user sees is
 * read from the store: the active board, the source, the home and the landing place.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getApi } from '../../api/current-api';
import { ApiError } from '../../base/errors';
import type { BoardInfo } from '../../model/boards/board-info';
import { BoardPermissions } from '../../model/boards/sharing';
import { SmartChannelIds } from '../../model/channels/smart-channels';
import { actions } from '../../store/actions';
import { makeBoard } from '../../store/testing';
import { outcomeOf, startStore } from '../testing';

const api = getApi();
beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const opened = (board: BoardInfo) => ({ boardId: board.boardId, isCreator: false, board });
const closed = makeBoard('closed', { permission: BoardPermissions.NONE });
const forbidden = new ApiError('', { status: 403 });

/**
 * Joins with a fixed code and gives back the outcome. The workflow starts before the clock moves,
 * and the outcome is awaited only afterwards, since no timer fires by itself here.
 */
async function join(store = startStore(), isWanted?: () => boolean) {
  const outcome = outcomeOf(store, (callback) =>
    actions.channel.sagaJoinBoard({ code: '123', isWanted }, callback),
  );
  await vi.advanceTimersByTimeAsync(501);
  return outcome;
}

// Each row gives the answer to the code, the answer to the link and the reason expected. An error
// in a row is thrown, anything else is the reply. In the third row the link would open a board,
// yet the refusal of the code decides.
test.each([
  ['a state stands against a refused link', { state: 'expired' }, forbidden, 'expired'],
  ['a state stands against a closed board', { state: 'expired' }, closed, 'expired'],
  ['a refusal', forbidden, makeBoard('never asked for'), 'no_permission'],
  ['any other failure', new ApiError('', { status: 500 }), closed, 'not_exist'],
])('why a code opens nothing: %s', async (_, byCode, byLink, errData) => {
  vi.spyOn(api, 'openBoardByCodeWithoutRelation').mockImplementation(async () => {
    if (byCode instanceof Error) throw byCode;
    return byCode;
  });
  vi.spyOn(api, 'openBoardSharedLink').mockImplementation(async () => {
    if (byLink instanceof Error) throw byLink;
    return opened(byLink);
  });
  expect(await join()).toMatchObject({ errMsg: 'failed', errData });
});

test('a joined board comes into view from wherever the user is', async () => {
  const board = makeBoard('joined');
  // The code finds nothing, so the board can come only from the link.
  vi.spyOn(api, 'openBoardByCodeWithoutRelation').mockResolvedValue({ state: 'not_exist' });
  vi.spyOn(api, 'openBoardSharedLink').mockResolvedValue(opened(board));
  // Each of these would keep the joined board out of view or tie the user to something else:
  // another source, a guest being followed, the home, and a canvas that is ready for the board
  // before.
  const store = startStore(
    actions.source.setSource('google'),
    actions.team.setFollowedGuestId('ada'),
    actions.ui.setHomeVisible(true),
    actions.ui.setCanvasReady(true),
  );
  expect(await join(store)).toEqual({ errMsg: 'success', data: board });
  expect(store.getState()).toMatchObject({
    channel: { activeBoard: board },
    source: { source: 'plim' },
    team: { followGuestId: '' },
    ui: { homeVisible: false, isCanvasReady: false, landingBoardId: 'joined' },
  });

  // Joining the open board only leaves the home.
  store.dispatch(actions.ui.setCanvasReady(true));
  store.dispatch(actions.ui.setHomeVisible(true));
  await join(store);
  // The canvas stays ready, because the same board needs no new one.
  expect(store.getState().ui).toMatchObject({ homeVisible: false, isCanvasReady: true });
});

test('who has given up joining stays where they are', async () => {
  let isWanted = true;
  // The user gives up while the question is under way. The reply still brings a board, so the wish
  // has to be checked again after it.
  vi.spyOn(api, 'openBoardByCodeWithoutRelation').mockImplementation(async () => {
    isWanted = false;
    return { board: makeBoard('joined') };
  });
  const open = makeBoard('open');
  const store = startStore(
    actions.channel.setActiveBoard(open),
    actions.source.setSource('google'),
    actions.ui.setHomeVisible(true),
  );
  expect(await join(store, () => isWanted)).toMatchObject({ errMsg: 'failed' });
  expect(store.getState()).toMatchObject({
    channel: { activeBoard: open },
    source: { source: 'google' },
    ui: { homeVisible: true },
  });
});

test('a board opens by its identifier, and is listed where the home would show it', async () => {
  const board = makeBoard('b');
  const getBoardByIds = vi.spyOn(api, 'getBoardByIds').mockResolvedValue({ boards: [board] });
  const store = startStore(actions.channel.setActiveChannelId(SmartChannelIds.RECENT));
  const open = async (boardId: string) => {
    const outcome = outcomeOf(store, (callback) =>
      actions.channel.sagaOpenBoardByBoardId(boardId, 'p', callback),
    );
    await vi.advanceTimersByTimeAsync(500);
    return outcome;
  };
  expect(await open('b')).toEqual({ errMsg: 'success', data: board });
  expect(store.getState()).toMatchObject({
    channel: { activeBoard: board, boards: [board] },
    ui: { landingPageId: 'p' },
  });
  await open('b');
  // The second opening asks nothing, as the board is already in the store.
  expect(getBoardByIds).toHaveBeenCalledTimes(1);
  // The mock answers with board b even for this identifier, so the reply must not be taken for the
  // board that was asked for.
  expect(await open('gone')).toEqual({ errMsg: 'failed' });
});

test('a board with changes not yet uploaded is left after a question only', () => {
  const store = startStore(actions.channel.setActiveBoard(makeBoard('open', { source: 'box' })));
  const leave = (nextBoardId: string) => {
    const go = vi.fn();
    store.dispatch(actions.channel.sagaChangeActiveBoardWithCheck(nextBoardId, go));
    return go;
  };
  expect(leave('next')).toHaveBeenCalledOnce();
  store.dispatch(actions.ui.setDriveSyncState('syncing'));
  // Going to the board that is already open leaves nothing behind, so no question comes even while
  // changes are being uploaded.
  expect(leave('open')).toHaveBeenCalledOnce();
  const go = leave('next');
  expect(go).not.toHaveBeenCalled();
  // The step itself is kept with the question and has not been taken, so that it can follow once
  // the user agrees.
  expect(store.getState().ui.confirmDiscardModal).toEqual({ visible: true, cb: go });
  // Elsewhere there is nothing to wait for.
  store.dispatch(actions.channel.setActiveBoard(makeBoard('open')));
  // The store still says syncing, so it is the source of the open board that lets the user go at
  // once.
  expect(leave('next')).toHaveBeenCalledOnce();
});
