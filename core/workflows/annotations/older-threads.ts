// No view starts these any more: `threads.ts` beside it has what comments do now.

import { call, put } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import { Comment, CommentThread, ThreadRecord } from '../../model/comments/comment-thread';
import { actions } from '../../store/actions';
import { shouldUpdateFields } from '../../store/map-state';
import { putIfStillOpen } from '../steps/boards';
import { callInTurn } from '../steps/in-turn';
import { readState } from '../steps/state';
import { changeWhenAccepted, putOwnChange, withNews } from '../steps/with-news';
import { workflow } from '../workflow';

/**
 * The thread is built from the reply and not from the request, as only the service knows its
 * identifier, order and time. It is added and made the current one in the same step.
 */
export const addThread = workflow<'SAGA_ADD_THREAD'>({
  *steps({ createThread, user }) {
    const { reply, news } = yield* withNews(
      call(getApi().createThread, createThread),
      ['DELETE_THREAD', 'SET_COMMENT_THREADS'],
      () => true,
    );
    const { page_id, thread_id, created_at, message, order, resolved } = reply.thread;
    // The magnet fields may be absent from the reply, and a thread without them gets an empty
    // magnet and no offset.
    const { x, y, magnet_id = '', offset_x = 0, offset_y = 0 } = reply.thread;
    const thread = new CommentThread({
      ...{ page_id, thread_id, created_at, message, order, resolved },
      ...{ x, y, magnet_id, offset_x, offset_y },
      creator: user,
      users: [user],
    });
    // News of any kind is collected above and sorted out here, once the identifier is known. A new
    // list counts whatever it holds; a deletion counts only for this thread, so deleting `a` does
    // not keep the new thread `b` out.
    const isTold = news.some(
      (told) => told.type === 'SET_COMMENT_THREADS' || told.threadId === thread_id,
    );
    if (!isTold) {
      yield* putIfStillOpen(
        createThread.boardId,
        actions.comment.addThread(thread),
        actions.comment.setCurrentThreadId(thread_id),
      );
    }
    return thread;
  },
  log: 'create comment error: ',
  errorAs: 'data',
});

export const addComment = workflow<'SAGA_ADD_COMMENT'>({
  *steps({ createComment, user }) {
    const { reply, news } = yield* withNews(
      call(getApi().createComment, createComment),
      ['DELETE_COMMENT', 'SET_COMMENT_THREADS'],
      () => true,
    );
    const { comment } = reply;
    const { thread_id, comment_id, created_at, message, order } = comment;
    const fields = { thread_id, comment_id, created_at, message, order, creator: user };
    // Works as in `addThread`: a comment deleted before its reply arrives is not brought back, and
    // one that a new list may already hold is not added twice.
    const isTold = news.some(
      (told) => told.type === 'SET_COMMENT_THREADS' || told.commentId === comment_id,
    );
    if (!isTold) yield* put(actions.comment.addComment(new Comment(fields)));
    return comment;
  },
  log: 'create comment error: ',
  errorAs: 'data',
});

export const deleteThread = workflow<'SAGA_DELETE_THREAD'>({
  *steps({ thread }) {
    yield* call(getApi().deleteCommentThread, thread);
    // Reached only if the request succeeded; after a refusal the thread stays in the store.
    yield* put(actions.comment.deleteThread(thread.threadId));
  },
  log: 'delete comment error: ',
  errorAs: 'data',
});

export const editThreadMessage = workflow<'SAGE_EDIT_THREAD_MESSAGE'>({
  *steps({ editThread }) {
    // The new text is stored only after the service has accepted it. Edits of one thread's text
    // take turns, so that an earlier one cannot arrive last and win; edits of other threads do not
    // wait.
    yield* changeWhenAccepted(
      callInTurn(`text of ${editThread.threadId}`, () => getApi().editCommentThread(editThread)),
      actions.comment.editThreadMessage(editThread.threadId, editThread.message),
      'SET_COMMENT_THREADS',
    );
  },
  log: 'edit comment error: ',
  errorAs: 'data',
});

export const resolveThread = workflow<'SAGA_RESOLVE_THREAD'>({
  *steps({ thread, resolved }) {
    // `resolved` is the state before the click. With `true`, the store gets `false` and
    // `unresolveThread` is asked. The store changes first, and a refusal does not change it back.
    yield* put(actions.comment.resolveThread(thread.threadId, !resolved));
    const { resolveThread, unresolveThread } = getApi();
    const ask = () => (resolved ? unresolveThread : resolveThread)(thread);
    yield* callInTurn(`state of ${thread.threadId}`, ask);
  },
  log: 'resolve thread error: ',
  errorAs: 'data',
});

export const deleteComment = workflow<'SAGA_DELETE_COMMENT'>({
  *steps({ editComment }) {
    yield* call(getApi().deleteComment, editComment);
    // Needs both identifiers, as the comment is removed from within its thread, and again only
    // after the service has agreed.
    yield* put(actions.comment.deleteComment(editComment.threadId, editComment.commentId));
  },
  log: 'delete comment error: ',
  errorAs: 'data',
});

export const editCommentMessage = workflow<'SAGA_EDIT_COMMENT_MESSAGE'>({
  *steps({ editComment }) {
    const { threadId, commentId, message } = editComment;
    // Like `editThreadMessage`, but queued by comment, so two comments of the same thread can be
    // edited side by side.
    yield* changeWhenAccepted(
      callInTurn(`text of ${commentId}`, () => getApi().editCommentMessage(editComment)),
      actions.comment.editCommentMessage(threadId, commentId, message),
      'SET_COMMENT_THREADS',
    );
  },
  log: 'edit comment error: ',
  errorAs: 'data',
});

export const readThread = workflow<'SAGA_READ_THREAD'>({
  *steps({ readThread }) {
    const { threadId, readUntil } = readThread;
    // `read_until` is what the caller has seen, while `read_at` is this device's clock at the
    // moment of reading.
    const record = { thread_id: threadId, read_until: readUntil, read_at: Date.now() };
    // Stored before the request, so the thread counts as read without waiting for the service, and
    // stays so if the request fails.
    yield* put(actions.comment.setReadRecord(new ThreadRecord(record)));
    yield* call(getApi().readThread, readThread);
  },
  log: 'read comment error: ',
  errorAs: 'data',
});

/** The thread stays where the user put it, also when the service refuses. */
export const moveThread = workflow<'SAGA_MOVE_THREAD'>({
  *steps({ editThread }) {
    const { threadId, x, y, magnetId, offsetX, offsetY } = editThread;
    // The request names these fields in one style and the held threads in another. The same object
    // later serves to check whether the thread is still there.
    const place = { x, y, magnet_id: magnetId, offset_x: offsetX, offset_y: offsetY };
    yield* changeHeld(threadId, place);
    const ask = () => getApi().moveThread(editThread);
    const { thread } = yield* callInTurn(`place of ${threadId}`, ask);
    // Read again after the reply, because the user or the live session may have changed the list
    // while the request waited its turn.
    const { commentThreads } = (yield* readState()).comment;
    const held = commentThreads.find((each) => each.thread_id === threadId);
    // A thread that is elsewhere by now keeps its time, or the live session's news would count as old.
    const isThere = held && !shouldUpdateFields<Partial<CommentThread>>(held, place);
    // If the thread went to 5 and then to 7, the reply to the first move finds it at 7 and leaves
    // its time alone; the reply to the second sets it.
    if (isThere) yield* changeHeld(threadId, { update_at: thread.update_at });
    return thread;
  },
  log: 'move comment error: ',
  errorAs: 'data',
});

/** Changes the record only: the canvas, where the user moves threads, is ahead of it. */
function* changeHeld(threadId: string, fields: Partial<CommentThread>) {
  const { commentThreads } = (yield* readState()).comment;
  // A thread that is not in the store is left out silently, and `moveThread` still sends its
  // request.
  if (!commentThreads.some((thread) => thread.thread_id === threadId)) return;
  // Only the changed thread is cloned; the others are passed on as the same objects.
  const changed = commentThreads.map((thread) =>
    thread.thread_id === threadId ? Object.assign(thread.clone(), fields) : thread,
  );
  // `addThread` and `addComment` take this type of action for news that makes their own reply
  // superfluous, hence `putOwnChange` and not `put`.
  yield* putOwnChange(actions.comment.setCommentThreads(changed));
}
