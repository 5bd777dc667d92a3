export { Comment, CommentThread, ThreadRecord } from './comment-thread';
export { CommentBasic, EditComment, EditThread, ReadThread } from './edit-records';
export {
  createCommentFromAddComment,
  createThreadFromAddThread,
  createThreadsFromAttachments,
  createUpdatedThreadFromMoveThread,
} from './from-messages';
