/*
 * Turns what views do with threads into requests, built from the state at the moment of the call.
 * Most go straight to `askFor` with the words for a failure and the view's callback. New threads
 * and comments take a longer way: their answer passes through `orToldLive`, which can also find
 * the message in the live state, then through `telling`, and the user's own words are marked as
 * read before the view hears of the success.
 */
import {
  type ActionCallback,
  type Annotation,
  type AnnotationPosition,
  type AppState,
  actions,
  annotationType,
  annotationUtils,
  isSamePlace,
  makePerformer,
  type Performing,
  type ThreadAnnotation,
  type ThreadComment,
} from '#core';
import { askFor, telling } from '../ask-for';
import { isThreadBegun } from './drafts';
import { orToldLive } from './lost-answers';
import { newAnnotation, openBoardId, selfOf } from './requests';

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

/**
 * Nobody needs to be told of their own words, though the thread may have been closed before these arrived.
 * `board` is what was open when they were sent.
 */
function readOwnWords({ dispatch, getState }: Performing, board: AppState, threadId: string): void {
  // The thread is looked up in the present state, as `board` dates from before the message was
  // sent. If it is no longer there, nothing is marked.
  const thread = getState().annotation.thread.annotations.find(({ id }) => id === threadId);
  if (!thread || thread.isRead) return;
  const { readRecord, comments, readOrder } = thread;
  // Without a read record the opening message counts as unread too. With `readUntil` at 4 and
  // comments of orders 3, 5 and 6, the last two are left.
  const unread = readRecord
    ? comments.filter(({ order }) => order > readRecord.readUntil)
    : [thread, ...comments];
  const { userId } = selfOf(board);
  // Reading is recorded up to an order, so marking past a single comment by somebody else would
  // hide it from the user. One such comment therefore leaves the thread unread.
  if (!unread.every(({ creator }) => creator.userId === userId)) return;
  dispatch(actions.thread.sagaRead(about(board, thread, { read_until: readOrder })));
}

/**
 * Opens the user's new thread, as its answer would have done that got lost. Its author may meanwhile have left the
 * place, or have begun to write anew.
 */
function openFound(
  { dispatch, getState }: Performing,
  thread: Annotation,
  place: AnnotationPosition | null,
): void {
  const state = getState();
  const { activeId, activePosition } = state.annotation.thread;
  // Each of these means that the user has moved on: a thread is open, the chosen place is another
  // or none, or a new text is begun. Opening the found thread would then take them away from it.
  if (activeId || !isSamePlace(activePosition, place) || isThreadBegun(state)) return;
  dispatch(actions.annotation.add(thread, true));
}

/** What views do with threads, in an interface with texts of its own. */
export const threadOperations = (textOf: (failure: ThreadFailure) => string) => ({
  /** The service's answer brings the thread; until then the place stays marked. */
  useAddThreadAnnotation: makePerformer(
    (store, message: string, callback?: ActionCallback<Annotation>) => {
      // This snapshot is kept for the answer: the user, the board and the chosen place are
      // compared or used later as they were at the sending, whatever has been opened since.
      const state = store.getState();
      const { activePosition } = state.annotation.thread;
      const creation = newAnnotation(state, CommentThread, message, activePosition);
      const { pageId: placeId } = creation;
      // Only threads on the page of the new one are searched, so the same words on another page
      // are not taken for this message.
      const messagesIn = ({ annotation }: AppState) =>
        annotation.thread.annotations.filter(({ pageId }) => pageId === placeId);
      // Runs only when the thread was found in the live state, and after the callback, so that the
      // view can first react to the success.
      const onFound = (thread: Annotation) => openFound(store, thread, activePosition);
      const sending = { text: message, placeId, messagesIn, onFound };
      const answer = telling<Annotation>(
        { failed: textOf('comment-add-comment-failed') },
        (result) => {
          // This comes before the callback, so the request to mark the thread is already
          // dispatched when the view reacts.
          if (result.errMsg === 'success') readOwnWords(store, state, result.data.id);
          callback?.(result);
        },
      );
      // The words for a failure stand with `answer` instead of here, because `orToldLive` decides
      // first. If the answer got lost but the thread is already in the state, `answer` hears of a
      // success.
      askFor(
        store,
        actions.annotation.sagaAddAnnotation(creation, selfOf(state)),
        { failed: null },
        orToldLive(store, sending, answer),
      );
    },
  ),

  useDeleteThreadAnnotation: makePerformer(
    (store, { id, pageId }: ThreadAnnotation, callback?: ActionCallback) => {
      const boardId = openBoardId(store.getState());
      const select = annotationUtils.createSelect(CommentThread, boardId, pageId, id);
      const words = { failed: textOf('comment-delete-comment-failed') };
      askFor(store, actions.annotation.sagaDeleteAnnotation(select), words, callback);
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
      // Reads the thread anew from each state, as the `thread` given by the view doesn't gain
      // comments. If it has vanished, the list is empty and no comment can be found.
      const messagesIn = ({ annotation }: AppState) =>
        annotation.thread.annotations.find(({ id }) => id === thread.id)?.comments ?? [];
      // With the thread's id as the place, the same reply sent to two threads is waited for
      // separately. Nothing needs opening once it is found, so there is no `onFound`.
      const sending = { text: message, placeId: thread.id, messagesIn };
      const answer = telling<ThreadComment>(
        { failed: textOf('comment-add-comment-failed') },
        (result) => {
          if (result.errMsg === 'success') readOwnWords(store, state, thread.id);
          callback?.(result);
        },
      );
      askFor(
        store,
        actions.thread.sagaAddComment(about(state, thread, { message }), selfOf(state)),
        { failed: null },
        orToldLive(store, sending, answer),
      );
    },
  ),

  useDeleteComment: makePerformer(
    (store, thread: ThreadAnnotation, commentId: string, callback?: ActionCallback) => {
      // The body stays empty, as the ids alone say what is to go: `threadId` names the thread and
      // `commentId` the comment in it.
      const select = { ...about(store.getState(), thread, {}), commentId };
      const words = { failed: textOf('comment-delete-comment-failed') };
      askFor(store, actions.thread.sagaDeleteComment(select), words, callback);
    },
  ),

  useEditThreadMessage: makePerformer(
    (store, thread: ThreadAnnotation, message: string, callback?: ActionCallback) => {
      const edit = about(store.getState(), thread, { message });
      const words = { failed: textOf('comment-edit-comment-failed') };
      askFor(store, actions.thread.sagaEditMessage(edit), words, callback);
    },
  ),

  useEditCommentMessage: makePerformer(
    (
      store,
      thread: ThreadAnnotation,
      commentId: string,
      message: string,
      callback?: ActionCallback,
    ) => {
      // The new text travels in the body, while the comment's id stands beside it; without that id
      // the request would name only the thread.
      const edit = { ...about(store.getState(), thread, { message }), commentId };
      const words = { failed: textOf('comment-edit-comment-failed') };
      askFor(store, actions.thread.sagaEditCommentMessage(edit), words, callback);
    },
  ),

  /** Marks the thread as read as far as it goes. */
  useReadThread: makePerformer(({ dispatch, getState }, thread: ThreadAnnotation) => {
    // A thread that is already read causes no request, so views may call this each time they show
    // one.
    if (thread.isRead) return;
    dispatch(actions.thread.sagaRead(about(getState(), thread, { read_until: thread.readOrder })));
  }),

  useSetThreadResolved: makePerformer(
    (store, thread: ThreadAnnotation, resolved: boolean, callback?: ActionCallback) => {
      // `resolved` goes as an argument of its own, so one operation both closes and reopens a
      // thread.
      const meant = about(store.getState(), thread, {});
      const words = { failed: textOf('comment-resolve-thread-failed') };
      askFor(store, actions.thread.sagaSetResolved(meant, resolved), words, callback);
    },
  ),

  useSetThreadsAlwaysShow: makePerformer(
    (store, alwaysShow: boolean, callback?: ActionCallback) => {
      // This applies to the threads of the whole open board, so no page or thread is named.
      const boardId = openBoardId(store.getState());
      askFor(
        store,
        actions.annotation.sagaAnnotationAlwaysShow(boardId, CommentThread, alwaysShow),
        { failed: textOf('comment-always-show-failed') },
        callback,
      );
    },
  ),
});
