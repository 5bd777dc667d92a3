/*
 * Turns messages of the service into annotations, comments, read records and moves. A whole board
 * comes through `pbAttachmentsToAnnotations`, which first indexes users and read records by id,
 * then builds threads and stickers page by page, and sorts them at the end. Single events bring
 * their creator's information along, so they need no such index. Parts missing from an event are
 * replaced by empty messages, so a conversion yields an annotation even then.
 */
import * as pb from '#protocol';
import { createUserFromCreatorInfo, MakeAvatar } from '../../guests/create-avatar';
import { pbTimestampToDate, pbTimestampToMilliseconds } from '../../message-time';
import type { AnnotationType } from '../kinds';
import { sortCommentThreads, sortStickers } from '../order';
import { type PositionData, pbInfoToPosition, positionToData } from '../position';
import { StickerAnnotation, type StickersReadRecord } from '../sticker-annotation';
import { ThreadAnnotation, type ThreadReadRecord } from '../thread-annotation';
import { ThreadComment } from '../thread-comment';

interface BoardAnnotations {
  threads: ThreadAnnotation[];
  stickers: StickerAnnotation[];
  /**
   * Null when the service sent no record for stickers.
   */
  stickersReadRecord: StickersReadRecord | null;
}

/** Where somebody has moved an annotation. */
export interface AnnotationMoveUpdate {
  type: AnnotationType;
  id: string;
  /** Milliseconds. */
  update_at: number;
  /**
   * In the REST form, with names such as `magnet_id`, not the form that annotations hold.
   */
  position: PositionData;
}

/**
 * Serves both a live action and a stored record, as it needs only the three getters that they have
 * in common.
 */
export const pbReadThreadActionToRecord = (
  action: pb.UserAttachmentAction.ReadThreadAction | pb.AttachmentUserRecords.ThreadRecord,
): ThreadReadRecord => ({
  threadId: action.getThreadId(),
  readUntil: action.getReadUntil(),
  readAt: pbTimestampToDate(action.getReadAt()),
});

/** All annotations of a board, in display order. */
export function pbAttachmentsToAnnotations(attachments: pb.Attachments): BoardAnnotations {
  // One avatar per user, shared by all that this user made on the board. The list of a thread's
  // users relies on it, since a Set tells objects apart by identity.
  const avatars = new Map(
    attachments.getUsersList().map((user) => [user.getUserId(), createUserFromCreatorInfo(user)]),
  );
  // Users that the service doesn't describe get a new avatar at each call, so two comments by the
  // same missing user count as two participants.
  const avatarOf = (userId: string) => avatars.get(userId) ?? MakeAvatar();

  const userRecords = attachments.getUserRecords();
  // Without user records the list is undefined, and the Map starts empty.
  const readRecords = new Map(
    userRecords
      ?.getThreadRecordsList()
      .map((record) => [record.getThreadId(), pbReadThreadActionToRecord(record)]),
  );

  const toThread = (info: pb.ThreadInfo, pageId: string) => {
    // The creator goes first into the list of users and keeps that place, since a Set holds the
    // order of insertion. Creator ada with comments by bob, ada and bob gives ada, bob.
    const creator = avatarOf(info.getCreator());
    const comments = info
      .getCommentsList()
      .map((comment) =>
        ThreadComment.fromPbData(comment, info.getThreadId(), avatarOf(comment.getCreator())),
      );
    return ThreadAnnotation.fromPbData(info, pageId, creator, {
      users: [...new Set([creator, ...comments.map((comment) => comment.creator)])],
      comments,
      readRecord: readRecords.get(info.getThreadId()) ?? null,
    });
  };

  const pages = attachments.getPageAttachmentsList();
  const threads = pages.flatMap((page) =>
    page.getThreadsList().map((info) => toThread(info, page.getPageId())),
  );
  const stickers = pages.flatMap((page) =>
    page
      .getStickersList()
      .map((info) =>
        StickerAnnotation.fromPbData(info, page.getPageId(), avatarOf(info.getCreator())),
      ),
  );
  // Both sorts work in place on the new arrays, and run only after the pages are merged, so the
  // order holds across the whole board.
  sortCommentThreads(threads);
  sortStickers(stickers);

  const stickersRecord = userRecords?.getStickersRecord();
  const stickersReadRecord = stickersRecord
    ? {
        readUntil: stickersRecord.getReadUntil(),
        readAt: pbTimestampToDate(stickersRecord.getReadAt()),
      }
    : null;
  return { threads, stickers, stickersReadRecord };
}

/** A new thread; its creator alone takes part. */
export const pbAddThreadToAnnotation = (action: pb.AddThread, pageId: string): ThreadAnnotation =>
  ThreadAnnotation.fromPbData(
    action.getThread() ?? new pb.ThreadInfo(),
    pageId,
    createUserFromCreatorInfo(action.getCreatorInfo()),
  );

/**
 * The thread's id is taken from the action and handed over beside the comment.
 */
export const pbAddCommentToComment = (action: pb.AddComment): ThreadComment =>
  ThreadComment.fromPbData(
    action.getComment() ?? new pb.CommentInfo(),
    action.getThreadId(),
    createUserFromCreatorInfo(action.getCreatorInfo()),
  );

/**
 * The caller supplies the page id, as for a new thread.
 */
export const pbAddStickerToAnnotation = (
  action: pb.AddSticker,
  pageId: string,
): StickerAnnotation =>
  StickerAnnotation.fromPbData(
    action.getSticker() ?? new pb.StickerInfo(),
    pageId,
    createUserFromCreatorInfo(action.getCreatorInfo()),
  );

/**
 * `updateAt` is in nanoseconds and comes out in whole milliseconds. The position is always
 * complete: a coordinate that the move lacks is sent as 0, not left out.
 */
export const pbMoveActionToUpdateData = (
  type: AnnotationType,
  move: pb.UpdateThread.MoveAction | pb.UpdateSticker.MoveAction,
  id: string,
  updateAt: number,
): AnnotationMoveUpdate => ({
  type,
  id,
  update_at: pbTimestampToMilliseconds(updateAt),
  position: positionToData(pbInfoToPosition(move)),
});
