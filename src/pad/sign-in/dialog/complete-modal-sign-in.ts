import { actions, makePerformer } from '#core';
import { offlineModule } from '#native/offline';
import { returnHere, strokesArrived } from '../../accessors';
import { StorageManager } from '../../data/settings';
import { T } from '../../i18n';
import { showToast } from '../../kit';
import { confirmDelay } from './confirm-delay';

/**
 * Leaves the sign-in itself to the sign-in screen, which finds the token and then returns to where
 * the user is now. What was drawn until now is to reach the service first: what doesn't, waits on the
 * device until the account opens its canvas.
 */
export const useCompleteModalSignIn = makePerformer(
  async ({ dispatch, getState }, accessToken: string): Promise<void> => {
    if (!accessToken) throw new Error('The sign-in brought no token.');
    const { user } = getState().auth.result ?? {};
    const { boardId } = getState().channel.activeBoard;
    const isSaved =
      (await strokesArrived(boardId, () => showToast(T('login-saving')))) &&
      // Those of other boards leave only while these are open.
      !(await offlineModule.hasUnsentSteps?.(''));
    if (!isSaved && !(await confirmDelay())) return;
    const [pens, viewType] = await Promise.all([
      StorageManager.getUserPreference(),
      StorageManager.getUserDefaultViewType(user?.userId ?? ''),
    ]);
    // Another token may have come meanwhile.
    if (getState().auth.result?.user.userId !== user?.userId) return;
    // Or the device would be signed in again.
    StorageManager.clearDiskCache();
    // What somebody has chosen without an account goes on to one that has none of its own.
    if (pens) StorageManager.saveUserPreference(pens);
    if (viewType) StorageManager.saveTabletViewType(viewType);
    returnHere({ dispatch, getState });
    // A token that can't be stored still counts until the application ends.
    await StorageManager.saveAccessToken(accessToken).catch(() => {});
    dispatch(actions.auth.setAuthIdle());
  },
);
