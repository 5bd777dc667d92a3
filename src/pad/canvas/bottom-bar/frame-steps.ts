import { useMemo, useRef } from 'react';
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

interface Stand extends FrameStep {
  /** The frames before it on its page. */
  readonly former: readonly string[];
}

/**
 * Where a presentation goes from a frame: over those that are to be skipped. One that it stands on
 * keeps its place, though it is skipped itself, or gone by now.
 */
const stepsAround = memoizeLast((groups: readonly PageFrames[], stand: Stand) => {
  const all = groups.flatMap(({ pageId, frames }) =>
    frames.map(({ frameId, skip }) => ({ pageId, frameId, skip })),
  );
  const isOfPage = ({ pageId }: FrameStep) => pageId === stand.pageId;
  const current = all.findIndex((frame) => isOfPage(frame) && frame.frameId === stand.frameId);
  const isGone = current < 0;
  const former = Math.max(
    all.findIndex(isOfPage) - 1,
    all.findLastIndex((frame) => isOfPage(frame) && stand.former.includes(frame.frameId)),
  );
  const place = isGone ? former + 1 : current;
  const backward: FrameStep | undefined = all.slice(0, place).findLast(isShown);
  const forward: FrameStep | undefined = all.slice(isGone ? place : place + 1).find(isShown);
  return { backward, forward };
});

/** The frame on show, or where it stood if somebody has deleted it. */
function useStand(groups: readonly PageFrames[]): Stand {
  const pageId = useActivePageId();
  const activeFrameId = useActiveFrameId();
  const frames = groups.find((group) => group.pageId === pageId)?.frames;
  const stand = useMemo(() => {
    const ids = (frames ?? []).map(({ frameId }) => frameId);
    const frameId = activeFrameId || OVERVIEW;
    return { pageId, frameId, former: ids.slice(0, Math.max(0, ids.indexOf(frameId))) };
  }, [frames, pageId, activeFrameId]);
  const last = useRef(stand);
  const { current } = last;
  const isGone =
    current.pageId === pageId &&
    (activeFrameId === '' || activeFrameId === current.frameId) &&
    !frames?.some(({ frameId }) => frameId === current.frameId);
  if (!isGone) last.current = stand;
  return last.current;
}

export function useFrameSteps() {
  const groups = useBoardFramesSortedByPages();
  return stepsAround(groups, useStand(groups));
}
