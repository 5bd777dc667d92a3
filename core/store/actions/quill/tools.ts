import type * as pb from '#protocol';
import type { CanvasModes } from '../../../model/canvas-modes';
import type { PixelBrushType } from '../../../model/toolbar/brushes';
import type { EraserFixedSize } from '../../../model/toolbar/sizes';
import type { DiyBrush, DiyBrushColor } from '../../vocabulary/brushes';
import { action } from '../action';

/** The modes that the canvas can be in; only the native canvas brings up the last one. */
export type CanvasMode = CanvasModes | 'section';

/** The part of a page that is on the screen. */
export interface Viewport {
  pageId: string;
  boardId: string;
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** The ranges of pen, pan and eraser. */
export interface CanvasConfig {
  penMin: number;
  penMax: number;
  panMin: number;
  panMax: number;
  eraserMin: number;
  eraserMax: number;
  panZoomBarVisible: boolean;
}

/** Sizes are keys of the width tables; stored settings may hold keys that these no longer have. */
export const tools = {
  enableFastdraw: () => action('ENABLE_FASTDRAW'),
  setZoomScale: (zoomScale: number) => action('SET_ZOOM_SCALE', { zoomScale }),
  setViewport: (viewport: Viewport) => action('SET_VIEWPORT', { viewport }),
  setPanHotkeyPress: (value: boolean) => action('SET_PAN_HOTKEY_PRESS', { value }),
  setCanvasMode: (canvasMode: CanvasMode) => action('SET_CANVAS_MODE', { canvasMode }),
  setPendingCanvasMode: (canvasMode: CanvasMode) =>
    action('SET_PENDING_CANVAS_MODE', { canvasMode }),
  setStoredCanvasMode: (canvasMode: CanvasMode) => action('SET_STORED_CANVAS_MODE', { canvasMode }),
  setStrokeColor: (color: string) => action('SET_STROKE_COLOR', { color }),
  setStrokeSize: (size: string) => action('SET_STROKE_SIZE', { size }),
  setPenSize: (size: string) => action('SET_PEN_SIZE', { size }),
  setMarkerSize: (size: string) => action('SET_MARKER_SIZE', { size }),
  setEraserSize: (size: string) => action('SET_ERASER_SIZE', { size }),
  setEraserFixedSize: (size: EraserFixedSize | null) => action('SET_ERASER_FIXED_SIZE', { size }),
  setDiyBrushList: (diyBrushList: readonly DiyBrush[]) =>
    action('SET_DIY_BRUSH_LIST', { diyBrushList }),
  setDiyBrushColorList: (diyBrushColorList: readonly DiyBrushColor[]) =>
    action('SET_DIY_BRUSH_COLOR_LIST', { diyBrushColorList }),
  setPixelBrushType: (pixelType: PixelBrushType | null) =>
    action('SET_PIXEL_BRUSH_TYPE', { pixelType }),
  setConfig: (config: CanvasConfig) => action('SET_CONFIG', { config }),
  setGuestAction: (guestAction: pb.GuestAction) => action('SET_GUEST_ACTION', { guestAction }),
  setCanvasPointerDown: (canvasPointerDown: boolean) =>
    action('SET_CANVAS_POINTER_DOWN', { canvasPointerDown }),
  setCanvasTextareaFocused: (focused: boolean) =>
    action('SET_CANVAS_TEXTAREA_FOCUSED', { focused }),
  setMigrateToAccount: (migrate: boolean) => action('SET_MIGRATE_TO_ACCOUNT', { migrate }),
  setCaptureInfo: (captureInfo: unknown) => action('SET_CAPTURE_INFO', { captureInfo }),
};
