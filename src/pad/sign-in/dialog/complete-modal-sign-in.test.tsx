/*
 * Checks how a guest's session on the tablet gives way to an account. The first test follows what
 * is stored and what the state holds before and after. The second runs the same hook while strokes
 * are still unsent, with a fake native module and a fake clock, and presses the dialog's buttons
 * by name.
 */
import { fireEvent, renderHook, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, test, vi } from 'vitest';
import { AsyncStates, actions, createAppStore, IdleBoard, mockUser, SmartChannelIds } from '#core';
import { installModules } from '../../../../host/testing';
import { StorageManager } from '../../data/settings';
import { atWork } from '../../testing/at-work';
import { installTablet, stored } from '../../testing/tablet';
import { useCompleteModalSignIn } from './complete-modal-sign-in';

installTablet();

test('the account takes the place of the device, and leads back to the open board', async () => {
  // Traces of a sign-in by device; the checks below expect them to be gone, while pens and view
  // type survive.
  stored.secure.set('device_token', 'device');
  stored.open.set('device_id', 'id').set('device_token_auto_login', 'true');
  const pens = { brushSets: [{ brush_type: 'stroke', thickness: 'M', color: '#E84838' }] };
  StorageManager.saveUserPreference(JSON.stringify(pens));
  StorageManager.saveUserDefaultViewType(mockUser.userId, 'list');
  const store = createAppStore();
  const { result } = renderHook(useCompleteModalSignIn, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const signedIn = { accessToken: 'device', sessionKey: '', user: mockUser };
  store.dispatch(actions.auth.setAuthDone(signedIn));
  store.dispatch(actions.channel.setActiveBoard({ ...IdleBoard, boardId: 'board' }));
  store.dispatch(actions.ui.setHomeVisible(false));

  // A call that fails must leave the present sign-in as it was.
  await expect(result.current('')).rejects.toThrow();
  expect(store.getState().auth.asyncState).toBe(AsyncStates.DONE);

  await result.current('account');
  expect(store.getState().auth.asyncState).toBe(AsyncStates.IDLE);
  expect(store.getState().ui).toMatchObject({
    landingChannelId: SmartChannelIds.PRIVATE_BOARDS,
    landingBoardId: 'board',
  });
  // Compares the whole secure store, so a device token left behind would fail it too.
  expect([...stored.secure]).toEqual([['access_token', 'account']]);
  expect(stored.open.has('device_token_auto_login')).toBe(false);
  expect(JSON.parse((await StorageManager.getUserPreference()) ?? '')).toEqual(pens);
  // The view was chosen by another user and now serves an account without a choice of its own; as
  // soon as the account saves one, that one wins.
  expect(await StorageManager.getUserDefaultViewType('account')).toBe('list');
  StorageManager.saveUserDefaultViewType('account', 'grid');
  expect(await StorageManager.getUserDefaultViewType('account')).toBe('grid');

  // With the storage full the token can't be kept, yet the sign-in goes through and the token can
  // still be read.
  stored.isFull = true;
  vi.spyOn(console, 'error').mockImplementation(() => {});
  store.dispatch(actions.auth.setAuthDone(signedIn));
  await result.current('another');
  expect(store.getState().auth.asyncState).toBe(AsyncStates.IDLE);
  expect(await StorageManager.getAccessToken()).toBe('another');
});

const saving = expect.stringContaining('Saving');

// Each row gives the end of the test's name, whether steps are unsent at a given call, the buttons
// to press and the toasts expected. The last row answers false for 'board', so no toast is due,
// but what waits elsewhere still brings up the question.
test.each<[string, isUnsent: (boardId: string, times: number) => boolean, string[], unknown[]]>([
  ['once the service has it', (_id, times) => times <= 2, [], [saving]],
  ['although the service lacks it, if the user agrees', () => true, ['Sign in anyway'], [saving]],
  ['not while the service lacks it, if the user cancels', () => true, ['Cancel'], [saving]],
  ['not while it lacks what is on another board, if the user cancels', (id) => !id, ['Cancel'], []],
])(
  'after drawing without an account one is signed in %s',
  async (_when, isUnsent, pressed, told) => {
    vi.spyOn(console, 'info').mockImplementation(() => {});
    // The count includes the call under way: the first one passes 1, so "times <= 2" reports
    // unsent steps twice and none from the third call on.
    const hasUnsentSteps = vi.fn(async (id: string) =>
      isUnsent(id, hasUnsentSteps.mock.calls.length),
    );
    installModules({ OfflineModule: { hasUnsentSteps } });
    const user = { ...mockUser, userId: 'guest' };
    const { store, use, draw, takeTexts } = await atWork(
      actions.auth.setAuthDone({ accessToken: 'device', sessionKey: '', user }),
      actions.channel.setActiveBoard({ ...IdleBoard, boardId: 'board' }),
    );
    const { unmount } = draw(null);
    // The fake clock also moves along with real time, so that waits outside the test's own steps
    // don't stall.
    vi.useFakeTimers({ shouldAdvanceTime: true });
    const signingIn = use(useCompleteModalSignIn)('account');
    await vi.advanceTimersByTimeAsync(200);
    // Still the guest's session in every row: nothing may be replaced before the strokes have
    // arrived or the user has answered.
    expect(store.getState().auth.asyncState).toBe(AsyncStates.DONE);
    // Long enough for the wait for the strokes to end and the dialog to show its buttons.
    await vi.advanceTimersByTimeAsync(11_000);
    for (const name of pressed) fireEvent.click(screen.getByRole('button', { name }));
    await vi.advanceTimersByTimeAsync(1000);
    vi.useRealTimers();
    await signingIn;
    unmount();
    expect(await takeTexts()).toEqual(told);
    const { IDLE, DONE } = AsyncStates;
    // Only a cancelled sign-in keeps the guest's session; the other rows end idle, ready for the
    // new token.
    expect(store.getState().auth.asyncState).toBe(pressed.includes('Cancel') ? DONE : IDLE);
  },
);
