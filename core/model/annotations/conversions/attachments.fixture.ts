/*
 * Builds protocol messages for the conversion tests from short sketches. `attachments` is the
 * entry point: it turns each sketch into a thread through `threadInfo` and each user id into a
 * described user through `user`, and puts the threads on page `p1`. What a sketch leaves out gets
 * a plain default.
 */
import * as pb from '#protocol';

/** Nanoseconds of a millisecond. */
export const nanoseconds = (milliseconds: number): number => milliseconds * 1_000_000;

interface ThreadSketch {
  id: string;
  /** Milliseconds. */
  at?: number;
  by?: string;
  resolved?: boolean;
  /** Who commented, in order. */
  comments?: string[];
}

/**
 * Comment ids count from 0 but orders from 1: thread `read` with three comments gets `read-0` to
 * `read-2` with orders 1 to 3, so `readUntil` 3 covers them all.
 */
export const threadInfo = ({
  id,
  at = 0,
  by = '',
  resolved = false,
  comments = [],
}: ThreadSketch) =>
  new pb.ThreadInfo()
    .setThreadId(id)
    .setCreator(by)
    .setCreatedAt(nanoseconds(at))
    .setResolved(resolved)
    .setCommentsList(
      comments.map((creator, i) =>
        new pb.CommentInfo()
          .setCommentId(`${id}-${i}`)
          .setCreator(creator)
          .setOrder(i + 1),
      ),
    );

/**
 * The name is the id in capitals, so a test can tell a resolved user from a bare id.
 */
export const user = (userId: string) =>
  new pb.UserDataWithoutEmail().setUserId(userId).setDisplayName(userId.toUpperCase());

/** One page of threads, the users that the service describes, and how far each thread is read. */
export const attachments = (
  threads: ThreadSketch[],
  users: string[] = [],
  readUntil?: Record<string, number>,
) => {
  const message = new pb.Attachments()
    .setPageAttachmentsList([
      new pb.PageAttachments().setPageId('p1').setThreadsList(threads.map(threadInfo)),
    ])
    .setUsersList(users.map(user));
  // Without `readUntil` the message has no user records at all, which differs from records with an
  // empty list.
  if (!readUntil) return message;
  const records = Object.entries(readUntil).map(([id, order]) =>
    new pb.AttachmentUserRecords.ThreadRecord().setThreadId(id).setReadUntil(order),
  );
  return message.setUserRecords(new pb.AttachmentUserRecords().setThreadRecordsList(records));
};
