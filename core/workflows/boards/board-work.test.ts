/*
 * Drives the board workflows in a real store while spies stand in for the methods of the API, and
 * checks which requests go out, what the store shows before and after the answer, and what the
 * callback receives. A test usually begins with startAt, dispatches a saga action, often through
 * outcomeOf to await its result, and moves a fake clock past the delays. Where the order of events
 * matters, holdAnswers keeps a request open, so that news or another action can come between the
 * question and the answer. The optimistic updates, the API registry and the event bus live outside
 * the store, so tests that touch them set them up or put them back themselves.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { addLocalOrDriveApi, getApi, setFolderSource } from '../../api/current-api';
import { LocalApi } from '../../api/sources/local-api';
import { ApiError } from '../../base/errors';
import { EventBus, EventNames } from '../../base/events/event-bus';
import type { BoardInfo } from '../../model/boards/board-info';
import { type ChannelInfo, mockChannel } from '../../model/channels/channel-info';
import { SmartChannels } from '../../model/channels/smart-channels';
import { mockTeam } from '../../model/people/team-info';
import { type AppAction, actions } from '../../store/actions';
import { reportFields, unsentFields } from '../../store/contested-fields';
import { asyncStateManager } from '../../store/optimistic-updates';
import { makeBoard } from '../../store/testing';
import { holdAnswers } from '../../testing/hold-answers';
import { outcomeOf, startStore } from '../testing';

const api = getApi();
const { channel, source, team, trigger, ui } = actions;
/**
 * A refusal is an answer, unlike the TypeErrors further down, which stand for a lost connection.
 * The workflows treat them differently: a refused colour goes back, while one without an answer
 * stays and counts as unsent.
 */
const refused = new ApiError('refused', { status: 403 });
const success = { errMsg: 'success' };

/** A home in a channel, with the boards given listed and the first of them open. */
function startAt(channelId: string, ...boards: BoardInfo[]) {
  const store = startStore(
    channel.setActiveChannelId(channelId),
    channel.setBoards(boards, boards[0]?.boardId),
  );
  // The manager is one object for all tests and has to be bound to the new store, or it would go
  // on working with the store of the test before.
  asyncStateManager.init(store);
  return store;
}

beforeEach(() => {
  // Faked before a store starts, so that every delay in the workflows waits for the test to move
  // the clock.
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => {
  // Runs out what is still pending while the clock is fake. After the switch to real timers these
  // callbacks would not run any more, and their work would be left half done.
  vi.runAllTimers();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('a star that cannot be taken away comes back, with its board', async () => {
  const [board, other] = [makeBoard('b', { isStarred: true }), makeBoard('c')];
  const store = startAt('smart.STARRED_BOARDS', board, other);
  const shown = () => store.getState().channel.boards.map(({ boardId }) => boardId);
  vi.spyOn(api, 'unstarBoards').mockImplementation(async () => {
    // Checked while the request is being made, which proves that the board leaves the list before
    // there is an answer. Should this fail, its own error is thrown in place of the refusal, and
    // the comparison of the outcome below fails too.
    expect(shown()).toEqual(['c']);
    throw refused;
  });
  expect(
    await outcomeOf(store, (callback) => channel.sagaToggleStarOfBoard(board, callback)),
  ).toEqual({ errMsg: 'failed', data: refused });
  // The board returns at the end of the list, not to its former first place.
  expect(shown()).toEqual(['c', 'b']);
  // The open board is looked at only after all timers have run, when the optimistic change has
  // been settled.
  vi.runAllTimers();
  expect(store.getState().channel.activeBoard.isStarred).toBe(true);
});

test('a board that was deleted before its star could be taken away stays gone', async () => {
  const board = makeBoard('b', { isStarred: true });
  const store = startAt('smart.STARRED_BOARDS', board);
  const unstarring = holdAnswers(api, 'unstarBoards');
  store.dispatch(channel.sagaToggleStarOfBoard(board));
  // The news comes between the request and its refusal. Taking back the unstarring must not put
  // the deleted board into the list again.
  store.dispatch(trigger.sagaOnTeamHardDeleteBoard('b'));
  // The answer and the clock have to move together: both are started before either is awaited, so
  // a step of the workflow that waits for a timer cannot block the test.
  await Promise.all([unstarring.answer(refused), vi.advanceTimersByTimeAsync(100)]);
  expect(store.getState().channel.boards).toEqual([]);
});

test('settings show at once, and go back alone when the service refuses them', async () => {
  const board = makeBoard('b', { backgroundColor: 'white' });
  const store = startAt('smart.PRIVATE_BOARDS', board);
  const open = () => store.getState().channel.activeBoard;
  const change = () =>
    outcomeOf(store, (callback) =>
      channel.sagaUpdateBoard(
        'b',
        { backgroundColor: 'black', shareType: 'public_view', limitShareByDomain: 'on' },
        callback,
      ),
    );
  // The request says "on" where the store holds true, so the limit is compared in its store form
  // here and in its request form further down.
  const changed = { backgroundColor: 'black', shareType: 'public_view', limitShareByDomain: true };
  // What the service says of the board when it is asked: the old settings, with the page count
  // that the news below brings as well.
  vi.spyOn(api, 'getBoardByIds').mockImplementation(async () => ({
    boards: [{ ...board, pageCount: 5 }],
  }));
  const updateBoard = vi.spyOn(api, 'updateBoard').mockImplementation(async () => {
    expect(open()).toMatchObject(changed);
    // News of another field arrives while the request is open. It has to survive the way back, so
    // pageCount stays 5 while the three settings return to their old values.
    store.dispatch(channel.updateBoardFields('b', { pageCount: 5 }));
    throw refused;
  });
  expect(await change()).toEqual({ errMsg: 'failed', data: refused });
  vi.runAllTimers();
  expect(open()).toEqual({ ...board, limitShareByDomain: undefined, pageCount: 5 });

  // Two equal changes are refused side by side. The second began when the first was already shown,
  // and must still go back to white and not to the black it found.
  await Promise.all([change(), change()]);
  vi.runAllTimers();
  expect(open()).toEqual({ ...board, limitShareByDomain: undefined, pageCount: 5 });

  updateBoard.mockResolvedValue(undefined);
  expect(await change()).toEqual(success);
  // The request carries the original "on", not the boolean that was put into the store.
  expect(updateBoard.mock.lastCall).toMatchObject([{ boardId: 'b', limitShareByDomain: 'on' }]);
  vi.runAllTimers();
  expect(open()).toMatchObject(changed);
});

test('a limit that was accepted shows, though the sharing that it is for was refused', async () => {
  const board = makeBoard('b', { shareType: 'private', limitShareByDomain: false });
  const store = startAt('smart.PRIVATE_BOARDS', board);
  vi.spyOn(api, 'updateBoard').mockRejectedValue(refused);
  // The service holds the new limit although the update was refused, so going back to the values
  // from before would be wrong. The store has to end up with this record, with the limit on and
  // the sharing still private.
  const boards = [{ ...board, limitShareByDomain: true }];
  vi.spyOn(api, 'getBoardByIds').mockResolvedValue({ boards });
  const fields = { shareType: 'public_view', limitShareByDomain: 'on' } as const;
  expect(
    await outcomeOf(store, (callback) => channel.sagaUpdateBoard('b', fields, callback)),
  ).toMatchObject({ errMsg: 'failed' });
  await vi.advanceTimersByTimeAsync(5000);
  expect(store.getState().channel.activeBoard).toEqual(boards[0]);
});

test.each([
  ['leaves the list once the service agrees', undefined, []],
  ['stays in the list when the service refuses', refused, ['b']],
])(
  'a board that its user may no longer see by their own doing %s',
  async (_what, reply, listed) => {
    const store = startAt('smart.ALL_BOARDS', makeBoard('b', { shareType: 'public_edit' }));
    const shown = () => store.getState().channel.boards.map(({ boardId }) => boardId);
    const changing = holdAnswers(api, 'updateBoard');
    store.dispatch(channel.sagaUpdateBoard('b', { shareType: 'private' }));
    // A long wait without an answer must not remove the board; only the service's consent does.
    await vi.advanceTimersByTimeAsync(4000);
    expect(shown()).toEqual(['b']);
    // An undefined reply stands for acceptance, and an error makes the request fail.
    await Promise.all([changing.answer(reply as never), vi.advanceTimersByTimeAsync(100)]);
    expect(shown()).toEqual(listed);
  },
);

test('a look that got no answer stays, and outlasts older news until it is sent', async () => {
  const board = makeBoard('b', { backgroundColor: 'white', shareType: 'private' });
  const store = startAt('smart.PRIVATE_BOARDS', board);
  const open = () => store.getState().channel.activeBoard;
  const change = (backgroundColor: string) =>
    outcomeOf(store, (callback) =>
      channel.sagaUpdateBoard('b', { backgroundColor, shareType: 'public_view' }, callback),
    );
  const updateBoard = vi.spyOn(api, 'updateBoard').mockRejectedValue(new TypeError('no network'));
  expect(await change('black')).toMatchObject({ errMsg: 'failed' });
  vi.runAllTimers();
  // A report of the old colour must not overrule a colour that has not been sent yet.
  reportFields('b', { backgroundColor: 'white' }, asyncStateManager.noteQuestion());
  // Only the look is kept for later. The share type of the same request goes back to private,
  // since access must not seem wider than the service has granted.
  expect(open()).toMatchObject({ backgroundColor: 'black', shareType: 'private' });
  expect(unsentFields('b', open())).toEqual({ backgroundColor: 'black' });

  // This time there is an answer, so nothing is left to send. The board falls back to the reported
  // white, neither to the refused red nor to the black that was kept before.
  updateBoard.mockRejectedValue(refused);
  await change('red');
  vi.runAllTimers();
  expect(open()).toMatchObject({ backgroundColor: 'white' });
  expect(unsentFields('b', open())).toEqual({});
});

// The last column is what remains open after the deletion. A private board stays open and is
// marked as deleted, and a shared one stays undeleted because only the share ends, with the
// permission "none" if it has no team. From the templates and the trash nothing remains, which an
// empty boardId expresses.
test.each<[keyof typeof SmartChannels, string | undefined, Partial<BoardInfo>]>([
  ['PRIVATE_BOARDS', undefined, { boardId: 'b', isDeleted: true }],
  ['PRIVATE_BOARDS', 'team.1', { boardId: 'b', isDeleted: true }],
  ['SHARED_WITH_ME', undefined, { boardId: 'b', isDeleted: false, sharedPermission: 'none' }],
  ['SHARED_WITH_ME', 'team.1', { boardId: 'b', isDeleted: false }],
  ['TEMPLATES', undefined, { boardId: '' }],
  ['DELETED_BOARDS', undefined, { boardId: '' }],
  ['DELETED_BOARDS', 'team.1', { boardId: '' }],
])('deleted in %s, a board of %s leaves the list', async (name, teamId, open) => {
  const board = makeBoard('b', { teamId });
  const place = SmartChannels[name];
  const store = startAt(place.channelId, board);
  const deleteBoards = vi.spyOn(api, 'deleteBoards').mockResolvedValue({ status: 200 });
  expect(
    await outcomeOf(store, (callback) => channel.sagaDeleteBoards(place, [board], callback)),
  ).toEqual(success);
  // A board without a team is sent with an empty teamId, not with the field left out.
  expect(deleteBoards).toHaveBeenCalledWith({
    boardIds: ['b'],
    teamId: teamId ?? '',
    channelId: place.channelId,
  });
  expect(store.getState().channel).toMatchObject({ boards: [], activeBoard: open });
});

test('only others are told that the open board was deleted, however soon the news arrives', async () => {
  const board = makeBoard('b');
  const store = startAt('smart.TEMPLATES', board);
  const told = vi.fn();
  EventBus.default.addListener(EventNames.DELETE_BOARDS_NOW, told);
  const report = actions.trigger.sagaOnUserBoardUpdate('delete_template', 'b');
  // The news of the user's own deletion arrives even before the answer to it, and must not be
  // announced as the deed of somebody else.
  const deleteBoards = vi.spyOn(api, 'deleteBoards').mockImplementation(async () => {
    store.dispatch(report);
    return { status: 200 };
  });
  const remove = () =>
    outcomeOf(store, (callback) =>
      channel.sagaDeleteBoards(SmartChannels.TEMPLATES, [board], callback),
    );
  await remove();
  store.dispatch(channel.setActiveBoard(board));
  // The second deletion is answered without any news. Whatever was remembered about it must not
  // silence the news that comes later for another reason.
  deleteBoards.mockResolvedValue({ status: 200 });
  await remove();
  expect(store.getState().channel.activeBoard.boardId).toBe('');
  expect(told).not.toHaveBeenCalled();

  store.dispatch(channel.setActiveBoard(board));
  // A refused deletion is not the user's doing, so the news that follows can only come from
  // others: the board closes, and the listener is told exactly once.
  deleteBoards.mockRejectedValue(refused);
  await remove();
  store.dispatch(report);
  expect(store.getState().channel.activeBoard.boardId).toBe('');
  expect(told).toHaveBeenCalledOnce();
  // The bus is shared beyond this test, and the listener would stay on it.
  EventBus.default.removeListener(EventNames.DELETE_BOARDS_NOW, told);
});

test('boards of several teams are filed by requests of their own, and together', async () => {
  // Gives the ids "of ", "of team.1" and "of team.2"; the first belongs to no team.
  const boards = ['', 'team.1', 'team.2'].map((teamId) => makeBoard(`of ${teamId}`, { teamId }));
  const folder = { channelId: 'F', name: 'Plans', type: 'folder' } as const;
  const store = startAt('smart.ALL_BOARDS', ...boards);
  const fromWorkspace = vi.spyOn(api, 'addBoardsFromWorkspaceToPrivate');
  const withinSpace = vi.spyOn(api, 'addBoardsToFolder').mockResolvedValue({ status: 200 });
  const file = (ids: string[]) =>
    outcomeOf(store, (callback) => channel.sagaAddBoardsToFolderByIds(folder, ids, callback));
  const ids = boards.map(({ boardId }) => boardId);

  fromWorkspace.mockRejectedValue(refused);
  expect(await file(ids)).toEqual({ errMsg: 'failed' });
  // The refusal of the team requests is enough to leave all three boards unfiled in the store,
  // although the request for the board without a team was accepted.
  expect(store.getState().channel.boards).toEqual(boards);

  fromWorkspace.mockResolvedValue([{ status: 200 }]);
  expect(await file(ids)).toEqual(success);
  expect(store.getState().channel.boards).toEqual(
    boards.map((board) => ({ ...board, folderId: 'F' })),
  );
  // The board without a team goes by the plain request, and each team gets one of its own that
  // names it.
  expect(withinSpace).toHaveBeenLastCalledWith({ folderId: 'F', boardIds: ['of '] });
  // The spy also remembers the calls of the failed attempt, so only the last two are compared.
  expect(fromWorkspace.mock.calls.slice(-2)).toEqual(
    ['team.1', 'team.2'].map((teamId) => [{ folderId: 'F', boardIds: [`of ${teamId}`], teamId }]),
  );
  // An id that the store does not list cannot be resolved to a board, and the callback hears of a
  // failure.
  expect(await file(['gone'])).toEqual({ errMsg: 'failed' });
});

test('a board whose move fails shows again where it still lies', async () => {
  const [from, to] = ['A', 'B'].map((channelId) => ({
    ...mockChannel,
    channelId,
    type: 'folder',
  })) as [ChannelInfo, ChannelInfo];
  const board = makeBoard('b', { folderId: 'A' });
  const store = startStore(channel.setChannels([from, to], 'A'), channel.setBoards([board]));
  // The source folder still holds the board when it is listed again, which is how the board gets
  // back into the view after the refusal.
  vi.spyOn(api, 'listFolderBoards').mockResolvedValue({ boards: [board] });
  vi.spyOn(api, 'listUserBoardRecords').mockResolvedValue([]);
  vi.spyOn(api, 'addBoardsToFolder').mockRejectedValue(refused);
  const file = (callback: (result: unknown) => void) =>
    channel.sagaAddBoardsToFolder(to, [board], callback);
  expect(await outcomeOf(store, file)).toEqual({ errMsg: 'failed' });
  // Moves the clock by nothing, just to let the work finish that goes on after the callback.
  await vi.advanceTimersByTimeAsync(0);
  expect(store.getState().channel.boards).toMatchObject([{ boardId: 'b' }]);
});

test.each<{ what: string; news: AppAction; listed: Partial<BoardInfo>[] }>([
  { what: 'deleted', news: trigger.sagaOnTeamHardDeleteBoard('b'), listed: [] },
  {
    what: 'moved on',
    news: trigger.sagaOnTeamMoveBoard('F', makeBoard('b', { isCreator: true, folderId: 'G' })),
    listed: [{ folderId: 'G' }],
  },
  {
    what: 'renamed',
    news: channel.updateBoardFields('b', { boardName: 'New' }),
    listed: [{ folderId: 'F', boardName: 'New' }],
  },
])('a board that others $what since it was filed stays so', async ({ news, listed }) => {
  const board = makeBoard('b');
  const store = startAt('smart.ALL_BOARDS', board);
  const filing = holdAnswers(api, 'addBoardsToFolder');
  const folder = { ...mockChannel, channelId: 'F', type: 'folder' } as const;
  store.dispatch(channel.sagaAddBoardsToFolder(folder, [board]));
  // Comes after the filing was asked for and before it is accepted. The acceptance must then not
  // relist a deleted board, nor pull one from G back to F, nor undo a new name; only the renamed
  // board ends up in F.
  store.dispatch(news);
  await Promise.all([filing.answer({ status: 200 }), vi.advanceTimersByTimeAsync(100)]);
  const { boards } = store.getState().channel;
  expect(boards).toHaveLength(listed.length);
  expect(boards).toMatchObject(listed);
});

test('a new board opens, unless the user has opened another meanwhile', async () => {
  const store = startAt('smart.PRIVATE_BOARDS', makeBoard('open'));
  // Set to true beforehand, so that the false expected below shows that opening the new board has
  // reset it.
  store.dispatch(ui.setCanvasReady(true));
  const createBoard = vi.spyOn(api, 'createBoard').mockResolvedValue(makeBoard('first'));
  // Asks for two boards in a row. The second request replaces the first while that one is still
  // waiting, so only "Garden" reaches the service and the callback of "dropped" is not called.
  const make = async () => {
    const { sagaNewBoard } = channel;
    const dropped = vi.fn();
    store.dispatch(sagaNewBoard(SmartChannels.STARRED_BOARDS, 'dropped', {}, dropped));
    const outcome = outcomeOf(store, (callback) =>
      sagaNewBoard(SmartChannels.PRIVATE_BOARDS, 'Garden', {}, callback),
    );
    await vi.advanceTimersByTimeAsync(501);
    expect(dropped).not.toHaveBeenCalled();
    return outcome;
  };
  expect(await make()).toMatchObject({ errMsg: 'success', data: { boardId: 'first' } });
  expect(createBoard).toHaveBeenCalledExactlyOnceWith({ boardName: 'Garden' });
  // An empty object matches any board, here the one that was listed from the start; the new one
  // comes after it.
  expect(store.getState()).toMatchObject({
    channel: { activeBoard: { boardId: 'first' }, boards: [{}, { boardId: 'first' }] },
    ui: { isCanvasReady: false },
  });

  store.dispatch(ui.setCanvasReady(true));
  createBoard.mockImplementation(async () => {
    // Another board is opened while the service is still making the new one. The new board is
    // listed but stays closed, and the canvas remains ready because nothing was opened over it.
    store.dispatch(channel.setActiveBoard(makeBoard('other')));
    return makeBoard('second');
  });
  await make();
  expect(store.getState()).toMatchObject({
    channel: { activeBoard: { boardId: 'other' }, boards: [{}, {}, { boardId: 'second' }] },
    ui: { isCanvasReady: true },
  });
});

test('a new board is only listed for whoever has gone on with the open one', async () => {
  const store = startAt('smart.PRIVATE_BOARDS', makeBoard('open'));
  vi.spyOn(api, 'createBoard').mockResolvedValue(makeBoard('new'));
  // Asked whether the new board may take the place of the open one; with false it is only added to
  // the list.
  const mayOpen = async () => false;
  store.dispatch(
    channel.sagaNewBoard(SmartChannels.PRIVATE_BOARDS, 'Garden', {}, undefined, mayOpen),
  );
  await vi.advanceTimersByTimeAsync(501);
  expect(store.getState().channel).toMatchObject({
    activeBoard: { boardId: 'open' },
    boards: [{}, { boardId: 'new' }],
  });
});

test.each<[string, Parameters<typeof outcomeOf>[1]]>([
  [
    'made',
    (callback) => channel.sagaNewBoard(SmartChannels.PRIVATE_BOARDS, 'Garden', {}, callback),
  ],
  ['copied', (callback) => channel.sagaNewBoardFromTemplate('t', undefined, callback)],
])('a board is %s on the device that was shown, though the user has gone on', async (_, ask) => {
  const store = startAt('smart.ALL_BOARDS');
  // One function serves both methods, as each row uses a different one and exactly one call is
  // expected.
  const make = vi.fn().mockResolvedValue(makeBoard('new'));
  const offlineModule = { createBoard: make, createBoardFromTemplate: make };
  addLocalOrDriveApi('local', new LocalApi({ userId: '', offlineModule: offlineModule as never }));
  store.dispatch(source.setSource('local'));
  const outcome = outcomeOf(store, ask);
  // The source changes while the request is still waiting. The board has to be made by the API
  // that was current when it was asked for, so the choice must not be put off until the wait is
  // over.
  store.dispatch(source.setSource('plim'));
  await vi.advanceTimersByTimeAsync(600);
  expect(await outcome).toMatchObject(success);
  expect(make).toHaveBeenCalledOnce();
});

test('a board that begins with a template of the device lies in the folder where it was made', async () => {
  const store = startAt('F');
  const addBoardsToFolder = vi.fn();
  const createBoardFromTemplate = async () => makeBoard('new');
  const offlineModule = { addBoardsToFolder, createBoardFromTemplate };
  addLocalOrDriveApi('local', new LocalApi({ userId: '', offlineModule: offlineModule as never }));
  store.dispatch(source.setSource('local'));
  setFolderSource('local');
  const folder: ChannelInfo = { ...mockChannel, channelId: 'F', type: 'folder' };
  store.dispatch(channel.sagaNewBoardFromTemplate('t', folder));
  await vi.advanceTimersByTimeAsync(600);
  // The folder source is kept outside the store and would carry over to later tests. It is put
  // back before the checks, so that a failing one cannot leave it on the device.
  setFolderSource('plim');
  expect(addBoardsToFolder.mock.calls).toEqual([[{ folderId: 'F', boardIds: ['new'] }]]);
  expect(store.getState().channel.activeBoard).toMatchObject({ boardId: 'new', folderId: 'F' });
});

test('two PDFs that reach the service at the same time become two boards', async () => {
  const store = startAt('smart.ALL_BOARDS');
  // Answers with a board named after the file, so that the two cannot be mistaken for each other.
  const make = vi
    .spyOn(api, 'createPdfBoard')
    .mockImplementation(async ({ fileId }) => makeBoard(fileId));
  for (const file of ['first', 'second']) {
    // Dispatched without a pause, like the two requests for plain boards further up, but here
    // neither may replace the other, since each stands for a file of its own.
    store.dispatch(channel.sagaNewBoardFromPdf(SmartChannels.PRIVATE_BOARDS, file, file));
  }
  await vi.advanceTimersByTimeAsync(600);
  expect(make.mock.calls).toMatchObject([[{ fileId: 'first' }], [{ fileId: 'second' }]]);
});

test.each([
  [undefined, [[{ folderId: 'F', boardIds: ['new'] }]]],
  // There the service does it by itself.
  ['team.1', []],
])(
  'a board made of a PDF lies in the folder that it was made in, in team %s',
  async (id, filed) => {
    const store = startAt('F');
    // Without an id the store knows no workspace, and the board has to be filed by a second
    // request. With one, such a request would be one too many, so none is expected.
    if (id) store.dispatch(team.setTeams([{ ...mockTeam, teamId: id, isWorkspace: true }]));
    vi.spyOn(api, 'createPdfBoard').mockResolvedValue(makeBoard('new'));
    const file = vi.spyOn(getApi('plim'), 'addBoardsToFolder').mockResolvedValue({ status: 200 });
    const folder: ChannelInfo = { ...mockChannel, channelId: 'F', type: 'folder' };
    store.dispatch(channel.sagaNewBoardFromPdf(folder, 'f', 'Garden'));
    await vi.advanceTimersByTimeAsync(600);
    expect(store.getState().channel.activeBoard.boardId).toBe('new');
    expect(file.mock.calls).toEqual(filed);
  },
);

test('a board made among the starred ones opens with its star', async () => {
  const store = startAt('smart.STARRED_BOARDS');
  vi.spyOn(api, 'createBoard').mockResolvedValue(makeBoard('new'));
  // The service makes the board without a star and gives it one by this further request. The list
  // and the open board both have to show it.
  vi.spyOn(api, 'starBoards').mockResolvedValue({ status: 200 });
  store.dispatch(channel.sagaNewBoard(SmartChannels.STARRED_BOARDS, 'Garden', {}));
  await vi.advanceTimersByTimeAsync(501);
  const starred = { boardId: 'new', isStarred: true };
  expect(store.getState().channel).toMatchObject({ boards: [starred], activeBoard: starred });
});

test('a template made beside the recent boards is none of them', async () => {
  const store = startAt('smart.RECENT');
  // The type in the reply decides: a template is opened, but kept out of the list of recent boards
  // that is on screen.
  vi.spyOn(api, 'createBoard').mockResolvedValue(makeBoard('new', { boardType: 'template' }));
  store.dispatch(channel.sagaNewBoard(SmartChannels.TEMPLATES, 'Week', {}));
  await vi.advanceTimersByTimeAsync(501);
  expect(store.getState().channel).toMatchObject({ boards: [], activeBoard: { boardId: 'new' } });
});

const { setActiveBoard } = channel;
// An early action comes while the request is still waiting to be sent, a late one after it has
// gone out and before it is answered. "listed" and "open" are the board ids expected at the end.
test.each<{ what: string; early?: AppAction; late?: AppAction; listed: string[]; open: string }>([
  { what: 'stayed', listed: ['old', 'new'], open: 'new' },
  { what: 'gone to another team', early: team.setActiveTeamId('team.2'), listed: [], open: 'new' },
  { what: 'gone to the device', late: source.setSource('local'), listed: [], open: 'new' },
  {
    what: 'lost the open board',
    late: trigger.sagaOnTeamHardDeleteBoard('old'),
    listed: ['new'],
    open: 'new',
  },
  {
    what: 'opened another',
    early: setActiveBoard(makeBoard('other')),
    listed: ['old', 'new'],
    open: 'other',
  },
])('a new board is for where it was asked for: the user has $what', async (moment) => {
  const { early, late, listed, open } = moment;
  const store = startAt('smart.ALL_BOARDS', makeBoard('old'));
  const workspace = (teamId: string) => ({ ...mockTeam, teamId, isWorkspace: true });
  store.dispatch(team.setTeams(['team.1', 'team.2'].map(workspace)));
  store.dispatch(team.setActiveTeamId('team.1'));
  vi.spyOn(api, 'getBoardByIds').mockResolvedValue({ boards: [] });
  const creating = holdAnswers(api, 'createBoard');
  store.dispatch(channel.sagaNewBoard(SmartChannels.PRIVATE_BOARDS, 'Garden', {}));
  // The views then list what is there.
  const go = (action: AppAction) => {
    store.dispatch(action);
    if (!/BOARD/.test(action.type)) store.dispatch(channel.setBoards([]));
  };
  if (early) go(early);
  await vi.advanceTimersByTimeAsync(501);
  if (late) go(late);
  await Promise.all([creating.answer(makeBoard('new')), vi.advanceTimersByTimeAsync(100)]);
  // The request names the team in which the board was asked for, even in the row where the user
  // has gone to team.2 before it was sent.
  expect(creating.asked).toMatchObject([{ teamId: 'team.1' }]);
  const { boards, activeBoard } = store.getState().channel;
  expect([boards.map(({ boardId }) => boardId), activeBoard.boardId]).toEqual([listed, open]);
});

/**
 * Shared by the remaining tests. Its name and share type are where the changes start from, and
 * each test puts it into a fresh store.
 */
const open = makeBoard('open', { boardName: 'Old', isStarred: false });
test.each<{ name: keyof typeof api; changes: AppAction[]; after: Partial<BoardInfo> }>([
  {
    name: 'setBoardName',
    changes: ['First', 'Second'].map((name) => channel.sagaRenameBoard(open, name)),
    after: { boardName: 'Second' },
  },
  {
    name: 'updateBoard',
    changes: (['private', 'team_edit'] as const).map((shareType) =>
      channel.sagaUpdateBoard('open', { shareType }),
    ),
    after: { shareType: 'team_edit' },
  },
])('of what is changed twice by $name, the second goes out after the first', async (moment) => {
  const { name, changes, after } = moment;
  const store = startAt('smart.ALL_BOARDS', open);
  const changing = holdAnswers(api, name);
  for (const change of changes) store.dispatch(change);
  // Both changes are already dispatched, yet only one request is out in the first round. Answering
  // it lets the second go, so the count rises to 2 and the later value is the one that stays.
  for (const asked of [1, 2]) {
    expect(changing.asked).toHaveLength(asked);
    await Promise.all([changing.answer({} as never), vi.advanceTimersByTimeAsync(100)]);
  }
  expect(store.getState().channel.activeBoard).toMatchObject(after);
});

test('a name that was refused is given no second time, and the board keeps its own', async () => {
  const store = startAt('smart.ALL_BOARDS', open);
  const giving = vi.spyOn(api, 'setBoardName').mockRejectedValue(refused);
  const renaming = outcomeOf(store, (callback) => channel.sagaRenameBoard(open, 'New', callback));
  expect(await renaming).toEqual({ errMsg: 'failed' });
  // One call only: a refusal is final, whereas repeating it would merely bring the same answer
  // again.
  expect(giving).toHaveBeenCalledTimes(1);
  expect(store.getState().channel.activeBoard.boardName).toBe('Old');
});

test('a name that the live session tells of has not failed, though the answer got lost', async () => {
  const store = startAt('smart.ALL_BOARDS', open);
  // The news with the wanted name arrives first, and then the connection breaks before the reply.
  // The name in the store proves that the service took it, so the callback reports success in
  // spite of the error.
  vi.spyOn(api, 'setBoardName').mockImplementation(async () => {
    store.dispatch(channel.updateBoardFields('open', { boardName: 'New' }));
    throw new TypeError('lost');
  });
  const renaming = outcomeOf(store, (callback) => channel.sagaRenameBoard(open, 'New', callback));
  expect(await renaming).toMatchObject({ errMsg: 'success' });
});
