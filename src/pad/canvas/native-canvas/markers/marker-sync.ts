import { useEffect } from 'react';
import { useLoadMarkers, useMarkerNews } from '#common/canvas/marker-sync';
import {
  type Annotation,
  type AppState,
  isLed,
  useActivePageId,
  useShallowEqualSelector,
} from '#core';
import { useAuthState } from '../../../accessors';

/** Nobody is brought back to a marker who has moved the canvas on, or is led by whom they follow. */
function isAtHand(state: AppState, { worldX, worldY }: Annotation['position']): boolean {
  const { left, top, right, bottom } = state.quill.viewport;
  const isInSight = left <= worldX && worldX <= right && top <= worldY && worldY <= bottom;
  // Before the canvas has told what it shows, nobody has moved it.
  return !isLed(state) && (isInSight || left === right);
}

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
  useMarkerNews('thread', isAtHand);
  useMarkerNews('sticker');
  return null;
}
