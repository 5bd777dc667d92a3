import { FARTHEST, hits, type PageContent, type Point, place, seenFrom } from '#drawing';
import * as pb from '#protocol';

/** Where a marker stands. */
export interface Footing {
  readonly at: Point;
  /** The object that carries it along; "0" on free ground. */
  readonly magnetId: string;
  /** Its place as seen from that object. */
  readonly offset: Point;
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
  return { at, magnetId: under.key, offset: seenFrom(under.content, at) };
}

/** Where it stands by now. Where its object is gone, it stays. */
export function carried(page: PageContent | undefined, footing: Footing): Footing {
  const magnet = page?.get(footing.magnetId)?.content;
  const [x, y] = magnet instanceof pb.Magnet ? place(magnet, footing.offset) : footing.at;
  return { ...footing, at: [inReach(x), inReach(y)] };
}

/** Nobody can look farther. This much before the end it is also seen beside panels. */
const REACH = FARTHEST - 5000;
const inReach = (at: number) => Math.min(Math.max(at, -REACH), REACH);
