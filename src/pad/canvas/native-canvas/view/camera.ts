import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { useFollowedViewport } from '#common/canvas/followed-viewport';
import type { LoadedPage } from '#common/canvas/loaded-page';
import { type AppState, EventBus, makePerformer, type PageFrame } from '#core';
import type { CanvasViewCommands } from '#native/canvas/view';
import {
  PadEventNames,
  usePresentationState,
  useSidePanelState,
  type ZoomCommand,
} from '../../../accessors';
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
  useActiveFrameInView({ view, loadedPage });
  useFrameInMiddle();
  return null;
}

function findActiveFrame({ quill }: AppState): PageFrame | undefined {
  const { activePageId, activeFrameId, frames } = quill;
  const ofPage = frames.find(({ pageId }) => pageId === activePageId)?.frames;
  return ofPage?.find(({ frameId }) => frameId === activeFrameId);
}

/** Answers whether its page is there to be looked at. */
const useLookAtActiveFrame = makePerformer(
  ({ getState }, view: CanvasViewCommands | null): boolean => {
    const state = getState();
    if (!state.quill.pageReady) return false;
    const frame = findActiveFrame(state);
    if (frame?.isOverview()) execute(view, { zoomCommand: 'zoom_to_overview' });
    else if (frame) {
      const { left, top, right, bottom } = frame;
      view?.setCanvasViewport({ left, top, right, bottom, centerX: 0, centerY: 0, scale: 0 });
    }
    return true;
  },
);

/** Goes to the active frame when the user wants to see it, and not when others change it. */
function useActiveFrameInView({ view, loadedPage }: CameraProps): void {
  const lookAtActiveFrame = useLookAtActiveFrame();
  const isAwaited = useRef(false);
  const look = useEffectEvent(() => {
    isAwaited.current = !lookAtActiveFrame(view.current);
  });
  useBusEvent(PadEventNames.SHOW_ACTIVE_FRAME, () => look());
  useEffect(() => {
    if (loadedPage && isAwaited.current) look();
  }, [loadedPage]);
}

/** Of the part of the view by which a frame may miss the middle of it. */
const SLACK = 0.01;

/** Whether the active frame is in the middle, where nobody has moved the canvas since it was shown. */
const useIsOnActiveFrame = makePerformer(({ getState }): boolean => {
  const state = getState();
  const { viewport } = state.quill;
  const frame = findActiveFrame(state);
  const isMiddle = (start: 'left' | 'top', end: 'right' | 'bottom') =>
    frame !== undefined &&
    Math.abs(frame[start] + frame[end] - viewport[start] - viewport[end]) <
      2 * SLACK * (viewport[end] - viewport[start]);
  return state.team.followGuestId === '' && isMiddle('left', 'right') && isMiddle('top', 'bottom');
});

/** A presentation keeps its frame in the middle, also of what a panel leaves free or uncovers. */
function useFrameInMiddle(): void {
  const { presentationOn } = usePresentationState();
  const { sidePanelVisible, sidePanelPosition } = useSidePanelState();
  const isOnActiveFrame = useIsOnActiveFrame();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the panel covers another part.
  useEffect(() => {
    if (!presentationOn || !isOnActiveFrame()) return;
    // The canvas is told of the panel first.
    const timer = setTimeout(() => EventBus.default.emit(PadEventNames.SHOW_ACTIVE_FRAME));
    return () => clearTimeout(timer);
  }, [presentationOn, sidePanelVisible, sidePanelPosition, isOnActiveFrame]);
}
