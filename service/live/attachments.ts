import * as pb from '#protocol';
import type { User } from '../records/accounts';
import type { Comment, Position, ReadMark, Sticker, Thread } from '../records/annotations';
import { annotatedPages, type Board } from '../records/boards';
import { frameInfo } from '../records/frame-message';
import { useOf } from '../records/uses';
import { avatarUrl } from '../records/wire';
import type { World } from '../records/world';

/**
 * Times of annotations travel in nanoseconds, for which a number has too few digits. They are
 * rounded up a little, so that whoever divides them gets the very millisecond back.
 */
export const nanoseconds = (time: number) => (time === 0 ? 0 : time * 1_000_000 + 1000);

interface Positioned {
  setX(x: number): unknown;
  setY(y: number): unknown;
  setMagnetId(magnetId: string): unknown;
  setOffsetX(x: number): unknown;
  setOffsetY(y: number): unknown;
}

export function positioned<Message extends Positioned>(message: Message, position: Position) {
  message.setX(position.x);
  message.setY(position.y);
  message.setMagnetId(position.magnetId);
  message.setOffsetX(position.offsetX);
  message.setOffsetY(position.offsetY);
  return message;
}

export const commentInfo = (comment: Comment) =>
  new pb.CommentInfo()
    .setCommentId(comment.id)
    .setCreator(comment.creatorId)
    .setCreatedAt(nanoseconds(comment.createdAt))
    .setMsg(comment.message)
    .setEditAt(nanoseconds(comment.editedAt))
    .setOrder(comment.order);

export const threadInfo = (thread: Thread) =>
  positioned(new pb.ThreadInfo(), thread.position)
    .setThreadId(thread.id)
    .setCreator(thread.creatorId)
    .setCreatedAt(nanoseconds(thread.createdAt))
    .setOrder(thread.order)
    .setMsg(thread.message)
    .setResolved(thread.resolved)
    .setEditAt(nanoseconds(thread.editedAt))
    .setUpdateAt(nanoseconds(thread.updatedAt))
    .setCommentsList(thread.comments.map(commentInfo));

export const stickerInfo = (sticker: Sticker) =>
  positioned(new pb.StickerInfo(), sticker.position)
    .setStickerId(sticker.id)
    .setCreator(sticker.creatorId)
    .setCreatedAt(nanoseconds(sticker.createdAt))
    .setUpdateAt(nanoseconds(sticker.updatedAt))
    .setMsg(sticker.message)
    .setOrder(sticker.order);

/** Who wrote something; an account that was deleted leaves its identifier only. */
export function authorInfo(world: World, userId: string): pb.UserDataWithoutEmail {
  const info = new pb.UserDataWithoutEmail().setUserId(userId);
  const user = world.users.get(userId);
  return user ? info.setDisplayName(user.displayName).setAvatarUrl(avatarUrl(world, user)) : info;
}

/** Everything pinned to the pages of a board, with what one user has read of it. */
export function attachmentsOf(world: World, board: Board, user: User): pb.Attachments {
  const pages = annotatedPages(board);
  const threads = pages.flatMap((page) => page.threads);
  const comments = threads.flatMap((thread) => thread.comments);
  const stickers = pages.flatMap((page) => page.stickers);
  const authorIds = new Set([...threads, ...comments, ...stickers].map((each) => each.creatorId));
  return new pb.Attachments()
    .setPageAttachmentsList(
      pages.map((page) =>
        new pb.PageAttachments()
          .setPageId(page.id)
          .setThreadsList(page.threads.map(threadInfo))
          .setStickersList(page.stickers.map(stickerInfo))
          .setFramesList(page.frames.map(frameInfo)),
      ),
    )
    .setUsersList([...authorIds].map((userId) => authorInfo(world, userId)))
    .setUserRecords(readRecords(board, user));
}

function readRecords(board: Board, user: User) {
  const { threadsRead, stickersRead, threadsShow, stickersShow } = useOf(board, user.id);
  return new pb.AttachmentUserRecords()
    .setThreadRecordsList(
      [...threadsRead].map(([threadId, mark]) =>
        marked(new pb.AttachmentUserRecords.ThreadRecord().setThreadId(threadId), mark),
      ),
    )
    .setThreadsShow(threadsShow)
    .setStickersShow(stickersShow)
    .setStickersRecord(
      stickersRead && marked(new pb.AttachmentUserRecords.StickersRecord(), stickersRead),
    );
}

interface Marked {
  setReadUntil(order: number): unknown;
  setReadAt(time: number): unknown;
}

export function marked<Message extends Marked>(message: Message, mark: ReadMark): Message {
  message.setReadUntil(mark.until);
  message.setReadAt(nanoseconds(mark.at));
  return message;
}
