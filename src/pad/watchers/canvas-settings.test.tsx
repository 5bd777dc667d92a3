/*
 * Checks what the canvas is told when a user signs out: the usual choices return, while the pencil
 * stays known. The user signs in with a choice of their own, a pencil appears, and then the
 * sign-in ends.
 */
import { act } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { actions, mockUser } from '#core';
import { installModules } from '../../../host/testing';
import { atWork } from '../testing/at-work';
import { useCanvasSettingWatcher } from './canvas-settings';

function Watcher() {
  useCanvasSettingWatcher();
  return null;
}

test('the canvas forgets what a user has chosen, but not that there is a pencil', async () => {
  const setSmartTextConvertMode = vi.fn();
  const canvas = { setSmartTextConvertMode, setSmartObjectConvertMode() {}, setDoubleTapType() {} };
  installModules({ CanvasModule: canvas });
  const user = { ...mockUser, userId: 'me' };
  const { store, draw } = await atWork(
    actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user }),
    actions.ui.setSmartTextConvertMode('never'),
  );
  draw(<Watcher />);
  // Only the end of the sign-in may reset the choices, so a new pencil must not.
  act(() => void store.dispatch(actions.ui.setApplePencil(true)));
  expect(setSmartTextConvertMode).not.toHaveBeenCalled();
  act(() => void store.dispatch(actions.auth.setAuthIdle()));
  // The user had chosen 'never'; the canvas gets 'true', the value the state falls back to.
  expect(setSmartTextConvertMode.mock.calls).toEqual([['true']]);
  expect(store.getState().ui.applePencil).toBe(true);
});
