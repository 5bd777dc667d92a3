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
 * it is shown once the page is loaded.
 */
export function useFollowedViewport(
  loadedPage: LoadedPage | undefined,
  show: (viewport: Viewport) => void,
): void {
  const guests = useGuests();
  const { followGuestId, followPaused } = useFollowInfo();
  const last = useRef<{ page: LoadedPage; viewport: Viewport }>(undefined);
  const onShow = useEffectEvent(show);
  useEffect(() => {
    if (!followGuestId || followPaused) {
      last.current = undefined;
      return;
    }
    const guest = guests.find((present) => present.getGuestId() === followGuestId);
    if (!guest || !loadedPage || guest.getViewportPageId() !== loadedPage.pageId) return;
    const viewport = viewportOf(guest);
    if (last.current?.page === loadedPage && isSame(viewport, last.current.viewport)) return;
    last.current = { page: loadedPage, viewport };
    onShow(viewport);
  }, [guests, followGuestId, followPaused, loadedPage]);
}
