import {
  type ActionCallback,
  type Annotation,
  type AppState,
  actions,
  annotationType,
  annotationUtils,
  makePerformer,
  type ThreadAnnotation,
  type ThreadComment,
} from '#core';
import { orToldLive } from './lost-answers';
import {
  addAnnotation,
  deleteAnnotation,
  newAnnotation,
  type OrTell,
  openBoardId,
  selfOf,
} from './requests';

const { CommentThread } = annotationType;

/** The texts that tell of failures; every catalogue has them. */
export type ThreadFailure = `comment-${
  | 'add-comment'
  | 'always-show'
  | 'delete-comment'
  | 'edit-comment'
  | 'resolve-thread'}-failed`;

/** A request about a thread; threads of vanished pages can still be answered. */
const about = <Body>(state: AppState, { id, pageId }: ThreadAnnotation, body: Body) => ({
  type: CommentThread,
  boardId: openBoardId(state),
  pageId,
  threadId: id,
  body,
});

/** What views do with threads, in an interface that tells of failures in its own way. */
export const threadOperations = (orTell: OrTell<ThreadFailure>) => ({
  /** The service's answer brings the thread; until then the place stays marked. */
  useAddThreadAnnotation: makePerformer(
    (store, message: string, callback?: ActionCallback<Annotation>) => {
      const state = store.getState();
      const { activePosition } = state.annotation.thread;
      const creation = newAnnotation(state, CommentThread, message, activePosition);
      const { pageId: placeId } = creation;
      const messagesIn = ({ annotation }: AppState) =>
        annotation.thread.annotations.filter(({ pageId }) => pageId === placeId);
      const sending = { text: message, placeId, messagesIn };
      const answer = orTell('comment-add-comment-failed', callback);
      addAnnotation(store, creation, null, orToldLive(store, sending, answer));
    },
  ),

  useDeleteThreadAnnotation: makePerformer(
    (store, { id, pageId }: ThreadAnnotation, callback?: ActionCallback) => {
      const boardId = openBoardId(store.getState());
      const select = annotationUtils.createSelect(CommentThread, boardId, pageId, id);
      deleteAnnotation(store, select, orTell('comment-delete-comment-failed', callback));
    },
  ),

  useAddThreadComment: makePerformer(
    (
      store,
      message: string,
      thread: ThreadAnnotation,
      callback?: ActionCallback<ThreadComment>,
    ) => {
      const state = store.getState();
      const messagesIn = ({ annotation }: AppState) =>
        annotation.thread.annotations.find(({ id }) => id === thread.id)?.comments ?? [];
      const sending = { text: message, placeId: thread.id, messagesIn };
      const answer = orToldLive(store, sending, orTell('comment-add-comment-failed', callback));
      store.dispatch(
        actions.thread.sagaAddComment(about(state, thread, { message }), selfOf(state), answer),
      );
    },
  ),

  useDeleteComment: makePerformer(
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
  ),

  useEditThreadMessage: makePerformer(
    (
      { dispatch, getState },
      thread: ThreadAnnotation,
      message: string,
      callback?: ActionCallback,
    ) => {
      const answer = orTell('comment-edit-comment-failed', callback);
      dispatch(actions.thread.sagaEditMessage(about(getState(), thread, { message }), answer));
    },
  ),

  useEditCommentMessage: makePerformer(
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
  ),

  /** Marks the thread as read as far as it goes. */
  useReadThread: makePerformer(({ dispatch, getState }, thread: ThreadAnnotation) => {
    if (thread.isRead) return;
    dispatch(actions.thread.sagaRead(about(getState(), thread, { read_until: thread.readOrder })));
  }),

  useSetThreadResolved: makePerformer(
    (
      { dispatch, getState },
      thread: ThreadAnnotation,
      resolved: boolean,
      callback?: ActionCallback,
    ) => {
      const answer = orTell('comment-resolve-thread-failed', callback);
      dispatch(actions.thread.sagaSetResolved(about(getState(), thread, {}), resolved, answer));
    },
  ),

  useSetThreadsAlwaysShow: makePerformer(
    ({ dispatch, getState }, alwaysShow: boolean, callback?: ActionCallback) => {
      const answer = orTell('comment-always-show-failed', callback);
      const boardId = openBoardId(getState());
      dispatch(
        actions.annotation.sagaAnnotationAlwaysShow(boardId, CommentThread, alwaysShow, answer),
      );
    },
  ),
});
