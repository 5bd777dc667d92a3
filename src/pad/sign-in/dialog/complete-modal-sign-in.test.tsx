import { renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, test, vi } from 'vitest';
import { AsyncStates, actions, createAppStore, IdleBoard, mockUser, SmartChannelIds } from '#core';
import { StorageManager } from '../../data/settings';
import { installTablet, stored } from '../../testing/tablet';
import { useCompleteModalSignIn } from './complete-modal-sign-in';

installTablet();

test('the account takes the place of the device, and leads back to the open board', async () => {
  stored.secure.set('device_token', 'device');
  stored.open.set('device_id', 'id').set('device_token_auto_login', 'true');
  const store = createAppStore();
  const { result } = renderHook(useCompleteModalSignIn, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const signedIn = { accessToken: 'device', sessionKey: '', user: mockUser };
  store.dispatch(actions.auth.setAuthDone(signedIn));
  store.dispatch(actions.channel.setActiveBoard({ ...IdleBoard, boardId: 'board' }));
  store.dispatch(actions.ui.setHomeVisible(false));

  await expect(result.current('')).rejects.toThrow();
  expect(store.getState().auth.asyncState).toBe(AsyncStates.DONE);

  await result.current('account');
  expect(store.getState().auth.asyncState).toBe(AsyncStates.IDLE);
  expect(store.getState().ui).toMatchObject({
    landingChannelId: SmartChannelIds.PRIVATE_BOARDS,
    landingBoardId: 'board',
  });
  expect([...stored.secure]).toEqual([['access_token', 'account']]);
  expect(stored.open.has('device_token_auto_login')).toBe(false);

  stored.isFull = true;
  vi.spyOn(console, 'error').mockImplementation(() => {});
  store.dispatch(actions.auth.setAuthDone(signedIn));
  await result.current('another');
  expect(store.getState().auth.asyncState).toBe(AsyncStates.IDLE);
  expect(await StorageManager.getAccessToken()).toBe('another');
});
