/*
 * Drives `ScreenSignIn` with the service's calls replaced by spies and the device's storage by
 * maps in memory. `openScreen` makes a new store and screen at each call, while `stored` lasts
 * until `beforeEach` clears it, so a second screen within a test stands for the next start of the
 * application. A test fills the storage, often with `remember`, changes the answers it needs, lets
 * the screen act, and reads the outcome from `user`, `stages`, `toasts`, `initialData` or the
 * storage.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { startStore } from '#common/start/start-store';
import {
  ApiError,
  AsyncStates,
  type AuthResult,
  actions,
  EventBus,
  getApi,
  getServerConfig,
  IdleBoard,
  isUnanswered,
  mockTeam,
  mockUser,
  serviceSigns,
} from '#core';
import type { InitialData } from '../../accessors';
import { StorageManager } from '../../data/settings';
import { loadTexts } from '../../i18n/testing';
import { installTablet, stored } from '../../testing/tablet';
import { ScreenSignIn } from './screen-sign-in';

installTablet();
await loadTexts();

/**
 * Token and user ID are the same text, so the usual `authUser` answers the token 'ana' with the
 * user 'ana', and `user()` tells whose token got through.
 */
const resultOf = (userId: string): AuthResult => ({
  accessToken: userId,
  sessionKey: '',
  user: { ...mockUser, userId },
});
const noNetwork = async () => Promise.reject(new TypeError('Network request failed'));
const api = getApi();
const authUser = vi.spyOn(api, 'authUser');
const listTeams = vi.spyOn(api, 'listTeams');
const createTeam = vi.spyOn(api, 'createTeam');
const openBoardByBoardId = vi.spyOn(api, 'openBoardByBoardId');

const openBoardByCode = vi.spyOn(api, 'openBoardByCodeWithoutRelation');
const onJoinFailed = vi.fn();

/**
 * The listener is added once and holds on to this very array, so `openScreen` must empty it in
 * place. After a second screen only the toasts since then are left.
 */
const toasts: (string | undefined)[] = [];
EventBus.default.addListener('ui:show_toast', ({ text }) => toasts.push(text));

const authIpadUser = vi.fn(async () => ({ authResult: resultOf('device'), deviceToken: 'd' }));

function openScreen(url: string | null = null) {
  const store = startStore('ipad');
  // The screen writes into this object: `start` takes the link out of `url`, and a finished
  // sign-in fills `openBoardInfo` with the board or with what kept it from opening.
  const initialData: InitialData = { url, openBoardInfo: null };
  const stages: string[] = [];
  toasts.length = 0;
  const signIn = new ScreenSignIn(store.dispatch, {
    initialData,
    authIpadUser,
    onStage: (stage) => stages.push(stage),
    onJoinFailed,
  });
  const user = () => {
    const { asyncState, result } = store.getState().auth;
    return asyncState === AsyncStates.DONE ? result?.user.userId : undefined;
  };
  return { store, signIn, initialData, user, stages };
}

const failed = 'Couldn’t sign you in. Please try again.';

beforeEach(() => {
  for (const level of ['debug', 'info', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
  stored.open.clear();
  stored.secure.clear();
  stored.isFull = false;
  onJoinFailed.mockClear();
  // Resetting also drops one-time answers that went unused, so the usual answer has to be set
  // after it.
  authUser.mockReset().mockImplementation(async ({ accessToken }) => resultOf(accessToken));
  listTeams.mockReset().mockResolvedValue({ teams: [{ ...mockTeam, teamId: 'plim.1' }] });
  createTeam.mockReset().mockResolvedValue({ status: 200 });
  openBoardByBoardId.mockReset().mockResolvedValue({ state: 'not_exist' });
});

/**
 * A start without answers needs both entries: the token sets the sign-in going, and the result
 * stands in for what `authUser` would have said. This writes to the map directly, so `isFull`
 * doesn't hinder it.
 */
const remember = (userId: string) =>
  stored.secure.set('access_token', userId).set('as_auth_result', JSON.stringify(resultOf(userId)));

test('without a network, what is stored stands for the answers, for its own user alone', async () => {
  const shown = ({ store, user }: ReturnType<typeof openScreen>) => [
    user(),
    ...store.getState().team.teams.map(({ teamId }) => teamId),
  ];
  // Signing in with answers stores 'plim.ana' under ana's ID. Ben's teams are looked up by his own
  // ID, so he gets none of hers.
  listTeams.mockResolvedValue({ teams: [{ ...mockTeam, teamId: 'plim.ana' }] });
  await openScreen().signIn.signInWithAccessToken('ana');

  listTeams.mockImplementation(noNetwork);
  const ben = openScreen();
  await ben.signIn.signInWithAccessToken('ben');
  expect(shown(ben)).toEqual(['ben']);

  // Ben's sign-in has put his token in place of hers.
  remember('ana');
  // Each further request would keep the user waiting as long again.
  const error = new Error('Network request timeout after 30000 ms');
  authUser.mockRejectedValue(error);
  // Forgets the calls of the two sign-ins before, so that the expectations below count those of
  // the third alone.
  listTeams.mockClear();
  const ana = openScreen(`${getServerConfig().domain}smart.RECENT/board`);
  await ana.signIn.start();
  expect(shown(ana)).toEqual(['ana', 'plim.ana']);
  expect(ana.initialData.openBoardInfo).toEqual({ error, boardId: 'board' });
  expect(listTeams).not.toHaveBeenCalled();
  expect(openBoardByBoardId).not.toHaveBeenCalled();

  // With stored teams in use, `finishSignIn` still has a request for the list waiting on
  // `anotherTry`. The new answer must be in place before the return is noted.
  listTeams.mockResolvedValue({ teams: [{ ...mockTeam, teamId: 'plim.later' }] });
  serviceSigns.noteReturn();
  await vi.waitFor(() => expect(shown(ana)).toEqual(['ana', 'plim.later']));
});

test.each(['{}', '{"user":{}}', '{"user":{"userId":7}}'])(
  'without a network, %s is no stored sign-in, and its account is signed in later',
  async (result) => {
    remember('ana').set('as_auth_result', result);
    // Only the first check fails. As the stored result is unusable, `checkAccessToken` passes on
    // the network error, and the token is kept for later.
    authUser.mockImplementationOnce(noNetwork);
    const { signIn, user, stages } = openScreen();
    await signIn.start();
    expect([user(), stages.at(-1), ...toasts]).toEqual([undefined, 'unanswered', failed]);
    // Both ways lead to the kept token: `tryAgain` takes it up directly, and `tryDevice` prefers
    // it to the device when a link brings a board.
    if (result === '{}') await signIn.tryAgain(() => true);
    else await signIn.signInWithDevice({ autoLogin: false, boardId: 'b' });
    expect(user()).toBe('ana');
  },
);

test('a new token that cannot be checked signs nobody in', async () => {
  remember('ana');
  authUser.mockImplementation(noNetwork);
  const { signIn, user } = openScreen();
  // A token handed in counts as new, so ana's stored result may not stand in for it. Storage is
  // written only once a sign-in is being finished, which is why her token stays.
  await signIn.signInWithAccessToken('ben');
  expect(user()).toBeUndefined();
  expect(toasts).toEqual([failed]);
  expect(stored.secure.get('access_token')).toBe('ana');
});

test('who cannot be remembered is signed in and told so, and nobody else is remembered', async () => {
  remember('ana');
  stored.isFull = true;
  const { signIn, user } = openScreen();
  await signIn.signInWithAccessToken('ben');
  expect(user()).toBe('ben');
  expect(toasts).toEqual([expect.stringContaining('couldn’t remember you')]);
  // A full storage still lets entries be removed. If ana's stayed, the next start would sign her
  // in instead of ben.
  await vi.waitFor(() => expect(stored.secure.size).toBe(0));
});

test('an empty token fails without a request, which would sign the last user in', async () => {
  const { signIn, user } = openScreen();
  await signIn.signInWithAccessToken('');
  expect(user()).toBeUndefined();
  expect(toasts).toEqual([failed]);
  expect(authUser).not.toHaveBeenCalled();
});

test('a stored token that the service refuses is forgotten without a word, and where its user was', async () => {
  remember('ana');
  authUser.mockRejectedValue(new ApiError('refused', { status: 403 }));
  const { store, signIn, user } = openScreen();
  store.dispatch(actions.ui.setLandingInfo({ boardId: 'of ana' }));
  await signIn.start();
  // The screen doesn't wait for the storage to be cleared, so `start` may end before that.
  await vi.waitFor(() => expect(stored.secure.size).toBe(0));
  expect(store.getState().ui.landingBoardId).toBe('');
  expect([user(), ...toasts]).toEqual([undefined]);
});

test('of sign-ins at the same time one gets through, with one new team', async () => {
  // Only the first list is empty, which calls for a new team; later ones have 'plim.1' again.
  listTeams.mockResolvedValueOnce({ teams: [] });
  stored.secure.set('begun_sign_in_time', '1');
  const { signIn, user } = openScreen();
  // Turns follow the order of the calls: ana's succeeds and sets `isDone`, so the other two end
  // without a request. Board 'b' is still looked for on her behalf, and its failure brings no
  // toast.
  await Promise.all([
    signIn.signInWithAccessToken('ana'),
    signIn.signInWithAccessToken('ben'),
    signIn.signInWithDevice({ autoLogin: false, boardId: 'b' }),
  ]);
  expect([user(), ...toasts]).toEqual(['ana']);
  expect(stored.secure.get('access_token')).toBe('ana');
  // No other link has one to come.
  expect(stored.secure.get('begun_sign_in_time')).toBe('');
  expect(createTeam).toHaveBeenCalledTimes(1);
  expect(authUser).toHaveBeenCalledTimes(1);
});

test('a link that comes while the stored account is signed in opens for that account', async () => {
  remember('ana');
  const board = { ...IdleBoard, boardId: 'b' };
  openBoardByBoardId.mockResolvedValue({ boardWrapper: { boardId: 'b', isCreator: false, board } });
  const { signIn, user, initialData } = openScreen();
  // Not awaited, so that the link is noted as `waitingBoardId` while the account's turn is under
  // way. `finishSignIn` opens it, and the device's own turn is then skipped.
  signIn.start();
  await signIn.signInWithDevice({ autoLogin: false, boardId: 'b' });
  expect(user()).toBe('ana');
  expect(initialData.openBoardInfo).toEqual({ board });
});

test('an account signs in even where the board of the link does not open; a device does not', async () => {
  const link = `${getServerConfig().domain}smart.RECENT/board`;
  const device = openScreen(link);
  // Nothing is stored, so the device would sign in for the board alone and fails with it.
  await device.signIn.start();
  expect(device.user()).toBeUndefined();
  expect(toasts).toEqual(['Couldn’t open the canvas from this link']);

  remember('ana');
  const account = openScreen(link);
  await account.signIn.start();
  expect(account.user()).toBe('ana');
  expect(account.initialData).toEqual({
    url: null,
    openBoardInfo: { error: 'board', boardId: 'board' },
  });
});

test('a link that opens for no device opens for the account that signs in next', async () => {
  const { signIn, user, initialData } = openScreen(`${getServerConfig().domain}smart.RECENT/b`);
  await signIn.start();
  expect(toasts).toEqual(['Couldn’t open the canvas from this link']);
  const board = { ...IdleBoard, boardId: 'b' };
  openBoardByBoardId.mockResolvedValue({ boardWrapper: { boardId: 'b', isCreator: false, board } });
  // The failed turn of the device has left 'b' in `waitingBoardId`, where this sign-in finds it.
  await signIn.signInWithAccessToken('ana');
  expect([user(), initialData.openBoardInfo]).toEqual(['ana', { board }]);
});

test.each(['opened', 'refused'])(
  'whoever has gone back from a code hears no more of it when it is %s, and signs in otherwise',
  async (end) => {
    // Replaced at once, as a promise runs its executor while it is being made.
    let finish = () => {};
    openBoardByCode.mockReturnValue(
      new Promise((resolve, reject) => {
        finish = () =>
          end === 'opened' ? resolve({ board: IdleBoard }) : reject(new Error('no_permission'));
      }),
    );
    const { signIn, user, initialData } = openScreen();
    let isWanted = true;
    // Read anew at each call, so the change below reaches an attempt that is already waiting for
    // its board.
    const attempt = { autoLogin: false, boardCode: '1234567890', isWanted: () => isWanted };
    const joining = signIn.signInWithDevice(attempt);
    await vi.waitFor(() => expect(openBoardByCode).toHaveBeenCalled());
    isWanted = false;
    const next = signIn.signInWithAccessToken('ana');
    finish();
    await joining;
    // An opened board is dropped before `finishSignIn`, a refusal before `failSignIn`; ana's turn
    // has only begun.
    expect(user()).toBeUndefined();
    await next;
    expect([user(), initialData.openBoardInfo]).toEqual(['ana', null]);
    expect(onJoinFailed).not.toHaveBeenCalled();
  },
);

test('a stored sign-in goes on with the stored teams when nothing more is answered', async () => {
  // Promises go on as usual; just the clock and the timers of `inTime` are held.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
  const never = new Promise<never>(() => {});
  openBoardByBoardId.mockReturnValue(never);
  listTeams.mockReturnValue(never);
  remember('eve');
  const startBy = async () => {
    const screen = openScreen(`${getServerConfig().domain}smart.RECENT/b`);
    void screen.signIn.start();
    // Patience is 15,000 ms: nothing has happened at 14,000, and at 16,000 it is over. Board and
    // teams share one deadline; with 15,000 ms for each, the second check would come too early.
    await vi.advanceTimersByTimeAsync(14_000);
    expect(screen.user()).toBeUndefined();
    await vi.advanceTimersByTimeAsync(2000);
    return screen;
  };
  // Without stored teams there is no deadline, so the sign-in keeps waiting.
  expect((await startBy()).user()).toBeUndefined();
  StorageManager.saveTeams('eve', [{ ...mockTeam, teamId: 'plim.eve' }]);
  const { store, user, initialData } = await startBy();
  expect(user()).toBe('eve');
  expect(store.getState().team.teams).toMatchObject([{ teamId: 'plim.eve' }]);
  const { openBoardInfo } = initialData;
  expect(openBoardInfo).toMatchObject({ boardId: 'b' });
  expect(isUnanswered((openBoardInfo as { error: unknown }).error)).toBe(true);
  vi.useRealTimers();
});

test('a device that is known signs in later, whatever becomes of a link until then', async () => {
  stored.secure.set('device_token', 'd');
  stored.open.set('device_token_auto_login', 'true');
  authIpadUser.mockImplementationOnce(noNetwork);
  const { signIn, user, stages } = openScreen();
  await signIn.start();
  expect([user(), stages.at(-1)]).toEqual([undefined, 'unanswered']);
  // The attempt takes over `autoLogin` from the unanswered start, so a board that doesn't open no
  // longer fails the sign-in.
  await signIn.signInWithDevice({ autoLogin: false, boardId: 'refused' });
  expect(user()).toBe('device');
});
