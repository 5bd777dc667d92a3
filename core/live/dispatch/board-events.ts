/*
 * Maps the actions inside a ComposerEvent to the names of live events. The smaller tables are rows
 * of the exported one, so findEvent walks down through them until it meets a row that isn't a
 * table. None of these tables has a name, and so an action without a row passes without a log
 * entry.
 */
import * as pb from '#protocol';
import { actionTable } from './action-table';

/**
 * Listeners get the innermost message as their event. A move arrives with the UpdateThread around
 * it, which holds the identifier of the thread, and not with the CommentUpdate further out.
 */
const threadEdits = actionTable(pb.UpdateThread, {
  move: 'update_thread_move',
  editMessage: 'update_thread_edit_message',
  resolve: 'update_thread_resolve',
});

const commentEdits = actionTable(pb.UpdateComment, {
  editMessage: 'update_comment_edit_message',
});

/**
 * A deletion hands over the action and the envelope without the CommentUpdate, so its listeners
 * must find all they need in those two.
 */
const commentUpdates = actionTable(pb.CommentUpdate, {
  addThread: 'update_comment_add_thread',
  deleteThread: ['update_comment_delete_thread', 'action', 'envelope'],
  updateThread: threadEdits,
  addComment: 'update_comment_add_comment',
  deleteComment: 'update_comment_delete_comment',
  updateComment: commentEdits,
});

const stickerEdits = actionTable(pb.UpdateSticker, {
  move: 'update_sticker_move',
  editMessage: 'update_sticker_edit_message',
});

const stickerUpdates = actionTable(pb.StickerUpdate, {
  addSticker: 'update_sticker_add_sticker',
  deleteSticker: ['update_sticker_delete_sticker', 'action', 'envelope'],
  updateSticker: stickerEdits,
});

const frameUpdates = actionTable(pb.FrameUpdate, {
  addFrame: ['update_frame_add_frame', 'action', 'event'],
  deleteFrame: ['update_frame_delete_frame', 'action', 'event'],
  updateFrame: ['update_frame_update_frame', 'action', 'event'],
  reorderFrames: ['update_frame_reorder_frames', 'action', 'event'],
});

/**
 * These rows pass the UpdateBoardPage itself and no action: a listener reads both the page and the
 * changed value from that one message.
 */
const pageUpdates = actionTable(pb.UpdateBoardPage, {
  updateName: ['update_board_page_name', 'event'],
  updateContentRect: ['update_board_page_content_rect', 'event'],
  updateLandingViewRect: ['update_board_page_landing_view_rect', 'event'],
});

/** What happens on a board. The drawing itself has no row: it is between service and canvas. */
export const composerEvents = actionTable(pb.ComposerEvent, {
  setPageOrder: 'set_page_order',
  pagesSnapshot: 'pages_snapshot',
  updatePagesPreview: 'update_pages_preview',
  updateCanvasBackground: 'update_canvas_background',
  updateBoard: 'update_board',
  updatePreview: 'composer_update_board_preview',
  updatePagesCount: 'composer_update_board_page_count',
  updateZoomMeeting: 'composer_update_zoom_meeting',
  updatePermission: 'composer_update_board_permission',
  streamUpdate: 'composer_stream_update',
  pageEvent: 'composer_packed_event',
  attachments: 'composer_get_attachments_event',
  updateComment: commentUpdates,
  updateSticker: stickerUpdates,
  updateFrame: frameUpdates,
  updateBoardPage: pageUpdates,
});
