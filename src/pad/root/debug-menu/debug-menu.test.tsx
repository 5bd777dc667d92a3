/*
 * Renders the debug menu in the kit and works it through its buttons, checking that the panel
 * stays open and that a change of environment ends the sign-in.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { AsyncStates, actions } from '#core';
import { renderInKit } from '../../kit/testing';
import { installTablet, stored } from '../../testing/tablet';
import { PadDebugMenu } from '.';

// The other flags keep their real values; without this one the menu draws no floating button to
// press.
vi.mock('#common/build-flags', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  showDebugEntry: true,
}));

installTablet();
afterEach(cleanup);

test('a second tap on the button leaves the panel open', async () => {
  await renderInKit(<PadDebugMenu />);
  for (const _ of ['first', 'second']) {
    const button = screen.getByRole('button', { name: 'prod' });
    await act(async () => void fireEvent.click(button, { detail: 1 }));
  }
  expect(screen.queryByRole('dialog', { name: 'Debug' })).not.toBeNull();
});

test('testers go through the environments, and sign in anew in each', async () => {
  const { store } = await renderInKit(<PadDebugMenu />);
  const press = (name: string) =>
    act(async () => void fireEvent.click(screen.getByRole('button', { name })));
  await press('prod');
  // The button shows the name of the current environment, and the third switch closes the circle
  // at prod.
  for (const next of ['debug', 'beta', 'prod']) {
    // Each round puts a token and a pending sign-in back, so that every switch has something to
    // clear.
    stored.secure.set('access_token', 'secret');
    store.dispatch(actions.auth.setAuthPending());
    await press('切换环境');
    await screen.findByRole('button', { name: next });
    expect(store.getState().auth.asyncState).toBe(AsyncStates.IDLE);
    expect([...stored.secure.values()]).not.toContain('secret');
  }
});
