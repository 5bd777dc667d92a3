import * as pb from '#protocol';
import type { User } from '../records/accounts';
import { nanoseconds } from '../records/annotation-messages';
import type { ReadMark } from '../records/annotations';
import { annotatedPages, type Board } from '../records/boards';
import { pageAttachments } from '../records/page-attachments';
import { NOBODY, pinnedTo } from '../records/pinned';
import { useOf } from '../records/uses';
import { avatarUrl } from '../records/wire';
import type { World } from '../records/world';
import { fittingPages } from './fitting-pages';

/** Who wrote something; an account that was deleted leaves its identifier only. */
export function authorInfo(world: World, userId: string): pb.UserDataWithoutEmail {
  const info = new pb.UserDataWithoutEmail().setUserId(userId);
  const user = world.users.get(userId);
  return user ? info.setDisplayName(user.displayName).setAvatarUrl(avatarUrl(world, user)) : info;
}

/** What is pinned to the pages of a board, with what one user has read of it. */
export function attachmentsOf(world: World, board: Board, user: User): pb.Attachments {
  const pages = fittingPages(annotatedPages(board));
  const authorIds = new Set(pinnedTo(pages).map((each) => each.creatorId));
  authorIds.delete(NOBODY);
  return new pb.Attachments()
    .setPageAttachmentsList(pages.map(pageAttachments))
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
