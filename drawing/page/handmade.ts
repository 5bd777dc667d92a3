/*
 * Tries the steps on a draft and measures what comes of them against the limits. Layers and
 * contents are judged one by one, and a single one that fails refuses all the steps.
 */
import type * as pb from '#protocol';
import { HIGHEST_LEAP, MOST_MEMBERS } from '../limits';
import { extentOf } from '../shapes/extent';
import { shownPoints } from '../shapes/shown-points';
import { isTooLong } from '../text/text';
import { textIn } from './change-alike';
import { draftOf } from './draft';
import { type Content, isStroke } from './item';
import type { PageContent } from './page-content';

/**
 * Whether hands could have put on the page what these steps do. What goes beyond that already may
 * still be changed, and deleted.
 */
export function areHandmade(steps: readonly pb.PageEvent[], page: PageContent): boolean {
  // The page itself stays unchanged, so it still tells what was there before.
  const draft = draftOf(steps, page);
  const isInStack = (content: Content) =>
    isNear(content.getOrder(), page.nextOrder(content.getLayerId()));
  const highest = page.layers.at(-1)?.getOrder() ?? 0;
  return (
    !draft.isOverfull &&
    draft.layers.every(
      (layer) =>
        page.layers.includes(layer) ||
        (isNear(layer.getOrder(), highest) && !isTooLong(layer.getName())),
    ) &&
    [...draft.contents].every(([key, content]) => {
      // Nothing under a key means a deletion, which is allowed. Otherwise only something that was
      // beyond the limits before may stay beyond them.
      if (!content || (isHandmade(content) && isInStack(content))) return true;
      const former = page.get(key)?.content;
      return former !== undefined && !(isHandmade(former) && isInStack(former));
    })
  );
}

/**
 * With 5 as the highest, 1,000,000,005 still passes. The lower bound does not move with it.
 */
const isNear = (order: number, highest: number) =>
  order >= -HIGHEST_LEAP && order <= highest + HIGHEST_LEAP;

function isHandmade(content: Content): boolean {
  const isInReach = !extentOf(content).isOutsized;
  if (isStroke(content)) {
    const points = content.getPointsXYList();
    // Seven numbers make three points: a last x without its y is not counted.
    return isInReach && shownPoints(points) === points.length >>> 1;
  }
  const words = textIn(content)?.getContent() ?? content.getSection()?.getTitle() ?? '';
  const isGroupInReach = content.getMemberIdsList().length <= MOST_MEMBERS;
  return isInReach && isGroupInReach && !isTooLong(words);
}
