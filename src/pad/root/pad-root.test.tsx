/*
 * Renders the whole application on a simulated tablet and checks how it starts, signs in and takes
 * a late link. The tests share one store and run in order: the second renders nothing and relies
 * on the application that the first has left mounted, and the third clears that away before it
 * renders its own.
 */
import { act, cleanup, render, screen, waitFor } from '@testing-library/react';
import { Dimensions, Linking, NativeModules } from 'react-native';
import { expect, test, vi } from 'vitest';
import {
  actions,
  apiDispatcher,
  asyncStateManager,
  getServerConfig,
  isDataCenterOn,
  mockTeam,
  mockUser,
} from '#core';
import { installModules } from '../../../host/testing';
import { installTablet } from '../testing/tablet';

installTablet();
/**
 * Imported only now, since a static import would be evaluated before installTablet has run.
 */
const { PadApp } = await import('..');
const { store } = await import('./store');

test('the process is set up before there are texts, and the interface shows without them too', async () => {
  let fail: (reason: Error) => void = () => {};
  // Stays open until the test calls fail, which keeps the root at null for want of texts.
  const catalogue = new Promise<Response>((_, reject) => {
    fail = reject;
  });
  vi.stubGlobal('fetch', () => catalogue);
  const info = vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(Linking, 'getInitialURL').mockResolvedValue('plim-pad://auth?access_token=secret');

  const size = { width: 1133, height: 744, scale: 1, fontScale: 1 };
  const measure = vi.spyOn(Dimensions, 'get').mockReturnValue(size);

  const { container } = render(<PadApp />);
  // Rendering also runs the effects, so the sizes are in the store by now and the mock can go.
  measure.mockRestore();
  expect(container.childElementCount).toBe(0);
  expect(isDataCenterOn()).toBe(true);
  expect(asyncStateManager.initialized).toBe(true);
  expect(store.getState().ui).toMatchObject({ windowWidth: 1133, screenWidth: 1133 });
  expect(apiDispatcher.plimApi._state.userAgent).toBe(
    'plim/pad (ios,18.2,2.13.4,iPad (10th generation))',
  );
  await waitFor(() =>
    expect(info).toHaveBeenCalledWith('[I]', 'Get initial URL:', 'plim-pad://auth'),
  );

  fail(new Error('no catalogue'));
  await screen.findByRole('button', { name: 'Continue' });
  expect(JSON.stringify(info.mock.calls)).not.toContain('secret');
});

test('signing in lists boards, and the state that signing out resets does not', () => {
  const user = { ...mockUser, userId: 'me' };
  const dispatch = vi.spyOn(store, 'dispatch');
  // Functions can be dispatched too and carry no type, hence the check before the comparison.
  const isListing = () =>
    dispatch.mock.calls.some(([action]) => 'type' in action && action.type === 'SAGA_LOAD_BOARDS');
  act(() => {
    store.dispatch(actions.team.setTeams([{ ...mockTeam, teamId: 'plim.me' }]));
    store.dispatch(actions.auth.setAuthDone({ accessToken: 'a', sessionKey: 'k', user }));
  });
  expect(isListing()).toBe(true);

  // Forgets the calls of signing in, so that only those that follow signing out count.
  dispatch.mockClear();
  act(() => {
    store.dispatch(actions.auth.setAuthIdle());
  });
  expect(isListing()).toBe(false);
});

test('a launch link that is long in coming holds nothing up, and opens when it is there', async () => {
  cleanup();
  let tell: (address: string) => void = () => {};
  const checkDevice = vi.fn(() => new Promise<never>(() => {}));
  vi.spyOn(Linking, 'getInitialURL').mockResolvedValue(null);
  installModules({
    AuthTool: { checkDevice },
    PlimModule: {
      ...NativeModules.PlimModule,
      // Keeps the callback instead of answering, so the link is still owed when the 500
      // milliseconds of patience are over.
      getUserActivityWebURL(callback) {
        tell = callback;
      },
    },
  });
  render(<PadApp />);
  await screen.findByRole('button', { name: 'Continue' });
  expect(checkDevice).not.toHaveBeenCalled();
  await act(async () => tell(`${getServerConfig().domain}smart.RECENT/board`));
  // Without an account the device has to be registered first.
  await waitFor(() => expect(checkDevice).toHaveBeenCalled());
});
