/*
 * Works out from the current selection where it can be taken hold of, and finds the handle that a
 * touch means. Each handle carries its place on the page and makes the tool that does the change.
 * A lone line offers its two ends, a lone object without picture or text is stretched by its
 * corners, and anything else is enlarged by them. Lengths given in points of the view are divided
 * by the zoom, so they look the same at any scale.
 */
import { endsOf, type Point } from '#drawing';
import * as pb from '#protocol';
import type { Desk } from '../tools/desk';
import type { Tool, Touch } from '../tools/tool';
import { FRAME_GAP, isWithin, outOf } from './frame';
import { Enlarge } from './reshaping/enlarge';
import { LineEnd } from './reshaping/line-end';
import { Stretch } from './reshaping/stretch';
import { Turn } from './reshaping/turn';

/** Where a selection is taken hold of to change it. */
export interface Handle {
  /** On the page. */
  readonly at: Point;
  readonly kind: 'corner' | 'side' | 'turn';
  /**
   * The tool works with the frame and object as they were when the handles were listed, so list
   * them again after a change.
   */
  take(): Tool;
}

/**
 * Directions from the centre along the frame's own sides, not lengths. The first is the one that a
 * small selection keeps.
 */
const CORNERS: readonly Point[] = [
  [1, 1],
  [-1, 1],
  [-1, -1],
  [1, -1],
];
/**
 * A small text keeps only the second, as its one remaining corner is on the side of the first.
 */
const SIDES: readonly Point[] = [
  [1, 0],
  [-1, 0],
];
/** In points of the view: on something smaller there is no room for four corners. */
const ROOM = 44;
const TURN_DISTANCE = 30;

export function handlesOf(desk: Desk): readonly Handle[] {
  const { selection, viewport } = desk;
  const { frame, items } = selection;
  if (!frame) return [];
  const only = items.length === 1 ? items[0]?.content : undefined;
  const magnet = only instanceof pb.Magnet ? only : undefined;
  const line = magnet?.getConnector();
  if (magnet && line) {
    return endsOf(magnet, line).map((at, index) => ({
      at,
      kind: 'corner',
      take: () => new LineEnd(desk, magnet, line, index === 0),
    }));
  }

  const { zoom } = viewport.camera;
  // A frame of 160 by 80 at a zoom of 0.5 is 40 points high, less than 44, and so counts as small.
  const isSmall = Math.min(frame.width, frame.height) * zoom < ROOM;
  // Undefined for strokes and for several things, which therefore are enlarged.
  const hasFreeSides = magnet && !magnet.hasImage() && !magnet.hasText();
  const gap = FRAME_GAP / zoom;
  const on = ([x, y]: Point): Point =>
    outOf(frame, [(frame.width / 2 + gap) * x, (frame.height / 2 + gap) * y]);
  const stretching = (handle: Point, kind: Handle['kind']): readonly Handle[] =>
    magnet ? [{ at: on(handle), kind, take: () => new Stretch(desk, magnet, frame, handle) }] : [];
  const enlarging = (corner: Point): readonly Handle[] => [
    { at: on(corner), kind: 'corner', take: () => new Enlarge(desk, frame, corner) },
  ];
  // A text of ordinary size gets four corners, two sides and the turning handle; a small one gets
  // one of each.
  return [
    ...(isSmall ? CORNERS.slice(0, 1) : CORNERS).flatMap((corner) =>
      hasFreeSides ? stretching(corner, 'corner') : enlarging(corner),
    ),
    ...(magnet?.hasText() ? SIDES : [])
      .slice(isSmall ? 1 : 0)
      .flatMap((side) => stretching(side, 'side')),
    {
      at: outOf(frame, [0, frame.height / 2 + TURN_DISTANCE / zoom]),
      kind: 'turn',
      take: () => new Turn(desk, frame),
    },
  ];
}

/** Fingers cover what they want to take hold of. Within the frame they may also mean what it holds. */
const EASE = { beside: 1.6, within: 0.8 };

/**
 * With a reach of 10, a handle is found less than 16 away from outside the frame, but less than 8
 * from inside. Without a frame there are no handles, hence no result.
 */
export function handleAt(desk: Desk, { point, reach }: Touch): Handle | undefined {
  const distance = ({ at }: Handle) => Math.hypot(at[0] - point[0], at[1] - point[1]);
  const [nearest] = handlesOf(desk).toSorted((a, b) => distance(a) - distance(b));
  const { frame } = desk.selection;
  const ease = frame && isWithin(frame, point, 0) ? EASE.within : EASE.beside;
  return nearest && distance(nearest) < reach * ease ? nearest : undefined;
}

/** The frame of a line holds much that is not the line. */
export const isFramed = (items: readonly { readonly content: unknown }[]): boolean => {
  const [first] = items;
  return !(
    items.length === 1 &&
    first?.content instanceof pb.Magnet &&
    first.content.hasConnector()
  );
};
