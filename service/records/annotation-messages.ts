/*
 * Translates threads, comments and stickers between the records and the protocol's messages, in
 * both directions. On the way out, times become nanoseconds and a shared helper fills in the
 * position. On the way in, the result is a fresh record: it has a new id, its times are back in
 * milliseconds and its text is cut to the allowed length, while creator and order stay as they
 * were sent.
 */
import * as pb from '#protocol';
import {
  type Comment,
  lastOrder,
  MESSAGE_LENGTH,
  type Position,
  type Sticker,
  type Thread,
} from './annotations';
import { newId } from './ids';

/**
 * Times of annotations travel in nanoseconds, for which a number has too few digits. They are
 * rounded up a little, so that whoever divides them gets the very millisecond back.
 */
export const nanoseconds = (time: number) => (time === 0 ? 0 : time * 1_000_000 + 1000);

/**
 * Describes only the setters that are needed, so that thread and sticker messages both fit without
 * a common base class.
 */
interface Positioned {
  setX(x: number): unknown;
  setY(y: number): unknown;
  setMagnetId(magnetId: string): unknown;
  setOffsetX(x: number): unknown;
  setOffsetY(y: number): unknown;
}

/**
 * Changes the message it is given and returns it with its own type, so that callers can go on
 * chaining setters such as setThreadId.
 */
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

/**
 * The last comment order is not sent; copyOfThread works it out again from the comments.
 */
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

/**
 * The localId of a sticker does not travel, so a copy made from this message has none.
 */
export const stickerInfo = (sticker: Sticker) =>
  positioned(new pb.StickerInfo(), sticker.position)
    .setStickerId(sticker.id)
    .setCreator(sticker.creatorId)
    .setCreatedAt(nanoseconds(sticker.createdAt))
    .setUpdateAt(nanoseconds(sticker.updatedAt))
    .setMsg(sticker.message)
    .setOrder(sticker.order);

interface ReadPosition {
  getX(): number;
  getY(): number;
  getMagnetId(): string;
  getOffsetX(): number;
  getOffsetY(): number;
}

const readPosition = (message: ReadPosition): Position => ({
  x: message.getX(),
  y: message.getY(),
  magnetId: message.getMagnetId(),
  offsetX: message.getOffsetX(),
  offsetY: message.getOffsetY(),
});

/**
 * Rounding down drops what nanoseconds added: 5 becomes 5,001,000 and comes back as 5, and 0 stays
 * 0. Present-day times in nanoseconds are so large that neighboring numbers lie 256 apart, which
 * the extra 1000 outweighs.
 */
const milliseconds = (time: number) => Math.floor(time / 1_000_000);
/**
 * Longer text is cut, not refused; the length counts UTF-16 units.
 */
const readMessage = (text: string) => text.slice(0, MESSAGE_LENGTH);

// Boards that come from the same file must not share what is pinned to them.

const copyOfComment = (info: pb.CommentInfo): Comment => ({
  id: newId(),
  creatorId: info.getCreator(),
  createdAt: milliseconds(info.getCreatedAt()),
  editedAt: milliseconds(info.getEditAt()),
  message: readMessage(info.getMsg()),
  order: info.getOrder(),
});

/**
 * Comments are copied first because the last order is taken from them: orders 1 and 4 give 4, and
 * no comments give 0. New comments can then be numbered after the copied ones.
 */
export function copyOfThread(info: pb.ThreadInfo): Thread {
  const comments = info.getCommentsList().map(copyOfComment);
  return {
    id: newId(),
    creatorId: info.getCreator(),
    createdAt: milliseconds(info.getCreatedAt()),
    editedAt: milliseconds(info.getEditAt()),
    updatedAt: milliseconds(info.getUpdateAt()),
    position: readPosition(info),
    message: readMessage(info.getMsg()),
    order: info.getOrder(),
    resolved: info.getResolved(),
    comments,
    lastCommentOrder: lastOrder(comments),
  };
}

/**
 * Keeps the order it had, so whoever adds this to a board has to keep that board's last sticker
 * number at least as high.
 */
export const copyOfSticker = (info: pb.StickerInfo): Sticker => ({
  id: newId(),
  creatorId: info.getCreator(),
  createdAt: milliseconds(info.getCreatedAt()),
  updatedAt: milliseconds(info.getUpdateAt()),
  position: readPosition(info),
  message: readMessage(info.getMsg()),
  order: info.getOrder(),
});
