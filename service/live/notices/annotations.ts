/*
 * Tells connected clients what happened to the frames, threads, comments and stickers of a page.
 * Each notice turns one change into a protocol message and passes it to a helper, which wraps it
 * in an update that names the page and sends it to those who have the board open. Reading a thread
 * is the exception: it concerns a single user and goes to that user's own connections.
 */
import * as pb from '#protocol';
import {
  commentInfo,
  nanoseconds,
  positioned,
  stickerInfo,
  threadInfo,
} from '../../records/annotation-messages';
import type { Thread } from '../../records/annotations';
import type { Board } from '../../records/boards';
import { frameInfo } from '../../records/frame-message';
import type { Page } from '../../records/pages';
import { authorInfo, marked } from '../attachments';
import { userMessage } from '../envelopes';
import { guestsOf, type Live, tell, tellBoard } from '../live';
import type { Notices } from './index';

interface OnPage {
  readonly board: Board;
  readonly page: Page;
}

/**
 * Sets the one action that an update carries; what it returns is ignored.
 */
type Fill<Update> = (update: Update) => unknown;

/**
 * The update is filled before tellBoard is called, so the callback given there merely attaches it.
 */
function tellFrames(live: Live, { board, page }: OnPage, fill: Fill<pb.FrameUpdate>) {
  const update = new pb.FrameUpdate().setPageId(page.id);
  fill(update);
  tellBoard(live, board, (event) => event.setUpdateFrame(update));
}

function tellComments(live: Live, { board, page }: OnPage, fill: Fill<pb.CommentUpdate>) {
  const update = new pb.CommentUpdate().setPageId(page.id);
  fill(update);
  tellBoard(live, board, (event) => event.setUpdateComment(update));
}

/**
 * For changes to a thread that exists already. It adds one more layer: a move, for instance,
 * stands in an UpdateThread, that in a CommentUpdate, and that in the board's event. The thread's
 * id and time of change are set here, so the notices supply just the action.
 */
function tellThread(
  live: Live,
  change: OnPage & { readonly thread: Thread },
  fill: Fill<pb.UpdateThread>,
) {
  const { id, updatedAt } = change.thread;
  const thread = new pb.UpdateThread().setThreadId(id).setUpdateAt(nanoseconds(updatedAt));
  fill(thread);
  tellComments(live, change, (update) => update.setUpdateThread(thread));
}

function tellStickers(live: Live, { board, page }: OnPage, fill: Fill<pb.StickerUpdate>) {
  const update = new pb.StickerUpdate().setPageId(page.id);
  fill(update);
  tellBoard(live, board, (event) => event.setUpdateSticker(update));
}

/**
 * The satisfies clause checks the names and gives the parameters their types from Notices, yet the
 * object keeps its own exact type, with just the notices that it has.
 */
export const annotationNotices = {
  frameAdded(live, change) {
    const added = new pb.AddFrame().setFrame(frameInfo(change.frame)).setIndex(change.index);
    tellFrames(live, change, (update) => update.setAddFrame(added));
  },
  frameChanged(live, change) {
    const changed = new pb.UpdateFrame().setFrame(frameInfo(change.frame));
    tellFrames(live, change, (update) => update.setUpdateFrame(changed));
  },
  frameDeleted(live, change) {
    const deleted = new pb.DeleteFrame().setFrameId(change.frame.id);
    tellFrames(live, change, (update) => update.setDeleteFrame(deleted));
  },
  framesReordered(live, change) {
    // Sends the complete order as it stands on the page now, not the single move that led to it.
    const order = new pb.ReorderFrames().setFrameIdsList(change.page.frames.map(({ id }) => id));
    tellFrames(live, change, (update) => update.setReorderFrames(order));
  },

  threadAdded(live, change) {
    // The author's details travel along with the thread, as they do with new comments and
    // stickers.
    const added = new pb.AddThread()
      .setThread(threadInfo(change.thread))
      .setCreatorInfo(authorInfo(live.world, change.thread.creatorId));
    tellComments(live, change, (update) => update.setAddThread(added));
  },
  threadDeleted(live, change) {
    const deleted = new pb.DeleteThread().setThreadId(change.thread.id);
    tellComments(live, change, (update) => update.setDeleteThread(deleted));
  },
  threadMoved(live, change) {
    // The position is read from the thread itself, so the change must have been made before it is
    // announced.
    const move = positioned(new pb.UpdateThread.MoveAction(), change.thread.position);
    tellThread(live, change, (thread) => thread.setMove(move));
  },
  threadEdited(live, change) {
    const edit = new pb.UpdateThread.EditMessageAction()
      .setMsg(change.thread.message)
      .setEditAt(nanoseconds(change.thread.editedAt));
    tellThread(live, change, (thread) => thread.setEditMessage(edit));
  },
  threadResolved(live, change) {
    const resolve = new pb.UpdateThread.ResolveAction().setResolved(change.thread.resolved);
    tellThread(live, change, (thread) => thread.setResolve(resolve));
  },
  // Reaches all connections of the reader, whichever board they show. That is why the action names
  // the board and the page itself, which the other notices leave to their helpers. Nobody else
  // learns of it.
  threadRead(live, { board, page, thread, userId, mark }) {
    const read = new pb.UserAttachmentAction.ReadThreadAction().setThreadId(thread.id);
    const action = new pb.UserAttachmentAction()
      .setBoardId(board.id)
      .setPageId(page.id)
      .setReadThread(marked(read, mark));
    const message = userMessage(userId, (event) => event.setAttachmentAction(action));
    tell(live, guestsOf(live, userId), message);
  },
  commentAdded(live, change) {
    // A comment is found through its thread, so each comment notice carries the thread's id.
    const added = new pb.AddComment()
      .setThreadId(change.thread.id)
      .setComment(commentInfo(change.comment))
      .setCreatorInfo(authorInfo(live.world, change.comment.creatorId));
    tellComments(live, change, (update) => update.setAddComment(added));
  },
  commentEdited(live, change) {
    const edit = new pb.UpdateComment.EditMessageAction()
      .setMsg(change.comment.message)
      .setEditAt(nanoseconds(change.comment.editedAt));
    // Built here and not by tellThread, because the edit belongs to the comment: the thread's own
    // time of change is not sent.
    const changed = new pb.UpdateComment()
      .setThreadId(change.thread.id)
      .setCommentId(change.comment.id)
      .setEditMessage(edit);
    tellComments(live, change, (update) => update.setUpdateComment(changed));
  },
  commentDeleted(live, change) {
    const deleted = new pb.DeleteComment()
      .setThreadId(change.thread.id)
      .setCommentId(change.comment.id);
    tellComments(live, change, (update) => update.setDeleteComment(deleted));
  },

  stickerAdded(live, change) {
    // The local id comes from the change and is no part of the sticker's own record.
    const added = new pb.AddSticker()
      .setSticker(stickerInfo(change.sticker))
      .setLocalId(change.localId)
      .setCreatorInfo(authorInfo(live.world, change.sticker.creatorId));
    tellStickers(live, change, (update) => update.setAddSticker(added));
  },
  stickerMoved(live, change) {
    // A sticker has no helper like tellThread, so its id and time of change are set here next to
    // the move.
    const { id, updatedAt, position } = change.sticker;
    const moved = new pb.UpdateSticker()
      .setStickerId(id)
      .setMove(positioned(new pb.UpdateSticker.MoveAction(), position))
      .setUpdateAt(nanoseconds(updatedAt));
    tellStickers(live, change, (update) => update.setUpdateSticker(moved));
  },
  stickerDeleted(live, change) {
    const deleted = new pb.DeleteSticker().setStickerId(change.sticker.id);
    tellStickers(live, change, (update) => update.setDeleteSticker(deleted));
  },
} satisfies Partial<Notices>;
