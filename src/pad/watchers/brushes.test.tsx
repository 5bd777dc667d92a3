/*
 * Mounts useBrushWatcher on a real store while both preference calls of the service are mocked:
 * record supplies what is read, sent notes what is written. A test sets record, signs in and then
 * compares the brushes in the store, the copy kept on the device and the calls of sent. Timers are
 * faked, so settle has to run before the outcome of a delayed save or a repeated question can be
 * checked.
 */
import { act, cleanup, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  actions,
  createAppStore,
  defaultDiyBrushList,
  getApi,
  guestSocketHandler,
  mockUser,
  type UserPreference,
} from '#core';
import { preferenceKeeper } from '../accessors';
import { loadTexts } from '../i18n/testing';
import { installTablet, stored } from '../testing/tablet';
import { useBrushWatcher } from './brushes';

installTablet();

const eraser = { brush_type: 'eraser', thickness: 'S', color: '#090909' };
const pen = { brush_type: 'stroke', thickness: 'M', color: '#E84838' };
const marker = { brush_type: 'pen/marker', thickness: 'XL', color: '#28A854' };
const brushOf = (set: typeof pen) => ({ ...set, id: set.color, color_palette_index: 0 }) as const;

const key = 'guest_user_preference';
const kept = () => JSON.parse(stored.open.get(key) ?? '{}');
const sent = vi.fn(async (_: UserPreference) => {});
let record: () => Promise<UserPreference>;

/** The service answers when the test says so. */
function answerLater() {
  // The promise runs its executor at once, so answer is already the resolve function when it is
  // returned; the empty one never gets called.
  let answer: (preference: UserPreference) => void = () => {};
  const answered = new Promise<UserPreference>((resolve) => {
    answer = resolve;
  });
  record = () => answered;
  return (preference: UserPreference) => act(async () => answer(preference));
}

function Watcher() {
  useBrushWatcher();
  return null;
}

async function signIn() {
  // Each call makes a new store and mounts one more watcher, much like a restart of the app. The
  // stored map and preferenceKeeper live on across it, and earlier watchers stay mounted until
  // cleanup.
  const store = createAppStore();
  const user = { ...mockUser, userId: 'me', userType: 'normal' } as const;
  store.dispatch(actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user }));
  await act(async () => {
    render(
      <Provider store={store}>
        <Watcher />
      </Provider>,
    );
  });
  return store;
}

const settle = () => act(() => vi.advanceTimersByTimeAsync(1000));

beforeEach(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  await loadTexts();
  stored.open.clear();
  sent.mockClear();
  vi.useFakeTimers();
  // The arrow looks record up at each call, so a test can change the answer after signing in.
  vi.spyOn(getApi(), 'getUserPreference').mockImplementation(() => record());
  vi.spyOn(getApi(), 'setUserPreference').mockImplementation(sent as never);
});
// The keeper is shared by all tests, so it is dropped once the watchers that use it are unmounted.
afterEach(() => {
  cleanup();
  preferenceKeeper.drop();
  vi.useRealTimers();
});

test('the toolbar and the device take the brushes of the account, as far as they can be read', async () => {
  // Three brushes are expected from these four entries: an eraser in front that none of them
  // names, the pen with its empty colour replaced by #090909, and the marker despite its number
  // id.
  const damaged = [null, { ...pen, color: '' }, { brush_type: 'crayon' }, { ...marker, id: 7 }];
  record = async () => ({ colorPalette: ['#101010', 'mud'], brushSets: damaged as never });
  const { quill } = (await signIn()).getState();
  expect(quill.diyBrushColorList).toEqual([{ type: 'color', name: '#101010', keepDown: false }]);
  expect(quill.diyBrushList).toMatchObject([eraser, { ...pen, color: '#090909' }, marker]);
  expect(kept()).toMatchObject({ colorPalette: ['#101010'], brushSets: [eraser, {}, marker] });
});

test('a brush that is in the list already stays the same one, also moved or colored', async () => {
  const [first, black, yellow] = defaultDiyBrushList;
  record = async () => ({
    brushSets: [first, pen, black, { ...yellow, color: pen.color }] as never,
  });
  const brushes = (await signIn()).getState().quill.diyBrushList;
  expect(brushes[1]).toMatchObject(pen);
  // This has to be the very same object: recognize returns the known brush when type, thickness
  // and colour agree, wherever it stands. Here black went from index 1 to 2.
  expect(brushes[2]).toBe(black);
  // With another colour the look no longer matches, so the brush is paired by its type and keeps
  // the former id.
  expect(brushes[3]).toMatchObject({ id: yellow?.id, color: pen.color });
});

test('the brushes of the account still come when the first answer was lost', async () => {
  record = () => Promise.reject(new TypeError('lost'));
  const store = await signIn();
  // Set only after the first question has failed, so these brushes can arrive only if the watcher
  // asks again.
  record = async () => ({ brushSets: [eraser, marker] as never });
  await settle();
  expect(store.getState().quill.diyBrushList).toMatchObject([eraser, marker]);
});

test('what the service has not taken holds on the device, and is sent once it answers', async () => {
  record = async () => ({ brushSets: [eraser, pen] as never, colorPalette: ['#111111'] });
  await signIn();
  // Only the first send fails, which is why brushSets alone is listed as unsent below, though the
  // colours were saved right after it.
  sent.mockRejectedValueOnce(new Error('No network'));
  const own = [eraser, marker].map(brushOf) as never;
  preferenceKeeper.saveSoon({ brushSets: own }, 'me');
  preferenceKeeper.saveSoon({ colorPalette: ['#222222'] }, 'me');
  await settle();
  expect(kept()).toMatchObject({ unsent: ['brushSets'], colorPalette: ['#222222'] });

  const answer = answerLater();
  const store = await signIn();
  // The service has not answered yet, so these come from the device.
  expect(store.getState().quill.diyBrushList).toMatchObject([eraser, marker]);
  await answer({ brushSets: [eraser, pen] as never });
  expect(store.getState().quill.diyBrushList).toMatchObject([eraser, marker]);
  // The service still has the pen, but brushSets is marked unsent: the marker of the device wins
  // and is sent again.
  expect(sent.mock.lastCall).toMatchObject([{ brushSets: [eraser, marker] }]);
  await settle();
  expect(kept()).toMatchObject({ unsent: [] });
});

test('brushes changed before the account’s own were ever seen do not replace them', async () => {
  record = () => Promise.reject(new Error('No network'));
  await signIn();
  preferenceKeeper.saveSoon({ brushSets: [eraser, marker].map(brushOf) as never }, 'me');
  await settle();
  // Unlike in the test before, no answer ever came, so the change stays here and gives way to the
  // account's pen at the next sign-in.
  expect(sent).not.toHaveBeenCalled();
  record = async () => ({ brushSets: [eraser, pen] as never });
  expect((await signIn()).getState().quill.diyBrushList).toMatchObject([eraser, pen]);
});

test('what another tablet has changed while this one slept comes with the live session', async () => {
  const resume = () => act(async () => guestSocketHandler.emit('resumed', {} as never, 'all'));
  record = async () => ({ brushSets: [eraser, pen] as never, colorPalette: ['#111111'] });
  const store = await signIn();
  // The first resumed event of a user is not counted as a return. Only the second one makes the
  // watcher ask again, so the delayed answer is prepared between the two.
  await resume();
  const answer = answerLater();
  await resume();
  // Newer than what the service is about to tell.
  preferenceKeeper.saveSoon({ colorPalette: ['#222222'] }, 'me');
  await settle();
  await answer({ brushSets: [eraser, marker] as never, colorPalette: ['#111111'] });
  expect(store.getState().quill.diyBrushList).toMatchObject([eraser, marker]);
  // The two fields are joined separately: the brushes come from the service, the colours from the
  // change made while the question was open.
  expect(kept()).toMatchObject({ brushSets: [eraser, marker], colorPalette: ['#222222'] });
});

test('the brushes of each user are asked for once when they sign in', async () => {
  const resume = () => act(async () => guestSocketHandler.emit('resumed', {} as never, 'all'));
  record = async () => ({});
  const store = await signIn();
  await resume();
  // Clearing the calls leaves out those made for the first user.
  const asked = vi.mocked(getApi().getUserPreference).mockClear();
  const user = { ...mockUser, userId: 'next', userType: 'normal' } as const;
  await act(async () => {
    store.dispatch(actions.auth.setAuthIdle());
  });
  await act(async () => {
    store.dispatch(actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user }));
  });
  // The new userId starts the count of sessions afresh, so this event is again a first one;
  // counted as a return it would cause a second question.
  await resume();
  expect(asked).toHaveBeenCalledTimes(1);
});

test('nothing of a user who has left reaches the next one', async () => {
  const answer = answerLater();
  const store = await signIn();
  preferenceKeeper.saveSoon({ colorPalette: ['#333333'] }, 'me');
  // At this point both a question to the service and a delayed save are still open, and signing
  // out has to end the two of them.
  act(() => {
    store.dispatch(actions.auth.setAuthIdle());
  });
  await answer({ colorPalette: ['#101010'] });
  await settle();
  expect(kept()).toEqual({});
  expect(sent).not.toHaveBeenCalled();
  // A palette of one colour would be either the late answer or the change of the user who left.
  expect(store.getState().quill.diyBrushColorList).not.toHaveLength(1);
});

test('a change is not sent for somebody else who has signed in while it was saved', async () => {
  record = async () => ({ colorPalette: ['#101010'] });
  const store = await signIn();
  // Not awaited, so that the sign-out falls into the middle of the save.
  void preferenceKeeper.save({ colorPalette: ['#444444'] }, 'me');
  act(() => {
    store.dispatch(actions.auth.setAuthIdle());
  });
  await settle();
  expect(sent).not.toHaveBeenCalled();
});
