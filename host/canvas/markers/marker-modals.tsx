/*
 * Places the thread and sticker modals next to the active pin of their kind. Both views wrap the
 * same holder and differ in their marker type and in the part of the window they may use. Each
 * change of camera, markers or modal size computes the place anew and writes it straight to the
 * holder's style, without a React render.
 */
import { type ReactNode, useLayoutEffect, useRef } from 'react';
import type { Point, Rect } from '#drawing';
import type { RCTStickerModalView, RCTThreadModalView } from '#native/views/marker-modals';
import { beside } from './beside';
import { type MarkerType, STICKER, THREAD } from './marker';
import type { Markers } from './markers';
import type { Outlook } from './outlook';

/** What the bars of the interface take of the canvas at its edges, in points. */
const BAR = 64;
const MARGIN = 8;

interface Canvas {
  readonly markers: Markers;
  readonly outlook: Outlook;
}

interface ModalProps {
  readonly canvas: Canvas;
  readonly type: MarkerType;
  /** What remains of the visible canvas for it. */
  readonly within: (clear: Rect) => Rect;
  readonly children: ReactNode;
}

/** Holds its child beside the active marker of a type, and lets touches through beside it. */
function MarkerModal({ canvas, type, within, children }: ModalProps) {
  const { markers, outlook } = canvas;
  const holder = useRef<HTMLDivElement>(null);
  // The last known area of the pin. It outlives the selection, so a modal whose marker is no
  // longer active keeps its place instead of jumping to the middle.
  const marked = useRef<Rect>(undefined);
  // There is no dependency list: each render may bring another first child or another limit, so
  // everything is connected anew after the old connections have ended.
  useLayoutEffect(() => {
    const { current } = holder;
    const child = current?.firstElementChild;
    if (!current || !child) return;
    const place = () => {
      const { active } = markers;
      if (active?.subject.type === type) {
        marked.current = areaOfPin(type, outlook.toWindow(active.footing.at));
      }
      const part = within(outlook.sight.clear);
      // Before any marker of this type has been active, an area without size in the middle of the
      // free part takes its place.
      const marker = marked.current ?? middleOf(part);
      const { width, height } = child.getBoundingClientRect();
      const [x, y] = beside(marker, [width, height], part);
      // The place is in window coordinates, but a transform counts from where the holder would
      // stand. The parent is measured because the holder's own rectangle already includes the last
      // transform.
      const origin = current.parentElement?.getBoundingClientRect();
      current.style.transform = `translate(${x - (origin?.x ?? 0)}px, ${y - (origin?.y ?? 0)}px)`;
    };
    const size = new ResizeObserver(place);
    size.observe(child);
    const ends = [outlook.follow(place), markers.subscribe(place), () => size.disconnect()];
    return () => {
      for (const end of ends) end();
    };
  });
  return (
    <div className="marker-modal">
      <div ref={holder}>{children}</div>
    </div>
  );
}

/**
 * A sticker is centred on its point, while a thread's pin has the point at its lower left corner:
 * at 100, 200 it covers 100 to 136 across and 164 to 200 down.
 */
const areaOfPin = (type: MarkerType, [x, y]: Point): Rect =>
  type === STICKER
    ? { left: x - 20, top: y - 20, right: x + 20, bottom: y + 20 }
    : { left: x, top: y - 36, right: x + 36, bottom: y };

function middleOf({ left, top, right, bottom }: Rect): Rect {
  const [x, y] = [(left + right) / 2, (top + bottom) / 2];
  return { left: x, top: y, right: x, bottom: y };
}

/** Without the bars at the edges, of which the toolbar may stand on either side. */
const withoutBars = (clear: Rect, width: number, [left, right]: Point): Rect => {
  // A clear area without width counts as not known yet, and the full width is used. With a width
  // of 1000 and margins of 64 and 8, that leaves 64 to 992.
  const isKnown = clear.right > clear.left;
  return {
    left: (isKnown ? clear.left : 0) + left,
    right: (isKnown ? clear.right : width) - right,
    top: BAR,
    bottom: window.innerHeight - BAR,
  };
};

export const threadModalView = (canvas: Canvas): typeof RCTThreadModalView =>
  Object.assign(
    ({ children, viewportWidth, toolBarInLeft }: Parameters<typeof RCTThreadModalView>[0]) => (
      <MarkerModal
        canvas={canvas}
        type={THREAD}
        within={(clear) =>
          withoutBars(clear, viewportWidth, toolBarInLeft ? [BAR, MARGIN] : [MARGIN, BAR])
        }
      >
        {children}
      </MarkerModal>
    ),
    { displayName: 'RCTThreadModalView' },
  );

export const stickerModalView = (canvas: Canvas): typeof RCTStickerModalView =>
  Object.assign(
    ({ children }: Parameters<typeof RCTStickerModalView>[0]) => (
      <MarkerModal
        canvas={canvas}
        type={STICKER}
        within={(clear) => withoutBars(clear, window.innerWidth, [BAR, BAR])}
      >
        {children}
      </MarkerModal>
    ),
    { displayName: 'RCTStickerModalView' },
  );
