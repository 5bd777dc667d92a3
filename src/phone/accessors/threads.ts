/*
 * Joins the shared comment operations to the phone: hooks to read and change threads, the sections
 * of the thread panel, and selection from a list. The panel's data flows from the store through
 * `panelData` to `threadPanelData`, which sorts threads by page before it filters them. Selecting
 * goes the other way, to the canvas, and is put off when the annotation lies on another page.
 */
import { threadOperations } from '#common/annotations/thread-operations';
import { activeThreadOf, threadsOf } from '#common/annotations/thread-state';
import { isAnnotationUnattached } from '#common/annotations/unattached';
import { useSelectionInTime } from '#common/annotations/use-selection-in-time';
import {
  type Annotation,
  actions,
  makePerformer,
  makeReader,
  memoizeLast,
  type PageInfo,
  type ThreadAnnotation,
  threadFilterState,
  turnToPage,
} from '#core';
import { canvasModule } from '#native/canvas/module';
import { T } from '../i18n';
import { usePages } from './state';

export {
  useActiveThreadAnnotation,
  useAreAnnotationsLoaded,
  useShowThreadInputModal,
  useThread,
} from '#common/annotations/thread-state';
export { useIsAnnotationUnattached } from '#common/annotations/unattached';

export { activeThreadOf, isAnnotationUnattached };

/**
 * The operations are made once, when the module loads, with the phone's own translations.
 */
export const {
  useAddThreadAnnotation,
  useDeleteThreadAnnotation,
  useAddThreadComment,
  useDeleteComment,
  useEditThreadMessage,
  useEditCommentMessage,
  useReadThread,
  useSetThreadResolved,
  useSetThreadsAlwaysShow,
} = threadOperations(T);

export const useThreadAnnotations = makeReader(threadsOf);
export const useThreadAlwaysShow = makeReader(({ annotation }) => annotation.thread.alwaysShow);
export const useLastAddedThread = makeReader(({ annotation }) => annotation.thread.lastAdded);
export const useLastUpdatedThread = makeReader(({ annotation }) => annotation.thread.lastUpdated);
export const useLastDeletedThread = makeReader(({ annotation }) => annotation.thread.lastDeleted);

/** The thread whose marker is active on the canvas. */
export const useShowThreadListModal = makeReader((state) => {
  // The thread is given back even when the list shouldn't show, so callers have to check
  // `showListModal` as well. It is false without an active position, and for a thread whose page
  // is gone.
  const activeThread = activeThreadOf(state);
  const showListModal =
    activeThread !== undefined &&
    state.annotation.thread.activePosition !== null &&
    !isAnnotationUnattached(state, activeThread);
  return { showListModal, activeThread };
});

/** Stands for a page where the threads of all pages are meant. */
export const ALL_PAGES = 'all';

export interface ThreadSection {
  readonly key: 'current' | 'other' | 'unattached';
  readonly data: readonly ThreadAnnotation[];
}

/** The threads of one page or of all, those of the others, and those whose page is gone. */
export function threadPanelData(
  annotations: readonly ThreadAnnotation[],
  filterIndex: number,
  pages: readonly PageInfo[],
  pageId: string,
) {
  const isAll = pageId === ALL_PAGES;
  const isAttached = (thread: ThreadAnnotation) =>
    pages.some((page) => page.pageId === thread.pageId);
  // For all pages this takes in every thread, even those whose page is gone, so a thread can
  // appear in all three sections at once.
  const current = annotations.filter((thread) => isAll || thread.pageId === pageId);
  const other = annotations.filter(
    (thread) => isAll || (thread.pageId !== pageId && isAttached(thread)),
  );
  // Doesn't depend on the chosen page: threads without a page are listed whichever page is shown.
  const unattached = annotations.filter((thread) => !isAttached(thread));

  const { Unresolved, Unread } = threadFilterState;
  // Any filter other than Unresolved and Unread lets all threads through. Under Unread, a resolved
  // thread is still listed if it hasn't been read.
  const isListed = ({ resolved, isRead }: ThreadAnnotation) =>
    filterIndex === Unresolved ? !resolved : filterIndex !== Unread || !isRead;
  const sections: ThreadSection[] = [
    { key: 'current', data: current.filter(isListed) },
    { key: 'other', data: other.filter(isListed) },
    { key: 'unattached', data: unattached.filter(isListed) },
  ];
  // The numbers come from `current` before filtering, so they stay the same when the filter
  // changes. Sections left empty by the filter are dropped, and `dataSource` is an empty list if
  // nothing is left.
  return {
    unResolvedNum: current.filter(({ resolved }) => !resolved).length,
    unReadNum: current.filter(({ isRead }) => !isRead).length,
    allNum: current.length,
    dataSource: sections.filter(({ data }) => data.length > 0),
  };
}

/**
 * The page comes last, in a function of its own, because the caller chooses it and it isn't read
 * from the state. The same function is kept while threads, filter and pages stay the same, but
 * each call of it works out the sections anew.
 */
const panelData = memoizeLast(
  (threads: readonly ThreadAnnotation[], filterIndex: number, pages: readonly PageInfo[]) =>
    (pageId: string) =>
      threadPanelData(threads, filterIndex, pages, pageId),
);

export const useGetThreadSidePanelData = makeReader((state) =>
  panelData(threadsOf(state), state.annotation.thread.filterIndex, state.quill.pages),
);

/** Answers whether the annotation has to wait for its page. */
const useSelect = makePerformer((store, annotation: Annotation, activeId: string): boolean => {
  const { dispatch, getState } = store;
  const { id, type, pageId } = annotation;
  const state = getState();
  // There is no page to turn to, so the canvas drops its active marker and the annotation becomes
  // active in the state alone.
  if (isAnnotationUnattached(state, annotation)) {
    canvasModule.cleanActiveAnnotation();
    dispatch(actions.annotation.setActiveId(type, id));
    return false;
  }
  // The marker can't be set yet: the caller has to hold on to the annotation until the page is
  // ready.
  if (pageId !== state.quill.activePageId) {
    turnToPage(store, pageId);
    return true;
  }
  // An annotation that is already active isn't set on the canvas again.
  if (id !== activeId) canvasModule.setActiveAnnotation(id);
  return false;
});

/** Selects what was chosen from a list on the canvas, which may have to turn to its page first. */
export function useOnAnnotationListItemSelect(activeId: string) {
  const select = useSelect();
  const { pageReady } = usePages();
  // Receives the annotation only if `select` has just turned the page. Otherwise it is given
  // undefined, as nothing is left to wait for.
  const selectInTime = useSelectionInTime(pageReady);
  return (annotation: Annotation): void =>
    selectInTime(select(annotation, activeId) ? annotation : undefined);
}
