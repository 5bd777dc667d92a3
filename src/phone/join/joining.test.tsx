/*
 * Runs the hooks behind the scanner and the join-code page against the phone's router, with the
 * core's two API requests answered by spies. Scans go through `scanner`, which hands out the
 * hook's function without a camera or a page. Codes go through `join`, which plays the core's part
 * by calling the callback that the hook gave to its action. The outcome is read from the router's
 * scenes, the toasts and the store. The router and the spies are shared by all tests, so they are
 * set anew before each.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';
import { type ActionFailure, ApiError, actions, type BoardInfo, getApi, IdleBoard } from '#core';
import { canTapBelow, installPhone, startPages, withState } from '../testing/phone';

/**
 * Static imports are evaluated before any line here runs, so the modules that need the installed
 * phone are imported dynamically after this.
 */
const { takeToasts } = await installPhone();
const { router } = await import('../router');
await startPages();
const { useJoinByCode } = await import('./use-join-by-code');
const { useScannedCodes } = await import('./use-scanned-codes');

const board: BoardInfo = { ...IdleBoard, boardId: 'b', boardName: 'Ferries' };
const openLink = vi.spyOn(getApi(), 'openBoardSharedLink');
/**
 * No answer is set, so the real action is still made. The spy is there to get hold of the
 * callback.
 */
const startJoin = vi.spyOn(actions.channel, 'sagaJoinBoard');
const letIn = vi.spyOn(getApi(), 'loginBoardByRequestId');

beforeEach(() => {
  router.reset('modal');
  router.replace('HomePage', {});
  router.push('ScanPage');
  // The reset also drops counted calls and unused one-time answers, so each test counts from zero.
  openLink.mockReset().mockResolvedValue({ boardId: 'b', isCreator: false, board });
  letIn.mockReset().mockResolvedValue({ success: true });
});

/**
 * The function keeps the last text it saw, so scans that should share this memory must use one
 * scanner.
 */
const scanner = () => withState().use(useScannedCodes).current;
const code = (action: string, data: string) => JSON.stringify({ action, data });

// The first text isn't JSON, so parsing throws and a toast follows. The other two parse, but hold
// no action that the hook knows, and pass silently.
test.each([
  ['https://elsewhere.example', ['The QR code is not recognized']],
  ['null', []],
  ['{"action":"sing","data":"a song"}', []],
])('the scanner stays open for %s', async (text, toasts) => {
  const scan = scanner();
  await act(async () => scan(text));
  expect([router.currentScene, takeToasts()]).toEqual(['ScanPage', toasts]);
  expect([openLink.mock.calls.length, letIn.mock.calls.length]).toEqual([0, 0]);
});

test('a shared board is offered once for each code that is seen', async () => {
  const scan = scanner();
  openLink.mockRejectedValueOnce(new Error('time-out'));
  const text = code('share', 'https://plim.example/b/link-1');
  // The second scan is dropped although the request of the first fails, as the text is noted
  // before anything is asked.
  await act(async () => [scan(text), scan(text)]);
  expect(openLink.mock.calls).toEqual([[{ codeOrLinkId: 'link-1', teamId: undefined }]]);
  expect(takeToasts()).toEqual(['Couldn’t open the board']);

  // Another text gets through. The scanner is popped before the offer, which therefore lies right
  // above the home.
  await act(async () => scan(code('share', 'https://plim.example/b/link-2')));
  expect(router.getState().open.map(({ scene }) => scene.key)).toEqual([
    'HomePage',
    'OpenBoardAlert',
  ]);

  router.reset('modal');
  await act(async () => scan(code('share', 'https://plim.example/b/link-3')));
  expect(router.currentScene).toBe('OtherLoginPage');
});

/**
 * Draws the hook in a component of its own, so that the test can unmount it while a request is
 * under way.
 */
function Scanner({ seen }: { seen: string }) {
  const scan = useScannedCodes();
  return <Text onPress={() => scan(seen)}>Scan</Text>;
}

test('a board that is found once the scanner has been left is not offered', async () => {
  const { unmount } = withState().draw(
    <Scanner seen={code('share', 'https://plim.example/b/4')} />,
  );
  let find = () => {};
  openLink.mockReturnValue(
    new Promise((resolve) => {
      // The promise runs its executor at once, so `find` is the real resolver before the scan
      // starts.
      find = () => resolve({ boardId: 'b', isCreator: false, board });
    }),
  );
  fireEvent.click(screen.getByText('Scan'));
  router.pop('ScanPage');
  unmount();
  await act(async () => find());
  expect([router.currentScene, takeToasts()]).toEqual(['HomePage', []]);
});

test('letting a device in closes the scanner, and no page that is open by then', async () => {
  const scan = scanner();
  await act(async () => scan(code('login', 'request')));
  expect(letIn.mock.calls).toEqual([[{ requestId: 'request' }]]);
  // The scanner closes after 1000 ms of real time, which the usual limit of `waitFor` would just
  // about miss.
  await waitFor(() => expect(router.currentScene).toBe('HomePage'), { timeout: 2000 });

  router.push('ScanPage');
  // The data must differ from the scan before, else the hook would drop it as already seen.
  await act(async () => scan(code('login', 'other')));
  router.replace('AboutPlimPage');
  // Outlasts the pause of 1000 ms. The hook is still mounted, so its timer does fire and must find
  // no scanner to pop.
  await new Promise((resolve) => setTimeout(resolve, 1100));
  expect(router.currentScene).toBe('AboutPlimPage');
});

test('a tap as the scanner closes by itself does nothing on the home', async () => {
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] });
  const scan = scanner();
  await act(async () => scan(code('login', 'third')));
  // Exactly the scanner's pause, so the tap is tried at the moment of closing.
  vi.advanceTimersByTime(1000);
  expect([router.currentScene, await canTapBelow()]).toEqual(['HomePage', false]);
  vi.useRealTimers();
});

/** Joins with a code whose board the core finds, or not. */
function join(answer: BoardInfo | ActionFailure) {
  const { store, use } = withState();
  const outcomes = { onInvalid: vi.fn(), onRefused: vi.fn() };
  const joinByCode = use(() => useJoinByCode(outcomes)).current;
  joinByCode('1234567890');
  // The spy is not reset between tests, so only its last call belongs to this join.
  const [, callback] = startJoin.mock.lastCall ?? [];
  if ('boardId' in answer) {
    // The board becomes active before the callback runs, as the hook leaves a board only if it is
    // the active one.
    store.dispatch(actions.channel.setActiveBoard(answer));
    callback?.({ errMsg: 'success', data: answer });
  } else {
    callback?.(answer);
  }
  const told = [outcomes.onInvalid, outcomes.onRefused].map(({ mock }) => mock.calls.length);
  return {
    told,
    // Read on access, so a test can let timers run first, whereas `told` is counted right away.
    get activeId() {
      return store.getState().channel.activeBoard.boardId;
    },
  };
}

test('a board that the user may not open is left again', () => {
  expect(join(board)).toEqual({ told: [0, 1], activeId: '' });
  expect(takeToasts()).toEqual(['You can’t open this board']);
});

test('a board that was joined opens for who waits for it, and not for who has gone back', () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  // With this permission the board is not refused, unlike the plain `board` of the test above.
  const shared = { ...board, sharedPermission: 'read' } as const;
  router.replace('JoinBoardPage');
  join(shared);
  vi.runAllTimers();
  expect(router.currentScene).toBe('CanvasPage');

  router.replace('JoinBoardPage');
  const joined = join(shared);
  // Going back falls within the pause of 500 ms. When the timer fires, the page is no longer open,
  // so the board is left and no canvas shows.
  router.pop('JoinBoardPage');
  vi.runAllTimers();
  expect([router.currentScene, joined.activeId]).toEqual(['HomePage', '']);
  vi.useRealTimers();
});

test('a failure is told, but for that of somebody who is signed out by it', () => {
  expect(join({ errMsg: 'failed', errData: 'not_exist' }).told).toEqual([1, 0]);
  expect(takeToasts()).toEqual(['Couldn’t join the board']);
  const signedOut = new ApiError('', { status: 403, code: 1003 });
  expect(join({ errMsg: 'failed', data: signedOut }).told).toEqual([0, 0]);
  expect(takeToasts()).toEqual([]);
});
