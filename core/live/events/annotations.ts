/*
 * Brings threads, comments and stickers in the state up to date with the live messages about them.
 * Listeners turn a message into actions for the annotation state and, where a thread is concerned,
 * into matching actions for the comment state. The full list that comes with a board replaces what
 * was there, and later messages change single entries. Moves take a way of their own, through
 * showMove.
 */
import * as annotationUtils from '../../model/annotations/conversions';
import { annotationType } from '../../model/annotations/kinds';
import { toLocalId } from '../../model/annotations/local-ids';
import { ThreadRecord } from '../../model/comments/comment-thread';
import {
  createCommentFromAddComment,
  createThreadFromAddThread,
  createThreadsFromAttachments,
  createUpdatedThreadFromMoveThread,
} from '../../model/comments/from-messages';
import { pbTimestampToMilliseconds } from '../../model/message-time';
import type { AppAction } from '../../store/actions';
import { annotation } from '../../store/actions/annotation';
import { comment } from '../../store/actions/comment';
import { sticker } from '../../store/actions/sticker';
import { thread } from '../../store/actions/thread';
import { ui } from '../../store/actions/ui';
import type { GuestSocketProps } from '../session/guest-socket-props';
import { isForUser } from './is-for-user';
import { LiveEventHandler, type LiveListeners } from './live-event-handler';

const { CommentThread, Sticker } = annotationType;

/**
 * Comment threads and stickers of the open board. The state holds the threads twice, as annotations
 * and as the older comment service knows them; every change of a thread goes to both.
 */
export class AnnotationEventHandler extends LiveEventHandler {
  /**
   * The keys are event names from the tables. After the props come the values in the order of the
   * table's row, by default the action, the message around it and the envelope; rows for deleted
   * threads and stickers leave the middle one out.
   */
  protected readonly listeners: LiveListeners = {
    /** Everything there is on the board, sent when it opens. By its turn another one may be open. */
    composer_get_attachments_event: ({ dispatch }, attachments, composerEvent) =>
      dispatch(() => {
        // This has to run inside the dispatched function, because the open board must be read at
        // the message's turn and not at its arrival. A message that names no board is taken to be
        // for the open one, and undefined leaves the state as it is.
        const sentFor = composerEvent.getBoardId();
        if (sentFor && sentFor !== this.props?.boardId) return undefined;
        const annotations = annotationUtils.pbAttachmentsToAnnotations(attachments);
        const shown = attachments.getUserRecords();
        return [
          annotation.setAnnotations(CommentThread, annotations.threads),
          annotation.setAnnotations(Sticker, annotations.stickers),
          sticker.setReadRecord(annotations.stickersReadRecord),
          annotation.setAlwaysShow(CommentThread, shown?.getThreadsShow() ?? false),
          annotation.setAlwaysShow(Sticker, shown?.getStickersShow() ?? false),
          ui.setAttachmentsLoaded(true),
          comment.setCommentThreads(createThreadsFromAttachments(attachments)),
        ];
      }),

    // The page comes from the CommentUpdate around the action, and both forms of the thread must
    // get the same one.
    update_comment_add_thread: (props, addThread, update) =>
      dispatchAll(
        props,
        annotation.add(annotationUtils.pbAddThreadToAnnotation(addThread, update.getPageId())),
        comment.addThread(createThreadFromAddThread(addThread, update.getPageId())),
      ),
    update_comment_delete_thread: (props, deleted) =>
      dispatchAll(
        props,
        annotation.delete(CommentThread, deleted.getThreadId()),
        comment.deleteThread(deleted.getThreadId()),
      ),
    // Only the annotation goes through showMove. The comment state gets its new position by a
    // direct dispatch, so the two need not change at the same moment.
    update_thread_move: ({ dispatch }, move, update) => {
      const id = update.getThreadId();
      this.showMove(CommentThread, move, id, update.getUpdateAt());
      dispatch(
        comment.updateThreadsPositionAndMagnet(createUpdatedThreadFromMoveThread(move, update)),
      );
    },
    update_thread_edit_message: (props, edit, update) =>
      dispatchAll(
        props,
        thread.editMessage(update.getThreadId(), edit.getMsg()),
        comment.editThreadMessage(update.getThreadId(), edit.getMsg()),
      ),
    update_thread_resolve: (props, resolve, update) =>
      dispatchAll(
        props,
        thread.resolve(update.getThreadId(), resolve.getResolved()),
        comment.resolveThread(update.getThreadId(), resolve.getResolved()),
      ),
    // User messages can concern somebody else, so the envelope is checked before anything is
    // marked as read. The time is converted to milliseconds for the comment state: 3e15 in the
    // message becomes 3e9.
    user_read_thread: (props, read, _action, envelope) => {
      if (!isForUser(props, envelope)) return;
      dispatchAll(
        props,
        thread.setReadRecord(annotationUtils.pbReadThreadActionToRecord(read)),
        comment.setReadRecord(
          new ThreadRecord({
            thread_id: read.getThreadId(),
            read_until: read.getReadUntil(),
            read_at: pbTimestampToMilliseconds(read.getReadAt()),
          }),
        ),
      );
    },

    update_comment_add_comment: (props, addComment) =>
      dispatchAll(
        props,
        thread.addComment(annotationUtils.pbAddCommentToComment(addComment)),
        comment.addComment(createCommentFromAddComment(addComment)),
      ),
    update_comment_delete_comment: (props, deleted) =>
      dispatchAll(
        props,
        thread.deleteComment(deleted.getThreadId(), deleted.getCommentId()),
        comment.deleteComment(deleted.getThreadId(), deleted.getCommentId()),
      ),
    update_comment_edit_message: (props, edit, update) => {
      const edited = [update.getThreadId(), update.getCommentId(), edit.getMsg()] as const;
      dispatchAll(
        props,
        thread.editCommentMessage(...edited),
        comment.editCommentMessage(...edited),
      );
    },

    /** The sticker may be the one that this client shows under a local identifier. */
    update_sticker_add_sticker: (props, added, update) => {
      // The first add passes the local identifier, so that the sticker shown under it is replaced.
      // The second add finds the sticker present in the usual case and doesn't double it.
      const made = annotationUtils.pbAddStickerToAnnotation(added, update.getPageId());
      dispatchAll(
        props,
        annotation.add(made, false, added.getLocalId()),
        // A list that was sent before has taken it away, if it isn't there now.
        annotation.add(made),
      );
    },
    update_sticker_delete_sticker: ({ dispatch }, deleted) =>
      dispatch(annotation.delete(Sticker, deleted.getStickerId())),
    update_sticker_move: (_props, move, update) =>
      this.showMove(Sticker, move, update.getStickerId(), update.getUpdateAt()),
  };

  /**
   * Takes the arguments of the converter unchanged, of which the third is the identifier. The key
   * is built from that identifier and not from the move, so moves of the same thread or sticker
   * share one key.
   */
  private showMove(...move: Parameters<typeof annotationUtils.pbMoveActionToUpdateData>): void {
    const [, , id] = move;
    this.show(`place of ${toLocalId(id)}`, () =>
      annotation.updatePositionAndMagnet(annotationUtils.pbMoveActionToUpdateData(...move)),
    );
  }
}

/**
 * Sends the changes one after the other in the order given, so a subscriber of the store can see
 * the annotation changed before the comment state has followed.
 */
function dispatchAll({ dispatch }: GuestSocketProps, ...changes: AppAction[]): void {
  for (const change of changes) dispatch(change);
}
