/*
 * Turns three sources into commands for the native canvas view: zoom commands from the event bus,
 * the viewport of the followed guest, and the active frame of the page. Each has its own hook in
 * Camera, which draws nothing. They share the view's ref and no order among themselves, so the
 * latest command decides what is seen.
 */
import { type RefObject, useEffect, useRef } from 'react';
import {
  type AppState,
  EventBus,
  type PageFrame,
  useFollowInfo,
  useGuests,
  useShallowEqualSelector,
} from '#core';
import type { CanvasViewCommands } from '#native/canvas/view';
import type { Guest } from '#protocol';
import { PadEventNames, usePageReady, type ZoomCommand } from '../../../accessors';
import { useBusEvent } from '../../../kit';
import type { LoadedPage } from './loaded-page';

export type CanvasViewRef = RefObject<CanvasViewCommands | null>;

type Viewport = Parameters<CanvasViewCommands['setCanvasViewport']>[0];

const viewportOf = (guest: Guest): Viewport => ({
  left: guest.getViewportLeft(),
  top: guest.getViewportTop(),
  right: guest.getViewportRight(),
  bottom: guest.getViewportBottom(),
  centerX: guest.getRegionCenterX(),
  centerY: guest.getRegionCenterY(),
  scale: guest.getZoomScale(),
});

/**
 * A missing other viewport never equals, so the first one of a followed guest is sent.
 */
const isSame = (one: Viewport, other: Viewport | undefined): boolean =>
  Object.entries(one).every(([name, value]) => other?.[name as keyof Viewport] === value);

function execute(view: CanvasViewCommands | null, command: ZoomCommand): void {
  const { zoomScale, zoomCommand, animated = true } = command;
  // A scale takes precedence if both are given. A scale of 0 counts as none and falls through to
  // the command.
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
  useFollowedViewport(view, loadedPage);
  useActiveFrameInView(view);
  return null;
}

function useFollowedViewport(view: CanvasViewRef, loadedPage: LoadedPage | undefined): void {
  const guests = useGuests();
  const { followGuestId, followPaused } = useFollowInfo();
  const last = useRef<{ page: LoadedPage; viewport: Viewport }>(undefined);
  useEffect(() => {
    if (!followGuestId || followPaused) {
      // Forgetting the last viewport makes it go out again when following resumes, even if the
      // guest has not moved meanwhile.
      last.current = undefined;
      return;
    }
    const guest = guests.find((present) => present.getGuestId() === followGuestId);
    // A viewport is meant for the guest's own page, so it waits until that same page is loaded
    // here.
    if (!guest || !loadedPage || guest.getViewportPageId() !== loadedPage.pageId) return;
    const viewport = viewportOf(guest);
    // The list of guests also changes when somebody else does something, and sending an equal
    // viewport again would be needless. A newly loaded page gets it even with equal numbers.
    if (last.current?.page === loadedPage && isSame(viewport, last.current.viewport)) return;
    last.current = { page: loadedPage, viewport };
    view.current?.setCanvasViewport(viewport);
  }, [guests, followGuestId, followPaused, loadedPage, view]);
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
    // Copying plain values lets the shallow comparison keep the former object when just the
    // picture changes. Otherwise the effect below would move the view back to the frame.
    return { frameId, isOverview: active.isOverview(), left, top, right, bottom };
  });
  useEffect(() => {
    if (!pageReady || !frame) return;
    if (frame.isOverview) {
      const overview = { zoomCommand: 'zoom_to_overview' } as const;
      // This goes over the bus to the listener in Camera, and so takes the same path through
      // execute as other zoom commands.
      EventBus.default.emit(PadEventNames.ZOOM_COMMAND_EVENT, overview);
      return;
    }
    const { left, top, right, bottom } = frame;
    view.current?.setCanvasViewport({ left, top, right, bottom, centerX: 0, centerY: 0, scale: 0 });
  }, [frame, pageReady, view]);
}
