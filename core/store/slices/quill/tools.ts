/*
 * Holds the settings of the drawing tools, the canvas and its follow options. Most cases put one
 * value from the action into one field. Canvas modes, the named sizes and the stroke colour are
 * first brought to a value the state can hold, so an unknown name ends in a default and not in the
 * state.
 */
import {
  type EraserSize,
  isEraserSize,
  isStrokeSize,
  type StrokeSize,
} from '../../../model/toolbar/sizes';
import { change, type SliceCases } from '../../slice';
import { normalizeCanvasMode } from './canvas-mode';
import type { QuillState } from './state';

/**
 * The default suits strokes and pens; markers pass their own, so 'huge' becomes M for a pen but
 * MARKER_L for a marker.
 */
const strokeSize = (size: string, otherwise: StrokeSize = 'M') =>
  isStrokeSize(size) ? size : otherwise;
const eraserSize = (size: string): EraserSize => (isEraserSize(size) ? size : 'M');

export const toolCases: SliceCases<QuillState> = {
  // Passes the whole action, because normalizeCanvasMode looks at its type too and gives NONE for
  // types outside its own list. The mode 'smart' becomes SMART_TEXT.
  SET_CANVAS_MODE: (state, action) => change(state, { canvasMode: normalizeCanvasMode(action) }),
  SET_PENDING_CANVAS_MODE: (state, action) =>
    change(state, { pendingCanvasMode: normalizeCanvasMode(action) }),
  SET_STORED_CANVAS_MODE: (state, action) =>
    change(state, { storedCanvasMode: normalizeCanvasMode(action) }),
  SET_STROKE_COLOR: (state, { color }) => change(state, { strokeColor: color || '#090909' }),
  SET_STROKE_SIZE: (state, { size }) => change(state, { strokeSize: strokeSize(size) }),
  SET_PEN_SIZE: (state, { size }) => change(state, { penSize: strokeSize(size) }),
  SET_MARKER_SIZE: (state, { size }) => change(state, { markerSize: strokeSize(size, 'MARKER_L') }),
  SET_ERASER_SIZE: (state, { size }) => change(state, { eraserSize: eraserSize(size) }),
  // Unlike the sizes above, this one is stored as it comes.
  SET_ERASER_FIXED_SIZE: (state, { size }) => change(state, { eraserFixedSize: size }),
  SET_DIY_BRUSH_LIST: (state, { diyBrushList }) => change(state, { diyBrushList }),
  SET_DIY_BRUSH_COLOR_LIST: (state, { diyBrushColorList }) => change(state, { diyBrushColorList }),
  SET_PIXEL_BRUSH_TYPE: (state, { pixelType }) => change(state, { pixelBrushType: pixelType }),
  // Among the quill cases, only the reset in SET_AUTH_IDLE turns this off again.
  ENABLE_FASTDRAW: (state) => change(state, { fastdrawEnabled: true }),
  SET_PAN_HOTKEY_PRESS: (state, { value }) => change(state, { panHotkeyPress: value }),
  // Only pressing counts as work, not letting go: down, up, down adds 2 to ownWork.
  SET_CANVAS_POINTER_DOWN: (state, { canvasPointerDown }) =>
    change(state, { canvasPointerDown, ownWork: state.ownWork + (canvasPointerDown ? 1 : 0) }),
  SET_CANVAS_TEXTAREA_FOCUSED: (state, { focused }) =>
    change(state, { canvasTextareaFocused: focused }),
  SET_ZOOM_SCALE: (state, { zoomScale }) => change(state, { zoomScale }),
  SET_VIEWPORT: (state, { viewport }) => change(state, { viewport }),
  SET_CONFIG: (state, { config }) => change(state, { config }),
  SET_GUEST_ACTION: (state, { guestAction }) => change(state, { guestAction }),
  SET_CAPTURE_INFO: (state, { captureInfo }) => change(state, { captureInfo }),
  SET_MIGRATE_TO_ACCOUNT: (state, { migrate }) => change(state, { migrateToAccount: migrate }),

  SET_CANVAS_FOLLOW_AVATAR_SHOW: (state, { canvasFollowAvatarShow }) =>
    change(state, { canvasFollowAvatarShow }),
  SET_CANVAS_FOLLOW_LOCK_SCREEN: (state, { canvasFollowLockScreen }) =>
    change(state, { canvasFollowLockScreen }),
  SET_CANVAS_FOLLOW_LOCK_FOLLOWERS_SCREEN: (state, { canvasFollowLockFollowersScreen }) =>
    change(state, { canvasFollowLockFollowersScreen }),
  SET_CANVAS_LOCK_VIEWPORT: (state, { canvasLockViewport }) =>
    change(state, { canvasLockViewport }),
};
