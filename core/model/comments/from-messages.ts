/*
 * Turns protocol messages into comment threads and comments. Messages about a single action are
 * translated one by one, with the creator's details taken from the message itself. The attachments
 * of a whole board are translated together: users and read records are first indexed by
 * identifier, then each thread is built and filled from these indexes. Both ways share the small
 * converters at the top.
 */
import * as pb from '#protocol';
import { compareThreadsBy } from '../annotations/order';
import type { Avatar } from '../guests/avatar';
import { createUserFromCreatorInfo, MakeAvatar } from '../guests/create-avatar';
import { pbTimestampToMilliseconds } from '../message-time';
import { Comment, CommentThread, ThreadRecord } from './comment-thread';

function toThread(info: pb.ThreadInfo, pageId: string, creator: Avatar): CommentThread {
  // Yields a thread without comments whose creator is the sole participant. `readRecord` keeps its
  // default, which makes a new thread read; the loader of whole boards overwrites all three.
  return new CommentThread({
    page_id: pageId,
    thread_id: info.getThreadId(),
    creator,
    created_at: pbTimestampToMilliseconds(info.getCreatedAt()),
    ...toPosition(info),
    message: info.getMsg(),
    order: info.getOrder(),
    resolved: info.getResolved(),
    users: [creator],
  });
}

const toReadRecord = (record: pb.AttachmentUserRecords.ThreadRecord): ThreadRecord =>
  new ThreadRecord({
    thread_id: record.getThreadId(),
    read_until: record.getReadUntil(),
    read_at: pbTimestampToMilliseconds(record.getReadAt()),
  });

/**
 * The names match the fields of CommentThread, so the result can be spread into its constructor.
 */
const toPosition = (info: pb.ThreadInfo | pb.UpdateThread.MoveAction) => ({
  x: info.getX(),
  y: info.getY(),
  magnet_id: info.getMagnetId(),
  offset_x: info.getOffsetX(),
  offset_y: info.getOffsetY(),
});

const toComment = (info: pb.CommentInfo, threadId: string, creator: Avatar): Comment =>
  new Comment({
    thread_id: threadId,
    comment_id: info.getCommentId(),
    creator,
    created_at: pbTimestampToMilliseconds(info.getCreatedAt()),
    message: info.getMsg(),
    order: info.getOrder(),
  });

/**
 * If the message lacks its thread, an empty one stands in and the result is still a thread.
 */
export const createThreadFromAddThread = (action: pb.AddThread, pageId: string): CommentThread =>
  toThread(
    action.getThread() ?? new pb.ThreadInfo(),
    pageId,
    createUserFromCreatorInfo(action.getCreatorInfo()),
  );

export const createCommentFromAddComment = (action: pb.AddComment): Comment =>
  toComment(
    action.getComment() ?? new pb.CommentInfo(),
    action.getThreadId(),
    createUserFromCreatorInfo(action.getCreatorInfo()),
  );

/** Only says which thread moved, where to and when. */
export const createUpdatedThreadFromMoveThread = (
  move: pb.UpdateThread.MoveAction,
  update: pb.UpdateThread,
): CommentThread =>
  new CommentThread({
    thread_id: update.getThreadId(),
    update_at: pbTimestampToMilliseconds(update.getUpdateAt()),
    ...toPosition(move),
  });

const compareThreads = compareThreadsBy<CommentThread>((thread) => thread.created_at);

/** All threads of a board, in display order. */
export function createThreadsFromAttachments(attachments: pb.Attachments): CommentThread[] {
  // A Map keeps the order of insertion, which later becomes the order of a thread's `users`.
  const avatars = new Map(
    attachments.getUsersList().map((user) => [user.getUserId(), createUserFromCreatorInfo(user)]),
  );
  // Without user records this is an empty map, and every thread ends up unread.
  const readRecords = new Map(
    attachments
      .getUserRecords()
      ?.getThreadRecordsList()
      .map((record) => [record.getThreadId(), toReadRecord(record)]),
  );

  const toFullThread = (info: pb.ThreadInfo, pageId: string) => {
    // One placeholder for each thread, shared by all its authors who are not described.
    const unknown = MakeAvatar();
    const avatarOf = (userId: string) => avatars.get(userId) ?? unknown;
    const comments = info.getCommentsList();
    // The thread itself counts as an item here, so its creator takes part even without a comment.
    const involved = new Set([info, ...comments].map((item) => item.getCreator()));
    const thread = toThread(info, pageId, avatarOf(info.getCreator()));
    thread.users = [...avatars.values()].filter(({ userId }) => involved.has(userId));
    thread.comments = comments.map((comment) =>
      toComment(comment, info.getThreadId(), avatarOf(comment.getCreator())),
    );
    // Null has to replace the default record, or a thread of which the service has no record would
    // look read.
    thread.readRecord = readRecords.get(info.getThreadId()) ?? null;
    return thread;
  };

  // `flatMap` makes a new array, so sorting in place leaves the message as it was.
  return attachments
    .getPageAttachmentsList()
    .flatMap((page) => page.getThreadsList().map((info) => toFullThread(info, page.getPageId())))
    .sort(compareThreads);
}
