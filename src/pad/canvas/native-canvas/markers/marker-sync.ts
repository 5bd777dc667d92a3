import { useEffect } from 'react';
import { useLoadMarkers, useMarkerNews } from '#common/canvas/marker-sync';
import { useActivePageId, useShallowEqualSelector } from '#core';
import { useAuthState } from '../../../accessors';

/** Keeps the markers on the canvas in step with the comment threads and stickers of the state. */
export function MarkerSync(): null {
  const loadMarkers = useLoadMarkers();
  const activePageId = useActivePageId();
  const { userId } = useAuthState();
  const { isLoaded, stickers, threads } = useShallowEqualSelector(({ ui, annotation }) => ({
    isLoaded: ui.attachmentsLoaded,
    stickers: annotation.sticker.annotations,
    threads: annotation.thread.annotations,
  }));
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them changes what is loaded.
  useEffect(() => {
    if (isLoaded) loadMarkers('sticker', 'thread');
  }, [isLoaded, stickers, threads, activePageId, userId, loadMarkers]);
  useMarkerNews('thread');
  useMarkerNews('sticker');
  return null;
}
