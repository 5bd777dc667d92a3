import { call, put } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import { ThreadComment } from '../../model/annotations/thread-comment';
import { actions } from '../../store/actions';
import { threadWorkflow } from './annotation-workflow';

export const editMessage = threadWorkflow<'SAGA_THREAD_EDIT_MESSAGE'>('editMessage', {
  *steps({ threadEdit }) {
    yield* call(getApi().editAnnotationThread, threadEdit);
    yield* put(actions.thread.editMessage(threadEdit.threadId, threadEdit.body.message));
  },
  log: 'edit comment error: ',
});

export const setResolved = threadWorkflow<'SAGA_THREAD_SET_RESOLVED'>('setResolved', {
  *steps({ thread, resolved }) {
    const { resolveAnnotationThread, unresolveAnnotationThread } = getApi();
    yield* call(resolved ? resolveAnnotationThread : unresolveAnnotationThread, thread);
    yield* put(actions.thread.resolve(thread.threadId, resolved));
  },
  log: 'resolve thread error: ',
});

/** A thread that was opened counts as read, whether the service learns of it or not. */
export const readThread = threadWorkflow<'SAGA_THREAD_READ'>('read', {
  *steps({ threadRead }) {
    const { threadId, body } = threadRead;
    const readRecord = { threadId, readUntil: body.read_until, readAt: new Date() };
    yield* put(actions.thread.setReadRecord(readRecord));
    yield* call(getApi().readAnnotationThread, threadRead);
  },
  log: 'read comment error: ',
});

export const addComment = threadWorkflow<'SAGA_THREAD_ADD_COMMENT'>('addComment', {
  *steps({ commentCreation, user }) {
    const reply = yield* call(getApi().addThreadComment, commentCreation);
    const comment = ThreadComment.fromResponseData(reply.comment, user);
    yield* put(actions.thread.addComment(comment));
    return comment;
  },
  log: 'create comment error: ',
});

export const deleteComment = threadWorkflow<'SAGA_THREAD_DELETE_COMMENT'>('deleteComment', {
  *steps({ commentSelect }) {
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
      yield* call(getApi().editThreadComment, commentEdit);
      const { threadId, commentId, body } = commentEdit;
      yield* put(actions.thread.editCommentMessage(threadId, commentId, body.message));
    },
    log: 'edit comment error: ',
  },
);
