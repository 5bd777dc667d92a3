import type { ThreadRequest } from '../../model/annotations/requests';
import type { ThreadAnnotation, ThreadReadRecord } from '../../model/annotations/thread-annotation';
import type { ThreadComment } from '../../model/annotations/thread-comment';
import type { Avatar } from '../../model/guests/avatar';
import { action } from './action';
import type { ActionCallback } from './callback';

type NoBody = Record<string, never>;

/** Names a comment in a request to the service, with what is to change. */
export type ThreadCommentRequest<Body> = ThreadRequest<Body> & { commentId: string };

/** What happens inside a comment thread; `resolved` is always the new state. */
export const thread = {
  editMessage: (threadId: string, message: string) =>
    action('THREAD_EDIT_MESSAGE', { threadId, message }),
  resolve: (threadId: string, resolved: boolean) =>
    action('THREAD_RESOLVE', { threadId, resolved }),
  setReadRecord: (readRecord: ThreadReadRecord) => action('THREAD_SET_READ_RECORD', { readRecord }),
  setUnattached: (thread: ThreadAnnotation | null) => action('THREAD_SET_UNATTACHED', { thread }),
  addComment: (comment: ThreadComment) => action('THREAD_ADD_COMMENT', { comment }),
  deleteComment: (threadId: string, commentId: string) =>
    action('THREAD_DELETE_COMMENT', { threadId, commentId }),
  editCommentMessage: (threadId: string, commentId: string, message: string) =>
    action('THREAD_EDIT_COMMENT_MESSAGE', { threadId, commentId, message }),
  /** Keeps what the user has typed and not sent; the empty text forgets it. */
  saveInputMessage: (threadId: string, message: string) =>
    action('THREAD_SAVE_INPUT_MESSAGE', { threadId, message }),

  sagaEditMessage: (threadEdit: ThreadRequest<{ message: string }>, callback?: ActionCallback) =>
    action('SAGA_THREAD_EDIT_MESSAGE', { threadEdit, callback }),
  sagaSetResolved: (thread: ThreadRequest<NoBody>, resolved: boolean, callback?: ActionCallback) =>
    action('SAGA_THREAD_SET_RESOLVED', { thread, resolved, callback }),
  sagaRead: (threadRead: ThreadRequest<{ read_until: number }>, callback?: ActionCallback) =>
    action('SAGA_THREAD_READ', { threadRead, callback }),
  sagaAddComment: (
    commentCreation: ThreadRequest<{ message: string }>,
    user: Avatar,
    callback?: ActionCallback<ThreadComment>,
  ) => action('SAGA_THREAD_ADD_COMMENT', { commentCreation, user, callback }),
  sagaDeleteComment: (commentSelect: ThreadCommentRequest<NoBody>, callback?: ActionCallback) =>
    action('SAGA_THREAD_DELETE_COMMENT', { commentSelect, callback }),
  sagaEditCommentMessage: (
    commentEdit: ThreadCommentRequest<{ message: string }>,
    callback?: ActionCallback,
  ) => action('SAGA_THREAD_EDIT_COMMENT_MESSAGE', { commentEdit, callback }),
};
