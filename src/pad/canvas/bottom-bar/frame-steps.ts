import {
  memoizeLast,
  type PageFrames,
  useActiveFrameId,
  useActivePageId,
  useBoardFramesSortedByPages,
} from '#core';

export interface FrameStep {
  readonly pageId: string;
  readonly frameId: string;
}

/** The frame that is shown while none is chosen. */
const OVERVIEW = 'overview';

const isShown = ({ skip }: { skip: boolean }) => !skip;

/**
 * Where a presentation goes from a frame: over those that are to be skipped. One that it stands on
 * keeps its place, though it is skipped itself.
 */
export const stepsAround = memoizeLast(
  (groups: readonly PageFrames[], activePageId: string, activeFrameId: string) => {
    const all = groups.flatMap(({ pageId, frames }) =>
      frames.map(({ frameId, skip }) => ({ pageId, frameId, skip })),
    );
    const current = all.findIndex(
      ({ pageId, frameId }) => pageId === activePageId && frameId === (activeFrameId || OVERVIEW),
    );
    const backward: FrameStep | undefined = all.slice(0, Math.max(0, current)).findLast(isShown);
    const forward: FrameStep | undefined = all.slice(current + 1).find(isShown);
    return { backward, forward };
  },
);

export const useFrameSteps = () =>
  stepsAround(useBoardFramesSortedByPages(), useActivePageId(), useActiveFrameId());
