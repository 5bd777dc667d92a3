import { type PointerEvent, useRef } from 'react';
import type { Point } from '#drawing';
import type { Marker } from './marker';
import type { HeldMarker, Markers } from './markers';
import type { Outlook } from './outlook';

/** How far a touch may slip and still be a tap, in points. */
const slack = (pointerType: string) => (pointerType === 'mouse' ? 4 : 10);

interface Touch {
  readonly begun: Point;
  /** Where the marker stood then. */
  readonly from: Point;
  held?: HeldMarker;
}

/** Lets a marker be tapped and dragged. */
export function useTouch(marker: Marker, markers: Markers, outlook: Outlook) {
  const touch = useRef<Touch>(undefined);
  const isDragged = useRef(false);

  const end = () => {
    touch.current?.held?.drop();
    touch.current = undefined;
  };
  return {
    onPointerDown({ currentTarget, pointerId, isPrimary, button, clientX, clientY }: PointerEvent) {
      isDragged.current = false;
      if (!isPrimary || button !== 0) return;
      currentTarget.setPointerCapture(pointerId);
      touch.current = { begun: [clientX, clientY], from: marker.footing.at };
    },
    onPointerMove({ pointerType, clientX, clientY }: PointerEvent) {
      const { current } = touch;
      if (!current) return;
      const { begun, from } = current;
      const [right, down] = [clientX - begun[0], clientY - begun[1]];
      if (!current.held && Math.hypot(right, down) < slack(pointerType)) return;
      isDragged.current = true;
      current.held ??= markers.hold(marker.id);
      const { zoom } = outlook.sight.camera;
      current.held.moveTo([from[0] + right / zoom, from[1] + down / zoom]);
    },
    onPointerUp: end,
    onPointerCancel: end,
    /** Also comes from the keyboard, and at the end of a drag. */
    onClick() {
      if (!isDragged.current) markers.select(marker.id);
      isDragged.current = false;
    },
  };
}
