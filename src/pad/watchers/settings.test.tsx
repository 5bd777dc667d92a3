/*
 * Checks that a choice stored for a user reaches the state through useSettingWatcher, in the one
 * field it is meant for.
 */
import { expect, test, vi } from 'vitest';
import { actions, mockUser } from '#core';
import { StorageManager } from '../data/settings';
import { atWork } from '../testing/at-work';
import { useSettingWatcher } from './settings';

test('whoever lets followers only watch can draw when following somebody themselves', async () => {
  StorageManager.saveUserCanvasFollowLockFollowersScreen('me', true);
  const user = { ...mockUser, userId: 'me' };
  const { store, use } = await atWork(
    actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user }),
  );
  use(useSettingWatcher);
  await vi.waitFor(() => expect(store.getState().quill.canvasFollowLockFollowersScreen).toBe(true));
  // Locking the followers and being locked oneself are two fields; mixing them up would lock this
  // user's own canvas.
  expect(store.getState().quill.canvasFollowLockScreen).toBe(false);
});
