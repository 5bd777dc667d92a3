import * as pb from '#protocol';

/** Objects and strokes share the stacks of their layers. */
export type Content = pb.Magnet | pb.DrawPath.Stroke;

/** Something that stands on a page. It never changes: a changed one takes its place. */
export interface Item {
  /** Unlike the identifiers of objects and strokes, no two keys of a page are equal. */
  readonly key: string;
  readonly content: Content;
  /** Counts what was ever added to the page: the later one covers the earlier one. */
  readonly heard: number;
}

export const isMagnet = (content: Content): content is pb.Magnet => content instanceof pb.Magnet;
export const isStroke = (content: Content): content is pb.DrawPath.Stroke => !isMagnet(content);

/** It fades by itself, and never comes to stand on the page. */
export const isLight = (stroke: pb.DrawPath.Stroke | undefined): boolean =>
  stroke?.getBrush() === pb.DrawPath.Brush.LASER ||
  stroke?.getBrush() === pb.DrawPath.Brush.POINT_LASER;

export const magnetKey = (magnetId: string) => magnetId;
export const strokeKey = (strokeId: number) => `stroke ${strokeId}`;

export const keyOf = (content: Content): string =>
  isMagnet(content) ? magnetKey(content.getMagnetId()) : strokeKey(content.getId());

/** Tells which of two items of one layer covers the other: a positive number for the first. */
export const compareItems = (a: Item, b: Item): number =>
  a.content.getOrder() - b.content.getOrder() ||
  kindOrder(a) - kindOrder(b) ||
  a.heard - b.heard ||
  (a.key === b.key ? 0 : a.key < b.key ? -1 : 1);

/** At equal places objects lie below strokes. */
const kindOrder = ({ content }: Item) => (isMagnet(content) ? 0 : 1);
