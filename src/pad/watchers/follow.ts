import { useEffect } from 'react';
import { useFolloweeGuestIds, useFollowGuestId } from '#core';
import { canvasModule } from '#native/canvas/module';

/** Tells the canvas whom this user follows and who follows them. */
export function useFollowWatcher(): void {
  const followGuestId = useFollowGuestId();
  const followeeGuestIds = useFolloweeGuestIds();
  useEffect(
    () => void canvasModule.setFollowState(followGuestId, followeeGuestIds),
    [followGuestId, followeeGuestIds],
  );
}
