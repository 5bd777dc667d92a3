/*
 * Lets components read the frames of the open board and dispatch changes to them. Frames are
 * stored in groups, one PageFrames per page, and the readers pick a group by page id or line the
 * groups up with the pages.
 */
import { memoizeLast } from '../../base/memoize-last';
import type { PageInfo } from '../../model/boards/page-info';
import { PageFrame, type PageFrames } from '../../model/frames/page-frame';
import { quill } from '../../store/actions/quill';
import type { AppState } from '../../store/state';
import { makeDispatcher, makeReader } from '../make-accessor';

const framesOf = ({ quill }: Pick<AppState, 'quill'>, id: string): PageFrame[] =>
  quill.frames.find(({ pageId }) => pageId === id)?.frames ?? [];

/**
 * The pages set the order, and the groups are only looked up: groups p2, p1 with pages p1, p2 come
 * out as p1, p2. A page without a group adds nothing, and of two groups for one page the later
 * wins.
 */
const inPageOrder = memoizeLast((groups: PageFrames[], pages: PageInfo[]) => {
  const byPage = new Map(groups.map((group) => [group.pageId, group]));
  return pages.flatMap(({ pageId }) => byPage.get(pageId) ?? []);
});

export const useBoardFrames = makeReader(({ quill }) => quill.frames);
export const usePageFrames = makeReader(framesOf);
export const useBoardFramesSortedByPages = makeReader(({ quill }) =>
  inPageOrder(quill.frames, quill.pages),
);
export const useActiveFrameId = makeReader(({ quill }) => quill.activeFrameId);
/**
 * Looks on the active page only; an active id that belongs to another page yields a blank
 * PageFrame, not undefined.
 */
export const useActiveFrame = makeReader((state) => {
  const { activePageId, activeFrameId } = state.quill;
  const frames = framesOf(state, activePageId);
  return frames.find(({ frameId }) => frameId === activeFrameId) ?? new PageFrame();
});
export const useDeletedFrameIds = makeReader(({ quill }) => quill.deletedFrameIds);
export const useUpdatedFrames = makeReader(({ quill }) => quill.updatedFrames);

export const useSetActiveFrameId = makeDispatcher(quill.setActiveFrameId);
export const useSetAddFrameIndex = makeDispatcher(quill.setAddFrameIndex);
export const useUpdateFrameThumbnail = makeDispatcher(quill.updateFrameThumbnail);
export const useUpdatePageFramesThumbnail = makeDispatcher(quill.updatePageFramesThumbnail);
export const useLoadBoardFrames = makeDispatcher(quill.sagaLoadBoardFrames);
