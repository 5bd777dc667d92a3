import type * as pb from '#protocol';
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
  const draft = draftOf(steps, page);
  return (
    !draft.isOverfull &&
    [...draft.contents].every(([key, content]) => {
      if (!content || isHandmade(content)) return true;
      const former = page.get(key)?.content;
      return former !== undefined && !isHandmade(former);
    })
  );
}

function isHandmade(content: Content): boolean {
  const isInReach = !extentOf(content).isOutsized;
  if (isStroke(content)) {
    const points = content.getPointsXYList();
    return isInReach && shownPoints(points) === points.length >>> 1;
  }
  return isInReach && !isTooLong(textIn(content)?.getContent() ?? '');
}
