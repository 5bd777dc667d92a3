/*
 * Builds addresses as a chain: a comment's starts with its thread's, and that with its page's, so
 * a change in `pagePath` reaches all three.
 */
import { path } from '../../request/url';
import type { PageRef } from '../refs';

export interface ThreadRef extends PageRef {
  threadId: string;
}
export interface CommentRef extends ThreadRef {
  commentId: string;
}

export const pagePath = ({ boardId, pageId }: PageRef) =>
  path`/attachments/board/${boardId}/page/${pageId}`;

export const threadPath = (thread: ThreadRef) =>
  pagePath(thread) + path`/thread/${thread.threadId}`;

export const commentPath = (comment: CommentRef) =>
  threadPath(comment) + path`/comment/${comment.commentId}`;
