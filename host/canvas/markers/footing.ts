import {
  edgeOf,
  FARTHEST,
  hits,
  isInside,
  nearestOn,
  type PageContent,
  type Point,
  place,
  seenFrom,
  sizeOf,
} from '#drawing';
import * as pb from '#protocol';

/** Where a marker stands. */
export interface Footing {
  readonly at: Point;
  /** The object that carries it along; "0" on free ground. */
  readonly magnetId: string;
  /** Its place as seen from that object. */
  readonly offset: Point;
  /** Of that object at the time, as far as it was there. */
  readonly size?: Point;
}

const NO_MAGNET = '0';

export const isCarried = ({ magnetId }: Footing): boolean => magnetId !== NO_MAGNET;

export const onGround = (at: Point): Footing => ({ at, magnetId: NO_MAGNET, offset: [0, 0] });

/** On the uppermost object that lies there, if there is one. */
export function footingAt(page: PageContent | undefined, at: Point): Footing {
  const under = page
    ?.stacked()
    .findLast((item) => item.content instanceof pb.Magnet && hits(item, at, 0));
  if (!(under?.content instanceof pb.Magnet)) return onGround(at);
  return standing(under.content, under.key, at);
}

const standing = (magnet: pb.Magnet, magnetId: string, at: Point): Footing => ({
  at,
  magnetId,
  offset: seenFrom(magnet, at),
  size: sizeOf(magnet),
});

/**
 * Where it stands by now. Where its object is gone, it stays, and also where that has got more or less
 * room: what it was put beside, such as a line of text, hasn't moved.
 */
export function carried(page: PageContent | undefined, footing: Footing): Footing {
  const magnet = page?.get(footing.magnetId)?.content;
  if (!(magnet instanceof pb.Magnet)) return { ...footing, at: inReach(footing.at) };
  const size = sizeOf(magnet);
  const [width, height] = footing.size ?? size;
  if (width === size[0] && height === size[1]) {
    return { ...footing, size, at: inReach(place(magnet, footing.offset)) };
  }
  const edge = edgeOf(magnet);
  const at = isInside(footing.at, edge) ? footing.at : nearestOn(edge.flat(), footing.at);
  return standing(magnet, footing.magnetId, at);
}

/** Nobody can look farther. This much before the end it is also seen beside panels. */
const REACH = FARTHEST - 5000;
const inReach = ([x, y]: Point): Point => [
  Math.min(Math.max(x, -REACH), REACH),
  Math.min(Math.max(y, -REACH), REACH),
];
