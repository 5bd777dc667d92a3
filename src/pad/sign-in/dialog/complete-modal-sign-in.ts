import { actions, makePerformer, SmartChannelIds } from '#core';
import { StorageManager } from '../../data/settings';

/**
 * Leaves the sign-in itself to the sign-in screen, which finds the token and then returns to where
 * the user is now.
 */
export const useCompleteModalSignIn = makePerformer(
  async ({ dispatch, getState }, accessToken: string): Promise<void> => {
    if (!accessToken) throw new Error('The sign-in brought no token.');
    // Or the device would be signed in again.
    StorageManager.clearDiskCache();
    const { ui, channel, quill } = getState();
    const place = { boardId: channel.activeBoard.boardId, pageId: quill.activePageId };
    dispatch(
      actions.ui.setLandingInfo({
        channelId: SmartChannelIds.PRIVATE_BOARDS,
        ...(!ui.homeVisible && place),
      }),
    );
    // A token that can't be stored still counts until the application ends.
    await StorageManager.saveAccessToken(accessToken).catch(() => {});
    dispatch(actions.auth.setAuthIdle());
  },
);
