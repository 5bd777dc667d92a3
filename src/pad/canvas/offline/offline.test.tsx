/*
 * Checks how a board moves between the service and the device, and what the user sees when
 * something gets in the way. The file functions are mocked and the service calls are spied on,
 * while the store and the two journeys are real. Most tests open a board, let one step fail or
 * change the state midway, and then compare the open board, the source, the cover, the deletions
 * and the texts shown.
 */
import { act, cleanup, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { actions, type BoardInfo, getApi, IdleBoard, Log, lostSignIn, mockUser } from '#core';
import { installModules } from '../../../../host/testing';
import { isActiveBoardEditable, isBoardResting } from '../../accessors';
import * as files from '../../boards/files/board-files';
import { ToastStack } from '../../kit';
import { atWork } from '../../testing/at-work';
import { putOnline } from './put-online';
import { takeOffline } from './take-offline';

// Vitest lifts this above the imports, so the journeys get the mocked functions too. Without a
// result set by a test or by the setup, they return undefined.
vi.mock('../../boards/files/board-files');

const { channel, ui } = actions;
const board = (boardId: string, fields: Partial<BoardInfo> = {}): BoardInfo => ({
  ...IdleBoard,
  boardId,
  ...fields,
});
const copy = board('OFFLINE__copy', { source: 'local' });
/**
 * An action, not a board: dispatching it plays the user opening another board.
 */
const other = channel.setActiveBoard(board('other'));

/**
 * The home is hidden and the sync is normal, so a board starts out open and with nothing to wait
 * for.
 */
async function openBoard(opened: BoardInfo) {
  const tablet = await atWork(
    channel.setActiveBoard(opened),
    ui.setHomeVisible(false),
    ui.setSyncStatus('normal'),
  );
  const { store } = tablet;
  /** The open board, the source in the home, and whether the canvas is covered. */
  const now = () => {
    const { channel, source, ui } = store.getState();
    return [channel.activeBoard.boardId, source.source, ui.loading];
  };
  return { ...tablet, now };
}
type Tablet = Awaited<ReturnType<typeof openBoard>>;

const directories = { cacheDirectory: '/cache', documentsDirectory: '/documents' };
const hasUnsentSteps = vi.fn<(boardId: string) => Promise<boolean>>();
const deleteBoards = vi.spyOn(getApi('plim'), 'deleteBoards');
const getBoardByIds = vi.spyOn(getApi('plim'), 'getBoardByIds');
const getThreadsByBoard = vi.spyOn(getApi('plim'), 'getThreadsByBoard');
/**
 * The edit time is the only thing that differs between two answers, and it is what shows that
 * others have drawn meanwhile.
 */
const asEdited = (lastEditAt: number) => ({ boards: [board('b', { lastEditAt })] });
// The defaults describe a journey without trouble: nothing unsent, no new edits or comments, and
// each step succeeding. Tests change them afterwards. The upload has no default here, so a test
// that puts a board online sets its own.
beforeEach(() => {
  getBoardByIds.mockReset().mockResolvedValue(asEdited(1));
  getThreadsByBoard.mockReset().mockResolvedValue({ threads: [] });
  for (const level of ['errorNR', 'info'] as const) vi.spyOn(Log, level).mockReturnValue();
  deleteBoards.mockReset().mockResolvedValue({ status: 200 });
  hasUnsentSteps.mockReset().mockResolvedValue(false);
  installModules({
    FileSystem: { getConstants: () => directories },
    OfflineModule: { hasUnsentSteps },
  });
  vi.mocked(files.downloadBoardFile).mockResolvedValue(true);
  vi.mocked(files.openBoardFileOnDevice).mockResolvedValue({ board: copy });
});
afterEach(() => {
  cleanup();
  vi.clearAllMocks();
});

/** What waits for its time has it at once. */
async function finish(done: Promise<unknown>) {
  // The journey is passed in as a promise, so it has already run up to its first await before the
  // clock is faked. What it does after that sees a clock that starts at 1000.
  vi.useFakeTimers({ now: 1000 });
  await vi.runAllTimersAsync();
  await done;
  vi.useRealTimers();
}

const isHereNow = 'From now on you’ll find this canvas under “This device”';
const staysOnline = 'Couldn’t take the canvas offline. It’s still on the service.';

// The columns are the name, what to change before the journey, the result of now(), whether a
// deletion is asked for, and the texts shown.
test.each<[string, (tablet: Tablet) => unknown, unknown[], boolean, string[]]>([
  ['goes to the device', () => {}, [copy.boardId, 'local', false], true, [isHereNow]],
  [
    'stays when the service lacks its last strokes',
    ({ store }) => {
      // Here the host reports unsent strokes. The delayed sync by itself does not hold the board
      // back, as the row about the photo shows.
      hasUnsentSteps.mockResolvedValue(true);
      store.dispatch(ui.setSyncStatus('delayed'));
    },
    ['b', 'plim', false],
    false,
    [staysOnline],
  ],
  [
    'goes to the device while a photo is on its way to another one',
    ({ store }) => store.dispatch(ui.setSyncStatus('delayed')),
    [copy.boardId, 'local', false],
    true,
    [isHereNow],
  ],
  [
    'stays when the device cannot keep the copy',
    () => vi.mocked(files.openBoardFileOnDevice).mockResolvedValue(undefined),
    ['b', 'plim', false],
    false,
    [staysOnline],
  ],
  [
    'opens nothing when another one was opened meanwhile',
    ({ store }) =>
      vi.mocked(files.downloadBoardFile).mockImplementation(async () => {
        // The other board opens in the middle of the download. The journey still finishes and
        // deletes the original, but it leaves the other board open. The last value stays true
        // since nothing in this test takes the loading flag back.
        store.dispatch(other);
        return true;
      }),
    ['other', 'plim', true],
    true,
    [isHereNow],
  ],
  [
    'leaves the home where it is when its user has gone there meanwhile',
    ({ store }) =>
      vi.mocked(files.downloadBoardFile).mockImplementation(async () => {
        // With the home open, neither the board nor the source changes, though the copy is made
        // and the original deleted.
        store.dispatch(ui.setHomeVisible(true));
        return true;
      }),
    ['b', 'plim', false],
    true,
    [isHereNow],
  ],
  [
    'stays on the service as well when others have drawn on it since it was packed',
    () => getBoardByIds.mockResolvedValueOnce(asEdited(1)).mockResolvedValue(asEdited(2)),
    [copy.boardId, 'local', false],
    false,
    [isHereNow, 'Couldn’t delete the canvas'],
  ],
  [
    'stays on the service as well when others have left a comment since it was packed',
    () =>
      getThreadsByBoard
        .mockResolvedValueOnce({ threads: [] })
        .mockResolvedValue({ threads: [{ message: 'Why?' }] }),
    [copy.boardId, 'local', false],
    false,
    [isHereNow, 'Couldn’t delete the canvas'],
  ],
  [
    'stays on the service as well when others go on drawing in the second in which it is packed',
    () => {
      // The service gives edit times in whole seconds here: strokes at 1000 and at 1400 both read
      // as 1 and could not be told apart. The deletion is only held back if the journey makes sure
      // that strokes made during the packing show up as a later second.
      let drawnAt = 1000;
      getBoardByIds.mockImplementation(async () => asEdited(Math.floor(drawnAt / 1000)));
      vi.mocked(files.downloadBoardFile).mockImplementation(async () => {
        drawnAt = Date.now();
        return true;
      });
    },
    [copy.boardId, 'local', false],
    false,
    [isHereNow, 'Couldn’t delete the canvas'],
  ],
  [
    'is told of when it cannot be deleted from the service',
    () => deleteBoards.mockRejectedValue(new Error('No network')),
    [copy.boardId, 'local', false],
    true,
    [isHereNow, 'Couldn’t delete the canvas'],
  ],
])('a board that is taken offline %s', async (_what, prepare, after, isDeleted, texts) => {
  const tablet = await openBoard(board('b'));
  // Runs after the board is open, so that changes to the store are not overwritten by opening it.
  prepare(tablet);
  await finish(takeOffline(tablet.store, 'local'));
  expect(tablet.now()).toEqual(after);
  // This tells whether a deletion was asked for, not whether it worked: in the last row it is
  // asked for and fails.
  expect(deleteBoards.mock.calls).toEqual(
    isDeleted ? [[{ channelId: 'smart.DELETED_BOARDS', boardIds: ['b'] }]] : [],
  );
  expect(await tablet.takeTexts()).toEqual(texts);
});

test.each([
  ['is packed once the service has its last strokes', 2],
  ['stays when they do not arrive', Number.POSITIVE_INFINITY],
])('a board that is taken offline %s', async (_what, timesAsked) => {
  const tablet = await openBoard(board('b'));
  vi.useFakeTimers();
  // The call being answered is already counted, so with 2 the first two questions hear of unsent
  // strokes and the third does not. With infinity the answer stays yes.
  hasUnsentSteps.mockImplementation(async () => hasUnsentSteps.mock.calls.length <= timesAsked);
  const done = takeOffline(tablet.store, 'local');
  // In both rows 200 ms are too short for the packing to begin, which shows that it waits for the
  // strokes.
  await vi.advanceTimersByTimeAsync(200);
  expect(files.downloadBoardFile).not.toHaveBeenCalled();
  await vi.runAllTimersAsync();
  await done;
  vi.useRealTimers();
  const isTaken = timesAsked === 2;
  expect(tablet.now()).toEqual(isTaken ? [copy.boardId, 'local', false] : ['b', 'plim', false]);
  expect(deleteBoards).toHaveBeenCalledTimes(isTaken ? 1 : 0);
  expect(await tablet.takeTexts()).toEqual(isTaken ? [isHereNow] : [staysOnline]);
});

test('a board goes on its way only once, however often that is chosen', async () => {
  vi.mocked(files.uploadDeviceBoard).mockRejectedValue(new Error('No network'));
  const { store } = await openBoard(board('b'));
  // Both calls are made before anything is awaited, so the second must find the mark that the
  // first sets synchronously.
  const chosen = [takeOffline(store, 'local'), takeOffline(store, 'local')];
  expect(isBoardResting(store.getState())).toBe(true);
  await finish(Promise.all(chosen));
  expect(files.openBoardFileOnDevice).toHaveBeenCalledOnce();
  const put = [putOnline(store, copy), putOnline(store, copy)];
  // The board is locked at once, and open to changes again after the upload has failed.
  expect(isActiveBoardEditable(store.getState())).toBe(false);
  await Promise.all(put);
  expect(files.uploadDeviceBoard).toHaveBeenCalledOnce();
  expect(isActiveBoardEditable(store.getState())).toBe(true);
});

test('a board stays covered while it is on its way, also for who comes back to it', async () => {
  let finishPacking = () => {};
  // The download stays open until the test ends it, which gives time to leave the board and return
  // to it.
  vi.mocked(files.downloadBoardFile).mockReturnValue(
    new Promise((resolve) => {
      finishPacking = () => resolve(true);
    }),
  );
  const { store, now } = await openBoard(board('b'));
  const done = takeOffline(store, 'local');
  store.dispatch(other);
  // The other board can drop the flag. For board 'b' the same action has no lasting effect: the
  // cover listens to the store and sets the flag again at once.
  store.dispatch(actions.ui.setLoading(false));
  expect(now()).toEqual(['other', 'plim', false]);
  store.dispatch(channel.setActiveBoard(board('b')));
  store.dispatch(actions.ui.setLoading(false));
  expect(now()).toEqual(['b', 'plim', true]);
  finishPacking();
  await finish(done);
  expect(now()).toEqual([copy.boardId, 'local', false]);
});

test.each(['packed', 'stored'])(
  'nobody is told of a board that was being %s for a user who has signed out',
  async (step) => {
    // The toasts are drawn for real, since the check is on what the user could read in them.
    const tablet = await openBoard(board('b'));
    tablet.draw(<ToastStack />);
    const { auth } = actions;
    const leave = () => void tablet.store.dispatch(auth.setAuthIdle());
    if (step === 'packed') {
      vi.mocked(files.downloadBoardFile).mockImplementation(async () => {
        leave();
        throw lostSignIn();
      });
    } else {
      // The user leaves while the copy is being stored, and somebody is signed in again before
      // that ends. Looking only at the end whether anyone is signed in would therefore miss it.
      // The two waits run on the faked clock of finish.
      vi.mocked(files.openBoardFileOnDevice).mockImplementation(async () => {
        await new Promise((resolve) => setTimeout(resolve, 1000));
        leave();
        await new Promise((resolve) => setTimeout(resolve, 1000));
        tablet.store.dispatch(
          auth.setAuthDone({ accessToken: '', sessionKey: '', user: mockUser }),
        );
        return undefined;
      });
    }
    await act(() => finish(takeOffline(tablet.store, 'local')));
    await act(() => tablet.takeTexts());
    expect(screen.getByRole('status').textContent).toBe('');
  },
);

// The module is there but lacks hasUnsentSteps. The journey then goes on without the question
// instead of failing.
test('a board can be taken offline on a host that cannot tell of unsent strokes', async () => {
  installModules({ FileSystem: { getConstants: () => directories }, OfflineModule: {} });
  const tablet = await openBoard(board('b'));
  await finish(takeOffline(tablet.store, 'local'));
  expect(tablet.now()).toEqual([copy.boardId, 'local', false]);
});

const isOnlineNow = expect.stringMatching(/^From now on you’ll find this canvas/);

test.each<[string, boolean, unknown[], unknown[]]>([
  ['opens once it is listed', true, ['online', 'plim', false], []],
  [
    'leaves the one on the device open when nothing is listed, and says where it is',
    false,
    [copy.boardId, 'plim', false],
    [isOnlineNow],
  ],
])('a board that is put online %s', async (_what, isListed, after, told) => {
  vi.mocked(files.uploadDeviceBoard).mockResolvedValue({ boardId: 'online' });
  const { store, now, takeTexts } = await openBoard(copy);
  // The list of boards is still on its way, so the uploaded board has to wait for it before it can
  // open.
  store.dispatch(channel.setBoardsPending());
  const done = putOnline(store, copy);
  await vi.waitFor(() => expect(store.getState().ui.landingBoardId).toBe('online'));
  // While the list is awaited, the source has already changed to the service, but the copy stays
  // open under its cover.
  expect(now()).toEqual([copy.boardId, 'plim', true]);
  // Either the list arrives with the new board in it, or loading ends without one. In the second
  // case the landing id is cleared, the cover is lifted from the copy, and a text says where the
  // board is.
  store.dispatch(
    isListed ? channel.setBoards([board('online')], 'online') : channel.setBoardsIdle(),
  );
  await done;
  expect(now()).toEqual(after);
  expect(store.getState().ui.landingBoardId).toBe(isListed ? 'online' : '');
  expect(await takeTexts()).toEqual(told);
});

// The user opens the home during the upload. The source then stays 'local' and the copy stays the
// open board, so the text is the only sign that the board is online.
test('a board is put online without taking the home along whose user has gone there', async () => {
  const { store, now, takeTexts } = await openBoard(copy);
  store.dispatch(actions.source.setSource('local'));
  vi.mocked(files.uploadDeviceBoard).mockImplementation(async () => {
    store.dispatch(ui.setHomeVisible(true));
    return { boardId: 'online' };
  });
  await putOnline(store, copy);
  expect(now()).toEqual([copy.boardId, 'local', false]);
  expect(await takeTexts()).toEqual([isOnlineNow]);
});
