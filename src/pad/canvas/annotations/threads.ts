import { threadOperations } from '#common/annotations/thread-operations';
import {
  activeThreadOf,
  threadsOf,
  useActiveThreadAnnotation,
  useAreAnnotationsLoaded,
  useShowThreadInputModal,
  useThread,
} from '#common/annotations/thread-state';
import { isAnnotationUnattached } from '#common/annotations/unattached';
import {
  type AppState,
  makeReader,
  memoizeLast,
  type ThreadAnnotation,
  type ThreadListState,
  threadFilterState,
} from '#core';
import { T } from '../../i18n';

export {
  threadsOf,
  useActiveThreadAnnotation,
  useAreAnnotationsLoaded,
  useShowThreadInputModal,
  useThread,
};

/** The thread to show beside its marker. */
export const useShowThreadListModal = makeReader((state) => {
  const activeThread = activeThreadOf(state);
  const { activePosition, alwaysShow } = state.annotation.thread;
  const showListModal =
    activeThread !== undefined &&
    activePosition !== null &&
    !isAnnotationUnattached(state, activeThread) &&
    (alwaysShow || state.ui.sidePanelVisible);
  return { showListModal, activeThread };
});

/** A thread is open over the canvas, or a place on it waits for the first words of one. */
export function isThreadOpen(state: AppState): boolean {
  const { activeId, activePosition, alwaysShow } = state.annotation.thread;
  if (!activeId) return activePosition !== null;
  return activeThreadOf(state) !== undefined && (alwaysShow || state.ui.sidePanelVisible);
}

/** Stands for a page where the threads of all pages are meant. */
export const ALL_PAGES = 'all';

/** What the side panel tells of the threads of one page or of all. */
export function threadPanelData(
  annotations: readonly ThreadAnnotation[],
  { activeId, filterIndex }: Pick<ThreadListState, 'activeId' | 'filterIndex'>,
  pageId: string,
) {
  const all =
    pageId === ALL_PAGES ? annotations : annotations.filter((thread) => thread.pageId === pageId);
  const unresolved = all.filter(({ resolved }) => !resolved);
  // The open thread is being read.
  const unread = all.filter(({ isRead, id }) => !isRead && id !== activeId);
  const { Unresolved, Unread } = threadFilterState;
  const filtered = new Map<number, readonly ThreadAnnotation[]>([
    [Unresolved, unresolved],
    [Unread, unread],
  ]);
  return {
    unResolvedNum: unresolved.length,
    unReadNum: unread.length,
    allNum: all.length,
    dataSource: filtered.get(filterIndex) ?? all,
  };
}

const panelData = memoizeLast(
  (threads: readonly ThreadAnnotation[], activeId: string | null, filterIndex: number) =>
    (pageId: string) =>
      threadPanelData(threads, { activeId, filterIndex }, pageId),
);
export const useGetThreadSidePanelData = makeReader((state) => {
  const { activeId, filterIndex } = state.annotation.thread;
  return panelData(threadsOf(state), activeId, filterIndex);
});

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
