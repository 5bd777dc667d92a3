import { useEffect, useEffectEvent, useRef } from 'react';
import { type AppState, EventBus, makePerformer, type PageFrame, type Viewport } from '#core';
import type { CanvasViewCommands } from '#native/canvas/view';
import { PadEventNames, usePresentationState } from '../../../accessors';
import { useBusEvent } from '../../../kit';
import type { CameraProps } from './camera';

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
    if (frame?.isOverview()) {
      view?.executeZoomCommand({ zoomCommand: 'zoom_to_overview', animated: true });
    } else if (frame) {
      const { left, top, right, bottom } = frame;
      view?.setCanvasViewport({ left, top, right, bottom, centerX: 0, centerY: 0, scale: 0 });
    }
    return true;
  },
);

/** Goes to the active frame when the user wants to see it, and not when others change it. */
export function useActiveFrameInView({ view, loadedPage }: CameraProps, room: string): void {
  useFrameInMiddle(room);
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

/** Milliseconds after which the canvas has arrived, and told of it. */
const JOURNEY = 1000;
/** Of the part of the view by which a frame may miss the middle of it. */
const SLACK = 0.01;

/** Whether the canvas is still where it showed the active frame. Only the canvas knows how far an overview goes. */
const useIsOnActiveFrame = makePerformer(({ getState }, shown: Viewport | undefined): boolean => {
  const state = getState();
  const { viewport } = state.quill;
  const frame = findActiveFrame(state);
  const aim = frame?.isOverview() ? shown : frame;
  if (!aim || state.team.followGuestId) return false;
  const isMiddle = (start: 'left' | 'top', end: 'right' | 'bottom') =>
    Math.abs(aim[start] + aim[end] - viewport[start] - viewport[end]) <
    2 * SLACK * (viewport[end] - viewport[start]);
  return isMiddle('left', 'right') && isMiddle('top', 'bottom');
});
const useViewport = makePerformer(({ getState }) => getState().quill.viewport);

/** A presentation keeps its frame in the middle, also when a panel or the turned tablet leaves another room. */
function useFrameInMiddle(room: string): void {
  const { presentationOn } = usePresentationState();
  const getViewport = useViewport();
  const isOnActiveFrame = useIsOnActiveFrame();
  const shown = useRef<Viewport>(undefined);
  const arrival = useRef<ReturnType<typeof setTimeout>>(undefined);
  useBusEvent(PadEventNames.SHOW_ACTIVE_FRAME, () => {
    clearTimeout(arrival.current);
    arrival.current = setTimeout(() => {
      shown.current = getViewport();
    }, JOURNEY);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the frame is fitted into it.
  useEffect(() => {
    if (!presentationOn || !isOnActiveFrame(shown.current)) return;
    EventBus.default.emit(PadEventNames.SHOW_ACTIVE_FRAME);
  }, [presentationOn, room, isOnActiveFrame]);
}
