import { useEffect, useRef } from 'react';
import type { PageFrame, PageFrames } from '#core';
import { canvasModule } from '#native/canvas/module';
import { toCanvasFrame } from '../../../boards/pages/canvas-frame';
import { keyOfFrame } from '../frame-key';

const viewOf = ({ left, top, right, bottom }: PageFrame) => [left, top, right, bottom].join();

/**
 * Asks for the pictures of frames that have none, or show another view by now. The canvas sends them
 * by itself only for pages that change, and of those that nobody made a frame on the service knows none.
 */
export function useMissingPictures(groups: readonly PageFrames[], isAllHidden: boolean): void {
  /** What the picture of each frame shows, or will show once it comes. */
  const pictured = useRef(new Map<string, string>());
  useEffect(() => {
    const views = pictured.current;
    for (const { pageId, frames } of groups) {
      const keyOf = ({ frameId }: PageFrame) => keyOfFrame(pageId, frameId);
      if (isAllHidden) {
        // What has not come by the time that the panel opens again is asked for again.
        for (const frame of frames) if (!frame.thumbnail) views.delete(keyOf(frame));
        continue;
      }
      const missing = frames.filter((frame) => {
        const shown = views.get(keyOf(frame));
        return shown === undefined ? !frame.thumbnail : shown !== viewOf(frame);
      });
      for (const frame of frames) views.set(keyOf(frame), viewOf(frame));
      if (missing.length === 0) continue;
      canvasModule.onRequestFramesThumbnail(pageId, missing.map(toCanvasFrame));
    }
  }, [groups, isAllHidden]);
}
