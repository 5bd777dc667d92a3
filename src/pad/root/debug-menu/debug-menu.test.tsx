import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { AsyncStates, actions } from '#core';
import { renderInKit } from '../../kit/testing';
import { installTablet, stored } from '../../testing/tablet';
import { PadDebugMenu } from '.';

vi.mock('#common/build-flags', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  showDebugEntry: true,
}));

installTablet();
afterEach(cleanup);

test('testers go through the environments, and sign in anew in each', async () => {
  const { store } = await renderInKit(<PadDebugMenu />);
  const press = (name: string) =>
    act(async () => void fireEvent.click(screen.getByRole('button', { name })));
  await press('prod');
  for (const next of ['debug', 'beta', 'prod']) {
    stored.secure.set('access_token', 'secret');
    store.dispatch(actions.auth.setAuthPending());
    await press('切换环境');
    await screen.findByRole('button', { name: next });
    expect(store.getState().auth.asyncState).toBe(AsyncStates.IDLE);
    expect([...stored.secure.values()]).not.toContain('secret');
  }
});
