import { CanvasModes } from '../../canvas-modes';
import { type BrushThickness, type BrushType, brushThicknesses } from '../brushes';
import type { ToolbarMode } from '../modes';
import type { StrokeSize } from '../sizes';
import { type SelectMode, shapeModes, type ToolbarTool } from '../tools';

/** The canvas knows one mode that no button of the interfaces switches to. */
type CanvasMode = CanvasModes | 'section';

const brushModes: Readonly<Record<BrushType, CanvasMode>> = {
  pen: CanvasModes.STROKE,
  marker: CanvasModes.MARKER,
  eraser: CanvasModes.ERASER,
  laser: CanvasModes.LASER,
  smart_text: CanvasModes.SMART_TEXT,
  pixel_brush: CanvasModes.PIXEL_BRUSH,
};

const selectModes = new Map<SelectMode, CanvasMode>([
  ['pan', CanvasModes.POINTER_PAN],
  ['select', CanvasModes.POINTER_SELECT],
  ['lasso', CanvasModes.LASSO],
]);

/** None for what the canvas has no mode for, such as importing. */
export const modeToCanvasMode = (mode: ToolbarMode): CanvasMode | undefined =>
  mode.type === 'brush' ? brushModes[mode.brush.type] : toolToCanvasMode(mode.tool);

function toolToCanvasMode(tool: ToolbarTool): CanvasMode | undefined {
  switch (tool.type) {
    case 'hand':
      return CanvasModes.POINTER_PAN;
    case 'select':
      return selectModes.get(tool.mode);
    case 'shape':
      return tool.mode && shapeModes.includes(tool.mode) ? `shape/${tool.mode}` : undefined;
    case 'postit':
      return CanvasModes.POST_IT;
    case 'text':
      return CanvasModes.TEXT;
    case 'lasso':
      return CanvasModes.LASSO;
    case 'section':
      return 'section';
    case 'line':
      return CanvasModes.SHAPE_ARROW;
    default:
      return undefined;
  }
}

/** Size keys that name no thickness, such as the laser's, are as thick as "L". */
export const strokeSizeToThickness = (key: StrokeSize): BrushThickness =>
  brushThicknesses.find((size) =>
    [size, `MARKER_${size}`, `WEB_${size}`, `WEB_MARKER_${size}`].includes(key),
  ) ?? 'L';
