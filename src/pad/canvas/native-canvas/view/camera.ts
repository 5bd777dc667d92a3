import { type RefObject, useEffect } from 'react';
import { useFollowedViewport } from '#common/canvas/followed-viewport';
import type { LoadedPage } from '#common/canvas/loaded-page';
import { type AppState, EventBus, type PageFrame, useShallowEqualSelector } from '#core';
import type { CanvasViewCommands } from '#native/canvas/view';
import { PadEventNames, usePageReady, type ZoomCommand } from '../../../accessors';
import { useBusEvent } from '../../../kit';

export type CanvasViewRef = RefObject<CanvasViewCommands | null>;

function execute(view: CanvasViewCommands | null, command: ZoomCommand): void {
  const { zoomScale, zoomCommand, animated = true } = command;
  if (zoomScale) view?.setZoomScale({ zoomScale, animated });
  else if (zoomCommand) view?.executeZoomCommand({ zoomCommand, animated });
}

interface CameraProps {
  view: CanvasViewRef;
  /** Nothing while a page is on its way. */
  loadedPage: LoadedPage | undefined;
}

/** Lets the canvas look where the user wants to, or whom they follow, or the presentation. */
export function Camera({ view, loadedPage }: CameraProps): null {
  useBusEvent(PadEventNames.ZOOM_COMMAND_EVENT, (command) => execute(view.current, command));
  useFollowedViewport(loadedPage, (viewport) => view.current?.setCanvasViewport(viewport));
  useActiveFrameInView(view);
  return null;
}

function findActiveFrame({ quill }: AppState): PageFrame | undefined {
  const { activePageId, activeFrameId, frames } = quill;
  const ofPage = frames.find(({ pageId }) => pageId === activePageId)?.frames;
  return ofPage?.find(({ frameId }) => frameId === activeFrameId);
}

function useActiveFrameInView(view: CanvasViewRef): void {
  const { pageReady } = usePageReady();
  // Its picture changes while it is shown, its place seldom.
  const frame = useShallowEqualSelector((state) => {
    const active = findActiveFrame(state);
    if (!active) return undefined;
    const { frameId, left, top, right, bottom } = active;
    return { frameId, isOverview: active.isOverview(), left, top, right, bottom };
  });
  useEffect(() => {
    if (!pageReady || !frame) return;
    if (frame.isOverview) {
      const overview = { zoomCommand: 'zoom_to_overview' } as const;
      EventBus.default.emit(PadEventNames.ZOOM_COMMAND_EVENT, overview);
      return;
    }
    const { left, top, right, bottom } = frame;
    view.current?.setCanvasViewport({ left, top, right, bottom, centerX: 0, centerY: 0, scale: 0 });
  }, [frame, pageReady, view]);
}
