/*
 * Runs FollowingWork against a store and the shared event bus, and checks whom the user ends up
 * following and which toasts were shown. onBoard prepares the state, installs the fake clock,
 * draws the hooks and hands back helpers bound to that store. A test feeds in what others tell
 * through notice or a bus event, and changes of the state through dispatch. It plays the user by
 * running a toast's callbacks in answer, then reads the outcome from state, followers or toasts.
 * Timers of the hooks fire when wait moves the clock, which call does too.
 */
import { act, cleanup } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import {
  type AppAction,
  actions,
  EventBus,
  EventNames,
  IdleBoard,
  type Performing,
  pauseFollow,
} from '#core';
import { Guest, SetSpotlightAction } from '#protocol';
import { showFrame } from '../../../boards/pages/frame-actions';
import { atWork } from '../../../testing/at-work';
import { FollowingWork } from '.';

const { channel, quill, team, ui } = actions;
const { START, STOP } = SetSpotlightAction.Action;
const { DEFAULT, PRESENTATION } = SetSpotlightAction.Type;

afterEach(() => {
  // Unmounting comes before the real timers return, so that effects which clear a timer on their
  // way out still meet the fake clock that made it.
  cleanup();
  vi.useRealTimers();
});

/**
 * One string serves as guest id, user id and name. The board matters: useReturning ignores guests
 * without a board and does not follow those on another one.
 */
const guest = (guestId: string) =>
  new Guest().setGuestId(guestId).setUserId(guestId).setDisplayName(guestId).setBoardId('b');
const board = (boardId: string) => channel.setActiveBoard({ ...IdleBoard, boardId });

/** On a board with Ann and Bob. */
async function onBoard(...more: AppAction[]) {
  const everybody = ['me', 'ann', 'bob'].map(guest);
  // The actions of a test come last and so can replace these defaults, as the circle test does
  // with the guests. All are in the state before the first drawing.
  const { store, toasts, draw } = await atWork(
    board('b'),
    ui.setHomeVisible(false),
    team.setGuests(everybody, 'me'),
    quill.setCanvasFollowLockScreen(false),
    ...more,
  );
  // The clock is faked after the awaited set-up but before drawing, so that timers started by the
  // drawn hooks obey wait.
  vi.useFakeTimers();
  draw(<FollowingWork />);
  const wait = (time: number) => act(async () => void vi.advanceTimersByTime(time));
  // Each notice names board 'b' and asks for the lock, whichever board the user is on by then.
  // Without a type it concerns an ordinary call.
  const notice = (guestId: string, spotlightAction: number, spotlightType: number = DEFAULT) => {
    const place = { spotlightBoardId: 'b', lockFollower: true };
    const spotlight = { guestId, spotlightAction, spotlightType, ...place };
    return act(async () => void EventBus.default.emit(EventNames.SET_SPOTLIGHT_ACTION, spotlight));
  };
  return {
    store,
    toasts,
    notice,
    wait,
    dispatch: (...made: AppAction[]) =>
      act(async () => {
        for (const action of made) store.dispatch(action);
      }),
    /** Calls the user, who sees the invitation. */
    async call(guestId: string) {
      await notice(guestId, START);
      await wait(100);
      // This is the latest toast, not necessarily a new one: if the call showed none, it is an
      // earlier toast or undefined. Tests that expect no further invitation therefore count the
      // toasts.
      return toasts.at(-1);
    },
    /** Something of a toast that the user taps, or that its time does. */
    answer: (callback?: () => void) => act(async () => callback?.()),
    followers: () => store.getState().team.followeeGuestIds,
    state: () => {
      const { team, quill, ui } = store.getState();
      // Flags that are off become false or undefined and are filtered out below. Following nobody
      // without a lock while presenting gives 'nobody, presentation'.
      const follows = [team.followGuestId || 'nobody', quill.canvasFollowLockScreen && 'locked'];
      return [...follows, ui.presentationOn && 'presentation'].filter(Boolean).join(', ');
    },
  };
}

test('a call is accepted when its time is up, and only its caller ends it', async () => {
  const { call, answer, state, notice, toasts } = await onBoard();
  const invitation = await call('ann');
  expect(invitation).toMatchObject({ countDown: 5000, withCountDownCircle: true });
  await answer(invitation?.countDownCallback);
  expect(state()).toBe('ann, locked');

  // Ann's ordinary call survives a stop from Bob and her own stop of a presentation, because
  // neither the wrong guest nor the wrong type may release the user.
  await notice('bob', STOP);
  await notice('ann', STOP, PRESENTATION);
  expect(state()).toBe('ann, locked');
  await notice('ann', STOP);
  expect(state()).toBe('nobody');
  expect(toasts).toHaveLength(1);
});

// There is nothing to ask here, so call finds no toast and the lock is set without any answer.
test('whoever follows the caller already is locked at once', async () => {
  const { call, state } = await onBoard(team.setFollowedGuestId('ann'));
  expect(await call('ann')).toBeUndefined();
  expect(state()).toBe('ann, locked');
});

test.each<[string, AppAction[]]>([
  ['the user follows them no more', [team.setFollowedGuestId('')]],
  ['the user follows somebody else', [team.setFollowedGuestId('bob')]],
  ['they are gone', [team.deleteGuest('ann')]],
])('the lock of a caller is undone when %s', async (_, happening) => {
  const { call, answer, dispatch, state } = await onBoard();
  await answer((await call('ann'))?.positiveCallback);
  expect(state()).toBe('ann, locked');
  await dispatch(...happening);
  // Just the lock is checked, since the rows differ in who is followed afterwards: nobody or Bob.
  expect(state()).not.toContain('locked');
});

const ASKS = 'asks everyone to follow';
const ASKS_NO_MORE = 'No longer asks to be followed';

// Each row makes the call pointless while its invitation is still open. The invitation must then
// be replaced under its own key by a toast without a countdown callback.
test.each<[string, (on: Awaited<ReturnType<typeof onBoard>>) => Promise<void>, string]>([
  ['its caller has ended', ({ notice }) => notice('ann', STOP), ASKS_NO_MORE],
  ['was made on another board', ({ dispatch }) => dispatch(board('next')), ASKS],
  ['is seen from the home', ({ dispatch }) => dispatch(ui.setHomeVisible(true)), ASKS],
  [
    'its caller did not stay for',
    ({ dispatch }) => dispatch(team.deleteGuest('ann')),
    ASKS_NO_MORE,
  ],
])('nobody comes to follow a call that %s', async (_, happen, text) => {
  const on = await onBoard();
  const invitation = await on.call('ann');
  await happen(on);
  // Hidden, the invitation would be accepted.
  expect(on.toasts.at(-1)).toMatchObject({ key: invitation?.key, mode: 'replace', text });
  expect(on.toasts.at(-1)?.countDownCallback).toBeUndefined();
  // The callback of the replaced invitation is run all the same, as if its time ran out late, and
  // must not make the user follow.
  await on.answer(invitation?.countDownCallback);
  expect(on.state()).toBe('nobody');
});

const watching = [
  team.setPresentationIds(['ann']),
  team.setFollowedGuestId('ann'),
  ui.setPresentationOn(true),
];

// The third column is the type of the stop that Ann sends after the state has changed. Without it
// no stop is sent, so her leaving alone has to end the watching.
test.each<[string, AppAction, number?]>([
  ['ends it', team.deletePresenterGuestId('ann'), PRESENTATION],
  ['ends it like any other call', team.deletePresenterGuestId('ann'), DEFAULT],
  ['is gone', team.deleteGuest('ann')],
])('a presentation is over for its audience when the presenter %s', async (_, change, ended) => {
  const { notice, dispatch, state } = await onBoard(...watching);
  await notice('bob', STOP, PRESENTATION);
  expect(state()).toBe('ann, presentation');
  await dispatch(change);
  // Comparing with undefined rather than testing for truth would still send a type whose number is
  // 0.
  if (ended !== undefined) await notice('ann', STOP, ended);
  expect(state()).toBe('nobody');
});

/** Ann is there again after her connection broke, which the service tells like any other leaving. */
async function comeBack(
  { notice, dispatch, wait }: Awaited<ReturnType<typeof onBoard>>,
  meanwhile?: () => Promise<void>,
) {
  // The skipped first entry is Ann, which leaves the user and Bob. She returns below under the
  // guest id 'ann again' but with her former user id, so an id remembered from before no longer
  // finds her.
  const [, ...others] = ['ann', 'me', 'bob'].map(guest);
  await notice('ann', STOP);
  await notice('ann', STOP, PRESENTATION);
  await dispatch(team.deletePresenterGuestId('ann'), team.deleteGuest('ann'));
  await wait(3000);
  // This runs while Ann is away, after 3 seconds and before the new list of guests brings her
  // back.
  await meanwhile?.();
  await dispatch(team.setGuests([...others, guest('ann').setGuestId('ann again')], 'me'));
}

test('whoever followed somebody goes on once they are back', async () => {
  const on = await onBoard(team.setFollowedGuestId('ann'));
  await comeBack(on);
  expect(on.state()).toBe('ann again');
});

// Being present again is not enough after a call, as it may have ended meanwhile. The user waits
// at 'nobody' until the call is told again, and then follows with the lock but without a second
// toast.
test('whoever followed a call goes on if it does once its caller is back, and is not asked', async () => {
  const on = await onBoard();
  await on.answer((await on.call('ann'))?.positiveCallback);
  await comeBack(on);
  expect(on.state()).toBe('nobody');
  await on.call('ann again');
  expect(on.state()).toBe('ann again, locked');
  expect(on.toasts).toHaveLength(1);
});

// Ann's stop ends the call, and choosing her afterwards is an ordinary following. Her return alone
// therefore resumes it, without a lock.
test('whoever chose a caller again just after the call goes on once they are back', async () => {
  const on = await onBoard();
  await on.answer((await on.call('ann'))?.positiveCallback);
  await on.notice('ann', STOP);
  await on.dispatch(team.setFollowedGuestId('ann'));
  await comeBack(on);
  expect(on.state()).toBe('ann again');
});

// The pause adds to the 3 seconds inside comeBack: the presentation is back after 4 seconds in the
// first row, and after 13 in the second, where it counts as a new one.
test.each([
  ['goes on', 1000, 'ann again, presentation'],
  ['is another one', 10_000, 'nobody'],
])('whoever watched a presentation watches what %s', async (_, pause, state) => {
  const on = await onBoard(...watching);
  await comeBack(on);
  expect(on.state()).toBe('nobody');
  await on.wait(pause);
  await on.dispatch(team.setPresentationIds(['ann again']));
  expect(on.state()).toBe(state);
});

test.each<[string, AppAction, string]>([
  ['has paused', team.pauseFollow(true), 'nobody'],
  ['follows somebody else by then', team.setFollowedGuestId('bob'), 'bob'],
])('whoever %s is not led away when somebody is back', async (_, happening, state) => {
  const on = await onBoard();
  await on.answer((await on.call('ann'))?.positiveCallback);
  await on.dispatch(happening);
  await comeBack(on);
  await on.call('ann again');
  expect(on.state()).toBe(state);
  await on.dispatch(team.setFollowedGuestId(''));
  // Six seconds outlast the 5-second countdown of an invitation, so one that was merely put off
  // would show by now. The single toast is the first invitation.
  await on.wait(6000);
  expect([on.state(), on.toasts.length]).toEqual(['nobody', 1]);
});

test.each<[string, (store: Performing) => void]>([
  ['begun to draw', (store) => pauseFollow(store, true)],
  ['gone to a frame', (store) => showFrame(store, { pageId: '', frameId: 'f' })],
])('nor is whoever has %s while they were away', async (_, begin) => {
  const on = await onBoard(team.setFollowedGuestId('ann'));
  await comeBack(on, () => act(async () => begin(on.store)));
  expect(on.state()).toBe('nobody');
});

// A repeated start must not count as a new call, or it would undo the pause that the user chose.
test('a call that is told again, as the own connection broke, wakes nobody who has paused', async () => {
  const on = await onBoard();
  await on.answer((await on.call('ann'))?.positiveCallback);
  await on.dispatch(team.pauseFollow(true));
  await on.call('ann');
  expect(on.store.getState().team.followPaused).toBe(true);
});

// The end of the countdown is no decision of the user, so it gives way to what they are doing. A
// tap on a later invitation is one, and leads to Bob from each of these states.
test.each<[string, AppAction[], string]>([
  [
    'presents',
    [team.setPresentationIds(['me']), ui.setPresentationOn(true)],
    'nobody, presentation',
  ],
  ['watches a presentation', watching, 'ann, presentation'],
  ['has chosen somebody since', [team.setFollowedGuestId('ann')], 'ann'],
  ['has called the others since', [team.setSpotlightMeStart(true)], 'nobody'],
])('whoever %s stays there when the time of a call is up, but may go', async (_, doing, state) => {
  const on = await onBoard();
  const invitation = await on.call('bob');
  await on.dispatch(...doing);
  await on.answer(invitation?.countDownCallback);
  expect(on.state()).toBe(state);
  // Bob has to stop first, so that his next start is a new call with an invitation of its own.
  await on.notice('bob', STOP);
  await on.answer((await on.call('bob'))?.positiveCallback);
  expect(on.state()).toBe('bob, locked');
});

// The move waits for one second without drawing, as in useAtRest. The first pause lasts 300 ms and
// the next stroke cancels it; the 2 seconds of drawing do not count, and the full second after the
// last stroke lets the user go.
test('nobody is led away in the middle of a word', async () => {
  const on = await onBoard();
  const draw = (isDrawing: boolean) =>
    act(async () => void EventBus.default.emit('ui:canvas_is_drawing', isDrawing));
  const invitation = await on.call('ann');
  await draw(true);
  await on.answer(invitation?.countDownCallback);
  await draw(false);
  await on.wait(300);
  await draw(true);
  await on.wait(2000);
  expect(on.state()).toBe('nobody');
  await draw(false);
  await on.wait(1000);
  expect(on.state()).toBe('ann, locked');
});

test.each([
  ['is invited again', false, 2],
  ['who has refused is not', true, 1],
])('whoever comes back from the home during a call %s', async (_, hasRefused, invitations) => {
  const on = await onBoard();
  const invitation = await on.call('ann');
  await on.answer(hasRefused ? invitation?.negativeCallback : invitation?.positiveCallback);
  await on.dispatch(team.setFollowedGuestId(''), ui.setHomeVisible(true));
  await on.dispatch(ui.setHomeVisible(false));
  // Filtering by the countdown of 5000 counts invitations and leaves out other toasts, such as
  // those that replace one.
  expect(on.toasts.filter(({ countDown }) => countDown === 5000)).toHaveLength(invitations);
});

// The user stops if 'me' sorts before everyone else in the circle. It does before 'zoe' and 'tom',
// but 'ann' sorts before 'me', so with her in the circle the user goes on.
test.each([
  [['ann'], 'ann'],
  [['zoe'], 'nobody'],
  [['zoe', 'ann'], 'zoe'],
  [['zoe', 'tom'], 'nobody'],
])(
  'of those who follow each other in a circle, one stops: the user and %s',
  async (others, state) => {
    const on = await onBoard(team.setGuests(['me', ...others].map(guest), 'me'));
    const [first = ''] = others;
    await on.dispatch(team.setFollowedGuestId(first));
    // Each one follows the next in the list and the last follows the user, so the circle closes
    // with the last event. For zoe and ann: zoe follows ann, then ann follows me.
    for (const [place, follower] of others.entries()) {
      const followee = others[place + 1] ?? 'me';
      await act(async () => void EventBus.default.emit('setGuestFollowee', followee, follower));
    }
    expect(on.state()).toBe(state);
  },
);

// The refusal outlives Ann's change of guest id and lasts as long as the call. Once she has
// stopped, her next start is a new call and asks again.
test('whoever refused a call is not asked again when the caller was gone for a moment', async () => {
  const on = await onBoard();
  await on.answer((await on.call('ann'))?.negativeCallback);
  await comeBack(on);
  await on.call('ann again');
  expect([on.state(), on.toasts.length]).toEqual(['nobody', 1]);
  await on.notice('ann again', STOP);
  expect(await on.call('ann again')).toMatchObject({ text: ASKS });
  expect(on.toasts).toHaveLength(2);
});

test('followers are counted until they follow somebody else, or the user comes back anew', async () => {
  const { followers, dispatch } = await onBoard();
  const follow = (followeeId: string, followerId: string) =>
    act(async () => void EventBus.default.emit('setGuestFollowee', followeeId, followerId));
  await follow('me', 'ann');
  await follow('me', 'bob');
  await follow('', 'ann');
  expect(followers()).toEqual(['bob']);
  // A new id of one's own makes the user a new guest whom nobody has followed yet, so Bob must not
  // stay in the count.
  await dispatch(team.setGuests([guest('me again'), guest('bob')], 'me again'));
  expect(followers()).toEqual([]);
});
