/*
 * Checks that work begun for one user ends when the sign-in does and leaves nothing for the next.
 * Each test starts a workflow or fills the store as one user, dispatches `setAuthIdle`, and then
 * looks at the state, the caller's outcome or the number of requests. Time is faked, so delays and
 * repeated requests happen only when a test advances the clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getApi } from '../api/current-api';
import type { ApiDispatcher } from '../api/dispatch/api-dispatcher';
import { isLostSignIn } from '../base/errors';
import { mockChannel } from '../model/channels/channel-info';
import { mockTeam } from '../model/people/team-info';
import { mockUser } from '../model/people/user-profile';
import { type AppAction, actions } from '../store/actions';
import { asyncStateManager } from '../store/optimistic-updates';
import { makeBoard } from '../store/testing';
import { outcomeOf, type Start, startStore } from './testing';

const { auth, channel, team } = actions;
/**
 * The users differ only in their identifier, so a state that differs after the change of user
 * can't be put down to their profiles.
 */
const signIn = (userId: string) =>
  auth.setAuthDone({ accessToken: '', sessionKey: '', user: { ...mockUser, userId } });
const board = makeBoard('b');
const folder = { ...mockChannel, channelId: 'f', type: 'folder' as const };
const ofMaya = { ...mockTeam, teamId: 'plim.maya' };

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'info').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** What somebody starts, and what the service answers when they have gone. */
const cases: [keyof ApiDispatcher, start: Start, reply: unknown][] = [
  ['listTeams', (callback) => team.sagaListTeams(callback), { teams: [ofMaya] }],
  ['updateProfile', (callback) => auth.sagaRenameUser('Maya', callback), {}],
  ['starBoards', (callback) => channel.sagaToggleStarOfBoard(board, callback), {}],
  ['createBoard', (callback) => channel.sagaNewBoard(folder, '', {}, callback), board],
  ['listBoards', () => channel.sagaLoadStarredBoards(), { boards: [board] }],
];

test.each(cases)('a late reply of %s stays out of what the next user sees', async (...given) => {
  const [name, start, reply] = given;
  const store = startStore(signIn('maya'), channel.setBoards([board]));
  // The manager is shared by the whole module, so it has to be tied to the store of this test.
  asyncStateManager.init(store);
  let answer = () => {};
  // The promise is made here, not when the request goes out, so `answer` is already the real one
  // by the time the workflow waits. The cast only serves the types, as the name varies by case.
  const request = vi.spyOn(getApi(), name as 'listTeams').mockReturnValue(
    new Promise((resolve) => {
      answer = () => resolve(reply as never);
    }),
  );
  store.dispatch(start(() => {}));
  await vi.advanceTimersByTimeAsync(1000);
  // Without a request under way there would be no late reply, and the comparison at the end would
  // prove nothing.
  expect(request).toHaveBeenCalledOnce();

  store.dispatch(auth.setAuthIdle());
  store.dispatch(signIn('sam'));
  // The next user gets a board with the same identifier, so a late star or list would find
  // something to change.
  store.dispatch(channel.setBoards([board]));
  const before = store.getState();
  answer();
  // Ten seconds leave room for anything that would still follow the reply.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(store.getState()).toEqual(before);
});

// The two rows sign out at different stages: at 0 ms the rename has been sent and hangs, while at
// 100 ms the opening of a board has not yet asked the service.
test.each<[string, milliseconds: number, Start]>([
  ['waits for its reply', 0, (callback) => auth.sagaRenameUser('Maya', callback)],
  ['is held back', 100, (callback) => channel.sagaOpenBoardByBoardId('b', '', callback)],
])('the caller of what %s hears that the sign-in is lost', async (_what, milliseconds, start) => {
  // This promise never settles, so only the sign-out can end the rename.
  const request = vi.spyOn(getApi(), 'updateProfile').mockReturnValue(new Promise(() => {}));
  const open = vi.spyOn(getApi(), 'getBoardByIds').mockResolvedValue({ boards: [board] });
  const store = startStore(signIn('maya'));
  const outcome = outcomeOf(store, start);
  await vi.advanceTimersByTimeAsync(milliseconds);
  store.dispatch(auth.setAuthIdle());
  const { errMsg, data } = await outcome;
  expect([errMsg, isLostSignIn(data)]).toEqual(['failed', true]);
  // By now the request that was held back would have gone out, had its workflow gone on.
  await vi.advanceTimersByTimeAsync(1000);
  expect(open).not.toHaveBeenCalled();

  // Whoever comes next is served as before.
  request.mockResolvedValue({ status: 200 } as never);
  // The workflows were canceled with the sign-in, so this also shows that they are watched for
  // again.
  store.dispatch(signIn('sam'));
  const next = outcomeOf(store, start);
  await vi.advanceTimersByTimeAsync(1000);
  expect(await next).toMatchObject({ errMsg: 'success' });
});

test('an unanswered list is not asked for again once its user has gone', async () => {
  const list = vi.spyOn(getApi(), 'listBoards').mockRejectedValue(new Error('no network'));
  const store = startStore(signIn('maya'));
  const again: AppAction = channel.sagaLoadStarredBoards(true);
  store.dispatch(again);
  await vi.advanceTimersByTimeAsync(2000);
  // The first request and one repetition fall within two seconds. The count must then stand still
  // for a minute.
  expect(list).toHaveBeenCalledTimes(2);
  store.dispatch(auth.setAuthIdle());
  await vi.advanceTimersByTimeAsync(60_000);
  expect(list).toHaveBeenCalledTimes(2);
});

test('nobody sees which drives the user before has connected, although the service is away', async () => {
  const drive = { name: 'google', email: 'maya@harbour.example', isDefault: true };
  // The list can't be fetched, so the empty result has to come from the sign-out and not from a
  // reply.
  vi.spyOn(getApi(), 'listConnectedApps').mockRejectedValue(new Error('no network'));
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const store = startStore(signIn('maya'), auth.setConnectedApps([drive]), auth.setAuthIdle());
  store.dispatch(signIn('sam'));
  store.dispatch(actions.source.sagaUpdateConnectedSource());
  await vi.advanceTimersByTimeAsync(10_000);
  expect(store.getState().auth.connectedApps).toEqual([]);
});
