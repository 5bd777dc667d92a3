/*
 * Draws the pins of the store's shown list on a layer that follows the camera. A change in the
 * store renders the list again, while a camera move only writes styles.
 */
import { useLayoutEffect, useRef, useSyncExternalStore } from 'react';
import { MarkerBoundary } from './marker-boundary';
import type { Markers } from './markers';
import type { Outlook } from './outlook';
import { Pin } from './pin';
import './markers.css';

interface Props {
  markers: Markers;
  outlook: Outlook;
}

/** The markers above the page. They go along with it and let touches through beside them. */
export function MarkersView({ markers, outlook }: Props) {
  const shown = useSyncExternalStore(markers.subscribe, markers.current);
  const ground = useRef<HTMLDivElement>(null);
  useLayoutEffect(
    () =>
      outlook.follow(({ camera: { x, y, zoom } }) => {
        const style = ground.current?.style;
        if (!style) return;
        // Only the shift is rounded to whole pixels: x 100.4 at zoom 2 gives -201px. The layer
        // itself isn't scaled here; the zoom goes to the style sheet as a property.
        style.transform = `translate(${Math.round(-x * zoom)}px, ${Math.round(-y * zoom)}px)`;
        style.setProperty('--zoom', `${zoom}`);
      }),
    [outlook],
  );
  // Read outside the subscription, but the store builds a new list whenever it tells its
  // listeners, so a change of selection renders this too.
  const { active } = markers;
  return (
    <div className="markers">
      <div ref={ground}>
        {shown.map((marker) => (
          <MarkerBoundary key={marker.id} marker={marker}>
            <Pin marker={marker} isActive={marker === active} markers={markers} outlook={outlook} />
          </MarkerBoundary>
        ))}
      </div>
    </div>
  );
}
