import { useEffect } from 'react';
import { actions, CreateCanvas, makePerformer } from '#core';
import { useAuthState } from '../accessors';
import { findPhotos } from '../boards/files/photos-for-board';

const useRestorePhotos = makePerformer(async ({ dispatch, getState }, userId: string) => {
  const photos = await findPhotos(userId);
  if (getState().auth.result?.user.userId !== userId) return;
  const { delayedTasks } = getState().channel;
  for (const [boardId, files] of photos) {
    if (delayedTasks.has(boardId)) continue;
    dispatch(actions.channel.addDelayedTask(boardId, new CreateCanvas.DelayedAddImages(files)));
  }
});

/** Photos of which a board was made are still for it after a restart, and when their user is back. */
export function useWaitingPhotosWatcher(): void {
  const { userId } = useAuthState();
  const restore = useRestorePhotos();
  useEffect(() => {
    if (userId) void restore(userId);
  }, [userId, restore]);
}
