import { useEffect, useRef } from 'react';
import type { PageFrames } from '#core';
import { canvasModule } from '#native/canvas/module';
import { toCanvasFrame } from '../../../boards/pages/canvas-frame';

/**
 * Asks for the pictures of frames that have none, once for each page. The canvas sends them by itself
 * only for pages that change, and of those that nobody made a frame on the service knows none.
 */
export function useMissingPictures(groups: readonly PageFrames[], isAllHidden: boolean): void {
  const asked = useRef(new Set<string>());
  useEffect(() => {
    if (isAllHidden) return;
    for (const { pageId, frames } of groups) {
      if (asked.current.has(pageId) || frames.every(({ thumbnail }) => thumbnail)) continue;
      asked.current.add(pageId);
      canvasModule.onRequestFramesThumbnail(pageId, frames.map(toCanvasFrame));
    }
  }, [groups, isAllHidden]);
}
