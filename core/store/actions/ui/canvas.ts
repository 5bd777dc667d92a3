/*
 * Describes changes to what surrounds an open board: panels, presentation, undo buttons, temporary
 * boards and sync state. The creators only build actions; nothing happens until one is dispatched.
 * Switches come from `flag` and carry `value`, while the others name their payload's key after
 * what they carry, so a reducer can't treat the two kinds alike.
 */
import type { BoardInfo } from '../../../model/boards/board-info';
import type { PendingViewTypes } from '../../../model/canvas-modes';
import type { Rect } from '../../../model/geometry/rect';
import type { SidePanelModes, SidePanelPositions } from '../../vocabulary/canvas';
import type { SyncStatuses } from '../../vocabulary/session';
import { action } from '../action';
import { flag } from './flag';

/**
 * `flag` fixes the type once and returns the creator: `setCanUndo(true)` gives the type
 * 'UI_CAN_UNDO' with `value: true`.
 */
export const canvas = {
  setBoardEditable: flag('UI_SET_BOARD_EDITABLE'),
  setIsTemporaryBoard: flag('UI_SET_IS_TEMPORARY_BOARD'),
  // The board and the switch above travel in separate actions, so dispatching one doesn't bring
  // the other along. Null stands for no board.
  setTemporaryBoard: (board: BoardInfo | null) => action('SET_TEMPORARY_BOARD', { board }),
  setBoardFullScreen: flag('UI_SET_BOARD_FULL_SCREEN'),
  showDeleteRect: flag('UI_SHOW_DELETE_RECT'),
  // Null isn't accepted here; whether the rectangle shows is told apart from it, by
  // `showDeleteRect`.
  setDeleteRect: (rect: Rect) => action('UI_SET_DELETE_RECT', { rect }),
  showImagePicker: flag('UI_SHOW_IMAGE_PICKER'),
  setCanUndo: flag('UI_CAN_UNDO'),
  setCanRedo: flag('UI_CAN_REDO'),
  setShowLaser: flag('UI_SET_SHOW_LASER'),
  setInnerPageEditMode: flag('UI_SET_INNER_PAGE_EDIT_MODE'),
  setShowTopBar: flag('UI_SHOW_TOP_BAR'),
  setSidePanelVisible: flag('UI_SET_SIDEPANEL_VISIBLE'),
  setSidePanelMode: (mode: SidePanelModes) => action('UI_SET_SIDEPANEL_MODE', { mode }),
  // Mode, position and visibility are three independent actions, so a new position neither opens
  // the panel nor picks its mode.
  setSidePanelPosition: (position: SidePanelPositions) =>
    action('UI_SET_SIDEPANEL_POSITION', { position }),
  setMiniLayerManagerVisible: flag('UI_SET_MINI_LAYER_MANAGER_VISIBLE'),
  setZoomLevelControlExpanded: flag('UI_SET_ZOOM_LEVEL_CONTROL_EXPANDED'),
  setResolvedThreadVisible: flag('UI_SET_RESOLVED_THREAD_VISIBLE'),
  setPresentationOn: flag('UI_SET_PRESENTATION'),
  setPresentationIdle: flag('UI_SET_PRESENTATION_IDLE'),
  setExportingPDF: flag('UI_SET_EXPORTING_PDF'),
  setCanvasReady: flag('UI_SET_CANVAS_READY'),
  /** The empty text ends the choice of a view. */
  setPendingViewType: (pendingViewType: PendingViewTypes | '') =>
    action('SET_PENDING_VIEW_TYPE', { pendingViewType }),
  setAlsoAddFrame: flag('UI_SET_ALSO_ADD_FRAME'),
  setCleanMode: flag('UI_SET_CLEAN_MODE'),
  setAttachmentsLoaded: flag('UI_SET_ATTACHMENTS_LOADED'),
  setViewportIsFitted: flag('SET_VIEWPORT_IS_FITTED'),
  // Unlike `setDeleteRect`, this takes null, for when there is no target.
  updateSubmenuTargetRect: (rect: Rect | null) => action('UPDATE_SUBMENU_TARGET_RECT', { rect }),
  setSyncStatus: (syncStatus: SyncStatuses) => action('SET_SYNC_STATUS', { syncStatus }),
  /** How far a board on a drive is saved there. */
  setDriveSyncState: (syncState: string) => action('SET_DRIVE_SYNC_STATE', { syncState }),
  showRequestBoardPermission: flag('UI_SHOW_REQUEST_BOARD_PERMISSION'),
  setIsTyping: flag('UI_IS_TYPING'),
};
