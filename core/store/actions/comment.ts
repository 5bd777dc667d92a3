import type { AnnotationPosition } from '../../model/annotations/position';
import type { Comment, CommentThread, ThreadRecord } from '../../model/comments/comment-thread';
import type {
  CommentBasic,
  EditComment,
  EditThread,
  ReadThread,
} from '../../model/comments/edit-records';
import type { Avatar } from '../../model/guests/avatar';
import { action } from './action';
import type { ActionCallback } from './callback';

/** The threads of the older comment service. */
export const comment = {
  /** Where a comment is being placed; null drops it. */
  setCommentPosition: (commentPosition: AnnotationPosition | null) =>
    action('SET_COMMENT_POSITION', { commentPosition }),
  setCommentThreads: (commentThreads: CommentThread[]) =>
    action('SET_COMMENT_THREADS', { commentThreads }),
  setCurrentThreadId: (currentThreadId: string) =>
    action('SET_CURRENT_THREAD_ID', { currentThreadId }),
  setUnattachedComment: (thread: CommentThread | null) =>
    action('SET_UNATTACHED_COMMENT', { thread }),
  addThread: (thread: CommentThread) => action('ADD_THREAD', { thread }),
  deleteThread: (threadId: string) => action('DELETE_THREAD', { threadId }),
  editThreadMessage: (threadId: string, message: string) =>
    action('EDIT_THREAD_MESSAGE', { threadId, message }),
  /** `resolved` is the new state. */
  resolveThread: (threadId: string, resolved: boolean) =>
    action('RESOLVE_THREAD', { threadId, resolved }),
  setReadRecord: (readRecord: ThreadRecord) => action('SET_READ_RECORD', { readRecord }),
  updateThreadsPositionAndMagnet: (updatedThread: CommentThread) =>
    action('UPDATE_THREAD_POSITION_MAGNET', { updatedThread }),
  addComment: (comment: Comment) => action('ADD_COMMENT', { comment }),
  deleteComment: (threadId: string, commentId: string) =>
    action('DELETE_COMMENT', { threadId, commentId }),
  editCommentMessage: (threadId: string, commentId: string, message: string) =>
    action('EDIT_COMMENT_MESSAGE', { threadId, commentId, message }),

  sagaAddThread: (
    createThread: EditThread,
    user: Avatar,
    callback?: ActionCallback<CommentThread>,
  ) => action('SAGA_ADD_THREAD', { createThread, user, callback }),
  sagaDeleteThread: (thread: CommentBasic, callback?: ActionCallback) =>
    action('SAGA_DELETE_THREAD', { thread, callback }),
  /** The type's first word is spelled so on both sides. */
  sagaEditThreadMessage: (editThread: EditThread, callback?: ActionCallback) =>
    action('SAGE_EDIT_THREAD_MESSAGE', { editThread, callback }),
  /** `resolved` is the present state; the workflow sets the opposite. */
  sagaResolveThread: (thread: CommentBasic, resolved: boolean, callback?: ActionCallback) =>
    action('SAGA_RESOLVE_THREAD', { thread, resolved, callback }),
  sagaReadThread: (readThread: ReadThread, callback?: ActionCallback) =>
    action('SAGA_READ_THREAD', { readThread, callback }),
  /** Hands back the thread as the service sends it. */
  sagaMoveThread: (editThread: EditThread, callback?: ActionCallback<unknown>) =>
    action('SAGA_MOVE_THREAD', { editThread, callback }),
  /** Hands back the comment as the service sends it. */
  sagaAddComment: (createComment: EditComment, user: Avatar, callback?: ActionCallback<unknown>) =>
    action('SAGA_ADD_COMMENT', { createComment, user, callback }),
  sagaDeleteComment: (editComment: EditComment, callback?: ActionCallback) =>
    action('SAGA_DELETE_COMMENT', { editComment, callback }),
  sagaEditCommentMessage: (editComment: EditComment, callback?: ActionCallback) =>
    action('SAGA_EDIT_COMMENT_MESSAGE', { editComment, callback }),
};
