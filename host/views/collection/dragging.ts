import type { Point } from '#drawing';
import type { CollectionPlace, CollectionSection } from '#native/views/collection';
import type { Flow, Frame } from './flow';
import { canDrag, type Move, moved, type Position, placeAt, positionOf } from './moves';

export interface Dragged {
  readonly from: Position;
  /** How far it has gone from where it stood. */
  readonly by: Point;
  /** What comes of it if it is dropped now. */
  readonly move: Move | undefined;
}

/** The list while nothing is dragged. */
export interface Shown {
  readonly sections: readonly CollectionSection[];
  readonly flow: Flow;
}

export interface DragPlace {
  /** Scrolls what it holds. */
  readonly element: HTMLElement;
  /** Nothing while it may not be changed. */
  shown(): Shown | undefined;
  dragged(dragged: Dragged | undefined): void;
  dropped(move: Move): void;
}

/** Milliseconds for which a finger rests on something before it takes hold of it. */
const HOLD = 300;
/** In points. */
const SLACK = 8;
const EDGE = 56;
const FASTEST_SCROLL = 14;

export interface Drags {
  /** The list holds something else now, or may not be changed any more. */
  refresh(): void;
  stop(): void;
}

interface Hold {
  /** Where it stands changes when others come or go. */
  readonly of: CollectionPlace;
  /** Where in it the pointer took hold. */
  readonly at: Point;
  readonly pointerId: number;
}

/** Lets fingers and the mouse drag items and sections. */
export function followDrags(place: DragPlace): Drags {
  const { element } = place;
  const ended = new AbortController();
  const { signal } = ended;
  let begun: Hold | undefined;
  let pointer: Point = [0, 0];
  let hold: ReturnType<typeof setTimeout> | undefined;
  let dragged: Dragged | undefined;
  let frame = 0;

  const pointIn = ([x, y]: Point): Point => {
    const { left, top } = element.getBoundingClientRect();
    return [x - left + element.scrollLeft, y - top + element.scrollTop];
  };
  const update = () => {
    if (!begun) return;
    const shown = place.shown();
    const from = shown && positionOf(shown.sections, begun.of);
    if (!from) return cancel();
    const [x, y] = pointIn(pointer);
    const [left, top] = cornerOf(shown.flow, from);
    const to = positionAt(shown.flow, [x, y], from);
    dragged = {
      from,
      by: [x - begun.at[0] - left, y - begun.at[1] - top],
      move: to && moved(shown.sections, from, to),
    };
    place.dragged(dragged);
  };
  const take = () => {
    if (!begun) return;
    element.setPointerCapture(begun.pointerId);
    update();
    if (dragged) frame = requestAnimationFrame(scroll);
  };
  /** Near its upper and lower edge the list comes to meet what is dragged. */
  const scroll = () => {
    const { top, bottom } = element.getBoundingClientRect();
    const above = Math.min(pointer[1] - top - EDGE, 0);
    const below = Math.max(pointer[1] - bottom + EDGE, 0);
    const before = element.scrollTop;
    element.scrollTop += ((above + below) / EDGE) * FASTEST_SCROLL;
    if (element.scrollTop !== before) update();
    if (dragged) frame = requestAnimationFrame(scroll);
  };
  const end = () => {
    clearTimeout(hold);
    cancelAnimationFrame(frame);
    begun = undefined;
    dragged = undefined;
  };
  const cancel = () => {
    const wasDragged = dragged !== undefined;
    end();
    if (wasDragged) place.dragged(undefined);
  };

  element.addEventListener(
    'pointerdown',
    ({ target, isPrimary, button, pointerId, pointerType, clientX, clientY }) => {
      const from = target instanceof Element ? positionNamedBy(target) : undefined;
      const shown = place.shown();
      if (!isPrimary || button !== 0 || !from || !shown) return;
      const of = placeAt(shown.sections, from);
      if (!of || !canDrag(shown.sections, from)) return;
      pointer = [clientX, clientY];
      const [x, y] = pointIn(pointer);
      const [left, top] = cornerOf(shown.flow, from);
      begun = { of, at: [x - left, y - top], pointerId };
      if (pointerType !== 'mouse') hold = setTimeout(take, HOLD);
    },
    { signal },
  );
  element.addEventListener(
    'pointermove',
    ({ pointerId, pointerType, clientX, clientY }) => {
      if (pointerId !== begun?.pointerId) return;
      const way = Math.hypot(clientX - pointer[0], clientY - pointer[1]);
      if (dragged) {
        pointer = [clientX, clientY];
        update();
      } else if (way > SLACK) {
        // A finger that moves at once scrolls.
        if (pointerType === 'mouse') take();
        else end();
      }
    },
    { signal },
  );
  element.addEventListener(
    'pointerup',
    () => {
      const last = dragged;
      end();
      if (!last) return;
      swallowClick(element);
      place.dragged(undefined);
      if (last.move) place.dropped(last.move);
    },
    { signal },
  );
  element.addEventListener('pointercancel', cancel, { signal });
  // The browser would scroll, and then take the finger for itself.
  element.addEventListener('touchmove', (event) => dragged && event.preventDefault(), {
    passive: false,
    signal,
  });
  element.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
  return {
    refresh: () => dragged && update(),
    stop() {
      end();
      ended.abort();
    },
  };
}

/** What is let go was not tapped. */
function swallowClick(element: HTMLElement) {
  const stop = (event: Event) => event.stopPropagation();
  element.addEventListener('click', stop, { capture: true, once: true });
  setTimeout(() => element.removeEventListener('click', stop, { capture: true }));
}

/** Cells and headers carry their position as "section" or "section/item". */
function positionNamedBy(target: Element): Position | undefined {
  const name = target.closest<HTMLElement>('[data-position]')?.dataset.position;
  if (name === undefined) return undefined;
  const [section = 0, item] = name.split('/').map(Number);
  return { section, item };
}

function cornerOf({ sections }: Flow, { section, item }: Position): Point {
  const place = sections[section];
  const frame = item === undefined ? undefined : place?.items[item]?.[1];
  return frame ? [frame.left, frame.top] : [0, place?.top ?? 0];
}

/** What stands where something is dropped, or next to there. */
function positionAt({ sections }: Flow, [x, y]: Point, { item }: Position): Position | undefined {
  const section = sections.findIndex(({ top, bottom }) => y >= top && y < bottom);
  const place = sections[section];
  if (!place || item === undefined) return place && { section };
  const distances = place.items.map(([, frame]) => distanceTo(frame, [x, y]));
  const nearest = distances.indexOf(Math.min(...distances));
  return nearest < 0 ? undefined : { section, item: nearest };
}

const distanceTo = ({ left, top, width, height }: Frame, [x, y]: Point) =>
  Math.hypot(Math.max(left - x, 0, x - left - width), Math.max(top - y, 0, y - top - height));
