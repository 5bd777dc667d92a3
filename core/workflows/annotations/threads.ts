/*
 * Carries changes of comment threads to the service and into the store. Edits of a text and of the
 * resolved state hand changeWhenAccepted a request in turn, the store action that follows it, and
 * the type of news that bears on the same data. Deleting a comment changes the store after the
 * request and reading a thread before it, while adding a comment first weighs the news that came
 * along with the reply.
 */
import { call, put } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import { ThreadComment } from '../../model/annotations/thread-comment';
import { actions } from '../../store/actions';
import { callInTurn } from '../steps/in-turn';
import { changeWhenAccepted, withNews } from '../steps/with-news';
import { threadWorkflow } from './annotation-workflow';

export const editMessage = threadWorkflow<'SAGA_THREAD_EDIT_MESSAGE'>('editMessage', {
  *steps({ threadEdit }) {
    const { threadId, body } = threadEdit;
    yield* changeWhenAccepted(
      callInTurn(`text of ${threadId}`, () => getApi().editAnnotationThread(threadEdit)),
      actions.thread.editMessage(threadId, body.message),
      'ANNOTATION_SET_ANNOTATIONS',
    );
  },
  log: 'edit comment error: ',
});

export const setResolved = threadWorkflow<'SAGA_THREAD_SET_RESOLVED'>('setResolved', {
  *steps({ thread, resolved }) {
    // Both methods are read when the steps begin, so a request that waits for its turn still goes
    // to the API of that moment. They are called without their object and must not rely on "this".
    const { resolveAnnotationThread, unresolveAnnotationThread } = getApi();
    const ask = () => (resolved ? resolveAnnotationThread : unresolveAnnotationThread)(thread);
    yield* changeWhenAccepted(
      callInTurn(`state of ${thread.threadId}`, ask),
      actions.thread.resolve(thread.threadId, resolved),
      'ANNOTATION_SET_ANNOTATIONS',
    );
  },
  log: 'resolve thread error: ',
});

/** A thread that was opened counts as read, whether the service learns of it or not. */
export const readThread = threadWorkflow<'SAGA_THREAD_READ'>('read', {
  *steps({ threadRead }) {
    const { threadId, body } = threadRead;
    const readRecord = { threadId, readUntil: body.read_until, readAt: new Date() };
    // Stored ahead of the request, so an error thrown by the call leaves the record in place.
    yield* put(actions.thread.setReadRecord(readRecord));
    yield* call(getApi().readAnnotationThread, threadRead);
  },
  log: 'read comment error: ',
  repeatsUntilAnswered: ({ threadRead }) => threadRead.threadId,
});

export const addComment = threadWorkflow<'SAGA_THREAD_ADD_COMMENT'>('addComment', {
  *steps({ commentCreation, user }) {
    const { reply, news } = yield* withNews(
      call(getApi().addThreadComment, commentCreation),
      ['THREAD_DELETE_COMMENT', 'ANNOTATION_SET_ANNOTATIONS'],
      () => true,
    );
    const comment = ThreadComment.fromResponseData(reply.comment, user);
    // A new set of annotations, or news that this very comment was deleted, outdates the reply. If
    // the reply brings c8 and the only news is the deletion of c7, isTold is false and c8 is
    // added.
    const isTold = news.some(
      (told) => told.type === 'ANNOTATION_SET_ANNOTATIONS' || told.commentId === comment.commentId,
    );
    if (!isTold) yield* put(actions.thread.addComment(comment));
    return comment;
  },
  log: 'create comment error: ',
});

export const deleteComment = threadWorkflow<'SAGA_THREAD_DELETE_COMMENT'>('deleteComment', {
  *steps({ commentSelect }) {
    // A call that throws ends the steps here, and the comment stays in the store.
    yield* call(getApi().deleteThreadComment, commentSelect);
    const { threadId, commentId } = commentSelect;
    yield* put(actions.thread.deleteComment(threadId, commentId));
  },
  log: 'delete comment error: ',
});

export const editCommentMessage = threadWorkflow<'SAGA_THREAD_EDIT_COMMENT_MESSAGE'>(
  'editCommentMessage',
  {
    *steps({ commentEdit }) {
      const { threadId, commentId, body } = commentEdit;
      yield* changeWhenAccepted(
        callInTurn(`text of ${commentId}`, () => getApi().editThreadComment(commentEdit)),
        actions.thread.editCommentMessage(threadId, commentId, body.message),
        'ANNOTATION_SET_ANNOTATIONS',
      );
    },
    log: 'edit comment error: ',
  },
);
