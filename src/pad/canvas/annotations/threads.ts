import {
  type ActionCallback,
  type Annotation,
  type AppState,
  actions,
  annotationType,
  annotationUtils,
  makePerformer,
  makeReader,
  memoizeLast,
  type ThreadAnnotation,
  type ThreadComment,
  type ThreadListState,
  threadFilterState,
} from '#core';
import {
  addAnnotation,
  deleteAnnotation,
  newAnnotation,
  openBoardId,
  orTell,
  selfOf,
} from './requests';
import { isAnnotationUnattached } from './unattached';

const { CommentThread } = annotationType;

export const useThread = makeReader(({ annotation }) => annotation.thread);

const activeThreadOf = ({ annotation: { thread } }: AppState) =>
  thread.activeId ? thread.annotations.find(({ id }) => id === thread.activeId) : undefined;

export const useActiveThreadAnnotation = makeReader(activeThreadOf);

/** The user has chosen a place and now writes the first words of a thread. */
export const useShowThreadInputModal = makeReader(
  ({ annotation: { thread } }) => thread.activePosition !== null && !thread.activeId,
);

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

/** Stands for a page where the threads of all pages are meant. */
export const ALL_PAGES = 'all';

/** What the side panel tells of the threads of one page or of all. */
export function threadPanelData(
  { annotations, activeId, filterIndex }: ThreadListState,
  pageId: string,
) {
  const all =
    pageId === ALL_PAGES ? annotations : annotations.filter((thread) => thread.pageId === pageId);
  const unresolved = all.filter(({ resolved }) => !resolved);
  // The open thread is being read.
  const unread = all.filter(({ isRead, id }) => !isRead && id !== activeId);
  const { Unresolved, Unread } = threadFilterState;
  const filtered = new Map<number, ThreadAnnotation[]>([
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
  (thread: ThreadListState) => (pageId: string) => threadPanelData(thread, pageId),
);
export const useGetThreadSidePanelData = makeReader(({ annotation }) =>
  panelData(annotation.thread),
);

/** A request about a thread; threads of vanished pages can still be answered. */
const about = <Body>(state: AppState, { id, pageId }: ThreadAnnotation, body: Body) => ({
  type: CommentThread,
  boardId: openBoardId(state),
  pageId,
  threadId: id,
  body,
});

/** The service's answer brings the thread; until then the place stays marked. */
export const useAddThreadAnnotation = makePerformer(
  (store, message: string, callback?: ActionCallback<Annotation>) => {
    const state = store.getState();
    const { activePosition } = state.annotation.thread;
    const creation = newAnnotation(state, CommentThread, message, activePosition);
    addAnnotation(store, creation, null, 'comment-add-comment-failed', callback);
  },
);

export const useDeleteThreadAnnotation = makePerformer(
  (store, { id, pageId }: ThreadAnnotation, callback?: ActionCallback) => {
    const boardId = openBoardId(store.getState());
    const select = annotationUtils.createSelect(CommentThread, boardId, pageId, id);
    deleteAnnotation(store, select, 'comment-delete-comment-failed', callback);
  },
);

export const useAddThreadComment = makePerformer(
  (
    { dispatch, getState },
    message: string,
    thread: ThreadAnnotation,
    callback?: ActionCallback<ThreadComment>,
  ) => {
    const state = getState();
    const answer = orTell('comment-add-comment-failed', callback);
    dispatch(
      actions.thread.sagaAddComment(about(state, thread, { message }), selfOf(state), answer),
    );
  },
);

export const useDeleteComment = makePerformer(
  (
    { dispatch, getState },
    thread: ThreadAnnotation,
    commentId: string,
    callback?: ActionCallback,
  ) => {
    const select = { ...about(getState(), thread, {}), commentId };
    const answer = orTell('comment-delete-comment-failed', callback);
    dispatch(actions.thread.sagaDeleteComment(select, answer));
  },
);

export const useEditThreadMessage = makePerformer(
  (
    { dispatch, getState },
    thread: ThreadAnnotation,
    message: string,
    callback?: ActionCallback,
  ) => {
    const answer = orTell('comment-edit-comment-failed', callback);
    dispatch(actions.thread.sagaEditMessage(about(getState(), thread, { message }), answer));
  },
);

export const useEditCommentMessage = makePerformer(
  (
    { dispatch, getState },
    thread: ThreadAnnotation,
    commentId: string,
    message: string,
    callback?: ActionCallback,
  ) => {
    const edit = { ...about(getState(), thread, { message }), commentId };
    const answer = orTell('comment-edit-comment-failed', callback);
    dispatch(actions.thread.sagaEditCommentMessage(edit, answer));
  },
);

/** Marks the thread as read as far as it goes. */
export const useReadThread = makePerformer(({ dispatch, getState }, thread: ThreadAnnotation) => {
  if (thread.isRead) return;
  dispatch(actions.thread.sagaRead(about(getState(), thread, { read_until: thread.readOrder })));
});

export const useSetThreadResolved = makePerformer(
  (
    { dispatch, getState },
    thread: ThreadAnnotation,
    resolved: boolean,
    callback?: ActionCallback,
  ) => {
    const answer = orTell('comment-resolve-thread-failed', callback);
    dispatch(actions.thread.sagaSetResolved(about(getState(), thread, {}), resolved, answer));
  },
);

export const useSetThreadsAlwaysShow = makePerformer(
  ({ dispatch, getState }, alwaysShow: boolean, callback?: ActionCallback) => {
    const answer = orTell('comment-always-show-failed', callback);
    const boardId = openBoardId(getState());
    dispatch(
      actions.annotation.sagaAnnotationAlwaysShow(boardId, CommentThread, alwaysShow, answer),
    );
  },
);
