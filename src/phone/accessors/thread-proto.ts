/*
 * Translates a comment thread into the protocol's message through chained setters, with position
 * and offset as separate points.
 */
import type { CommentThread } from '#core';
import { ThreadConfigs } from '#protocol';

const { ThreadConfig } = ThreadConfigs;
const { Position, ThreadState } = ThreadConfig;

const positionAt = (x: number, y: number) => new Position().setX(x).setY(y);

/** A thread of the older comment service, as the canvas wants it. */
export function createThreadProto(thread: CommentThread) {
  // Counts only for an unresolved thread: RESOLVED takes precedence below, so a resolved thread
  // doesn't tell whether it was read.
  const read = thread.isRead ? ThreadState.READ : ThreadState.UNREAD;
  return new ThreadConfig()
    .setOrder(thread.order)
    .setMagnetId(thread.magnet_id)
    .setState(thread.resolved ? ThreadState.RESOLVED : read)
    .setPosition(positionAt(thread.x, thread.y))
    .setOffset(positionAt(thread.offset_x, thread.offset_y))
    .setThreadId(thread.thread_id);
}
