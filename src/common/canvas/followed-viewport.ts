import { useEffect, useEffectEvent, useRef } from 'react';
import { useFollowInfo, useGuests } from '#core';
import type { CanvasViewCommands } from '#native/canvas/view';
import type { Guest } from '#protocol';
import type { LoadedPage } from './loaded-page';

export type Viewport = Parameters<CanvasViewCommands['setCanvasViewport']>[0];

const viewportOf = (guest: Guest): Viewport => ({
  left: guest.getViewportLeft(),
  top: guest.getViewportTop(),
  right: guest.getViewportRight(),
  bottom: guest.getViewportBottom(),
  centerX: guest.getRegionCenterX(),
  centerY: guest.getRegionCenterY(),
  scale: guest.getZoomScale(),
});

const isSame = (one: Viewport, other: Viewport | undefined): boolean =>
  Object.entries(one).every(([name, value]) => other?.[name as keyof Viewport] === value);

/**
 * Shows what the followed guest sees. Their view of another page comes before that page is there;
 * it is shown once the page is loaded. It is fitted anew when the canvas gets another room: a text that
 * changes with the part of the window that is free for it.
 */
export function useFollowedViewport(
  loadedPage: LoadedPage | undefined,
  show: (viewport: Viewport) => void,
  room = '',
): void {
  const guests = useGuests();
  const { followGuestId, followPaused } = useFollowInfo();
  const last = useRef<{ page: LoadedPage; viewport: Viewport; room: string }>(undefined);
  const onShow = useEffectEvent(show);
  useEffect(() => {
    if (!followGuestId || followPaused) {
      last.current = undefined;
      return;
    }
    const guest = guests.find((present) => present.getGuestId() === followGuestId);
    if (!guest || !loadedPage || guest.getViewportPageId() !== loadedPage.pageId) return;
    const viewport = viewportOf(guest);
    const { page, viewport: shown, room: shownIn } = last.current ?? {};
    if (page === loadedPage && shownIn === room && isSame(viewport, shown)) return;
    last.current = { page: loadedPage, viewport, room };
    onShow(viewport);
  }, [guests, followGuestId, followPaused, loadedPage, room]);
}
