/*
 * Plays through races between a request of the user and the news that the live session brings
 * before the request is answered. Most tests hold an answer back, dispatch news as if it came from
 * the live session, let the answer go and then check that the later news has won. The clock is
 * faked, so nothing that waits goes on until a test moves the time. The store, the mocked API and
 * the clock are set up anew for each test, and the order in which news is dispatched is what each
 * case is about.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getApi } from '../../api/current-api';
import { ApiError } from '../../base/errors';
import type { BoardInfo } from '../../model/boards/board-info';
import { mockChannel } from '../../model/channels/channel-info';
import { SmartChannels } from '../../model/channels/smart-channels';
import { actions } from '../../store/actions';
import { asyncStateManager } from '../../store/optimistic-updates';
import { makeBoard } from '../../store/testing';
import { holdAnswers } from '../../testing/hold-answers';
import { outcomeOf, startStore } from '../testing';

const api = getApi();
const { channel, trigger } = actions;
/**
 * Dispatching this takes the place of a message from the live session about one board.
 */
const { sagaOnUserBoardUpdate: did } = trigger;
const ok = { status: 200 } as never;
const folder = (channelId: string) => ({ ...mockChannel, channelId, type: 'folder' }) as const;

/**
 * Starts a store that shows the given channel with the given boards, the first of which is the
 * active one. Without boards the list is empty and no identifier is passed on.
 */
function startAt(channelId: string, ...boards: BoardInfo[]) {
  const store = startStore(
    channel.setChannels([folder('F'), folder('G')], channelId),
    channel.setActiveChannelId(channelId),
    channel.setBoards(boards, boards[0]?.boardId),
  );
  // The manager is shared by the whole module, so it has to be tied to the new store of each test.
  asyncStateManager.init(store);
  return store;
}
/**
 * Sets what the service knows of boards, whichever identifiers it is asked for. Called without
 * arguments, it makes the service know none.
 */
const has = (...boards: BoardInfo[]) =>
  vi.spyOn(api, 'getBoardByIds').mockImplementation(async () => ({ boards }));
const wait = (ms = 100) => vi.advanceTimersByTimeAsync(ms);

beforeEach(() => {
  vi.useFakeTimers();
  for (const level of ['info', 'error'] as const)
    vi.spyOn(console, level).mockImplementation(() => {});
});
afterEach(() => {
  // What is still waiting runs out while the clock is faked, since going back to real timers drops
  // it. The mocks go last, so that these leftovers still meet the mocked API and the silenced
  // console.
  vi.runAllTimers();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('a board that somebody restores before its deletion is answered stays', async () => {
  const board = makeBoard('b', { isOwner: true });
  has(board);
  const store = startAt('smart.ALL_BOARDS', board);
  const deleting = holdAnswers(api, 'deleteBoards');
  store.dispatch(channel.sagaDeleteBoards(SmartChannels.PRIVATE_BOARDS, [board]));
  // The deletion is still unanswered here. The two pieces of news cancel each other out, and the
  // restoration is the later one.
  store.dispatch(did('softDelete', 'b'));
  store.dispatch(did('recover', 'b'));
  await wait();
  expect(store.getState().channel.boards).toHaveLength(1);
  // The clock has to move along with the answer, because steps that wait for a timer would
  // otherwise never go on.
  await Promise.all([deleting.answer(ok), wait()]);
  const { boards, activeBoard } = store.getState().channel;
  expect([boards.length, activeBoard.isDeleted]).toEqual([1, false]);
});

test('a board that somebody deletes again before its restoration is answered stays in the trash', async () => {
  const board = makeBoard('b', { isOwner: true, isDeleted: true });
  has(board);
  const store = startAt('smart.DELETED_BOARDS', board);
  const restoring = holdAnswers(api, 'undeleteBoards');
  store.dispatch(channel.sagaUndeleteBoards([board]));
  // The mirror image of the test before: the news ends with a deletion, so the late answer to the
  // restoration must not take the board out of the trash.
  store.dispatch(did('recover', 'b'));
  store.dispatch(did('softDelete', 'b'));
  await wait();
  expect(store.getState().channel.boards).toHaveLength(1);
  await Promise.all([restoring.answer(ok), wait()]);
  const { boards, activeBoard } = store.getState().channel;
  expect([boards.length, activeBoard.isDeleted]).toEqual([1, true]);
});

test('a deletion that the live session tells of has not failed, though its answer got lost', async () => {
  const board = makeBoard('b', { isOwner: true });
  const store = startAt('smart.ALL_BOARDS', board);
  // The news comes while the request is still open, and then the request fails with the kind of
  // error that fetch throws when the network is gone. The news alone has to prove the success.
  vi.spyOn(api, 'deleteBoards').mockImplementation(async () => {
    store.dispatch(did('softDelete', 'b'));
    throw new TypeError('lost');
  });
  expect(
    await outcomeOf(store, (callback) =>
      channel.sagaDeleteBoards(SmartChannels.PRIVATE_BOARDS, [board], callback),
    ),
  ).toMatchObject({ errMsg: 'success' });
});

test('a new board keeps the name that it got elsewhere before it was answered for', async () => {
  has(makeBoard('new', { boardName: 'Untitled' }));
  const store = startAt('smart.ALL_BOARDS');
  const creating = holdAnswers(api, 'createBoard');
  store.dispatch(channel.sagaNewBoard(SmartChannels.PRIVATE_BOARDS, 'Untitled', {}));
  await wait(501);
  // The live session tells of the board while the request that made it is still held back.
  store.dispatch(did('create', 'new'));
  await wait();
  // Both the service's record and the held answer say Untitled, so this name survives only if
  // neither is written over it.
  store.dispatch(channel.updateBoardFields('new', { boardName: 'Garden' }));
  await Promise.all([creating.answer(makeBoard('new', { boardName: 'Untitled' })), wait()]);
  const { boards, activeBoard } = store.getState().channel;
  expect([boards[0]?.boardName, activeBoard.boardName]).toEqual(['Garden', 'Garden']);
});

test('a new board that is gone before it was answered for does not open', async () => {
  // By the time anyone asks, the service no longer has the board, though the held answer will
  // still describe it.
  has();
  const store = startAt('smart.ALL_BOARDS');
  const creating = holdAnswers(api, 'createBoard');
  store.dispatch(channel.sagaNewBoard(SmartChannels.PRIVATE_BOARDS, 'Untitled', {}));
  await wait(501);
  store.dispatch(did('create', 'new'));
  store.dispatch(did('hard_delete', 'new'));
  await Promise.all([creating.answer(makeBoard('new')), wait()]);
  const { boards, activeBoard } = store.getState().channel;
  expect([boards.length, activeBoard.boardId]).toEqual([0, '']);
});

test('a board stays in the folder to which others have moved it on', async () => {
  const board = makeBoard('b', { isOwner: true });
  const store = startAt('smart.PRIVATE_BOARDS', board);
  const filing = holdAnswers(api, 'addBoardsToFolder');
  store.dispatch(channel.sagaAddBoardsToFolder(folder('F'), [board]));
  // The first piece of news is the user's own filing into F. The next two take the board on to G,
  // so the answer about F is out of date when it comes.
  store.dispatch(trigger.sagaOnAddBoardsToFolder('F', ['b']));
  store.dispatch(trigger.sagaOnDeleteBoardsFromFolder('F', ['b']));
  store.dispatch(trigger.sagaOnAddBoardsToFolder('G', ['b']));
  await Promise.all([filing.answer(ok), wait()]);
  expect(store.getState().channel.boards).toMatchObject([{ folderId: 'G' }]);
});

test('a board stays in the folder into which others have put it back', async () => {
  const board = makeBoard('b', { isOwner: true, folderId: 'F' });
  has(board);
  const store = startAt('F', board);
  const moving = holdAnswers(api, 'deleteFolderBoards');
  store.dispatch(channel.sagaMoveOutFromFolder([board]));
  // Out of F and back into it: the board ends where it began, and the answer to the move must not
  // take it out a second time.
  store.dispatch(trigger.sagaOnDeleteBoardsFromFolder('F', ['b']));
  store.dispatch(trigger.sagaOnAddBoardsToFolder('F', ['b']));
  await wait();
  expect(store.getState().channel.boards).toHaveLength(1);
  await Promise.all([moving.answer(ok), wait()]);
  expect(store.getState().channel.boards).toMatchObject([{ folderId: 'F' }]);
});

test('a board that a newer list lacks does not come back when its filing is answered', async () => {
  has();
  const board = makeBoard('b', { isOwner: true });
  const store = startAt('smart.ALL_BOARDS', board);
  // The list, the user's records and the lookup by identifier are all empty, so nothing but the
  // answer to the filing could bring the board back.
  vi.spyOn(api, 'listBoards').mockResolvedValue({ boards: [] });
  vi.spyOn(api, 'listUserBoardRecords').mockResolvedValue([]);
  const filing = holdAnswers(api, 'addBoardsToFolder');
  store.dispatch(channel.sagaAddBoardsToFolder(folder('F'), [board]));
  store.dispatch(channel.sagaLoadBoards(undefined, true));
  await wait();
  // The newer list has to be in place before the filing is answered. Otherwise the same check at
  // the end would not show that the answer left the list alone.
  expect(store.getState().channel.boards).toEqual([]);
  await Promise.all([filing.answer(ok), wait()]);
  expect(store.getState().channel.boards).toEqual([]);
});

test('a starred board of a workspace is back among the starred ones after the trash', async () => {
  const board = makeBoard('b', { isCreator: true, isOwner: true, isStarred: true });
  has(board);
  const store = startAt('smart.STARRED_BOARDS');
  // The news says that the board has no star, while the lookup says that it has one. The list
  // starts empty, so the board gets in only if the lookup counts.
  store.dispatch(trigger.sagaOnTeamUndeleteBoard({ ...board, isStarred: false }));
  await wait();
  expect(store.getState().channel.boards).toHaveLength(1);
});

test('a board closes when the service no longer knows its pages', async () => {
  has();
  const board = makeBoard('b', { isOwner: true });
  const store = startAt('smart.ALL_BOARDS', board);
  // The status matters here: 404 says that the pages are gone, which a lost connection would not.
  vi.spyOn(api, 'listPages').mockRejectedValue(new ApiError('', { status: 404 }));
  store.dispatch(channel.sagaLoadPages(board));
  await wait();
  expect(store.getState().channel.activeBoard.boardId).toBe('');
});
