/*
 * Flattens the mode in hand into one record of optional settings, and builds tools from such a
 * record. Brush sizes are not worked out here: the caller passes a function for each brush type
 * that needs one. The way back, in configsToUpdatedTools, covers tools alone and leaves brushes
 * out.
 */
import type { Eraser, Marker, Pen, PixelBrush } from '../brushes';
import type { FontFamily, TextFontSize } from '../fonts';
import type { ToolbarMode } from '../modes';
import type { ToolSet } from '../sets/tool-set';
import type { EraserFixedSize, StrokeSize } from '../sizes';
import type { LineArrow, ShapeMode, ToolbarTool } from '../tools';

/** The settings of a toolbar mode side by side; those that a mode lacks are absent. */
export interface ModeConfigs {
  strokeSize?: StrokeSize;
  strokeColor?: string;
  eraserFixedSize?: EraserFixedSize;
  smartTextFontSize?: TextFontSize;
  smartTextFontFamily?: FontFamily | '';
  shapeMode?: ShapeMode;
  shapeColor?: string;
  postItColor?: string;
  textColor?: string;
  textFontSize?: TextFontSize;
  lineColor?: string;
  lineArrow?: LineArrow;
  sectionColor?: string;
}

/** Leaves out absent and empty settings, of a record in which every setting is optional. */
export const withoutEmptySettings = <Settings extends object>(settings: Settings): Settings =>
  Object.fromEntries(
    Object.entries(settings).filter(([, value]) => value !== undefined && value !== ''),
  ) as Settings;

/**
 * Calls at most one of the size functions, the one for the brush in hand. The switch covers each
 * brush type and has no default, so the compiler asks for a case when a type is added.
 */
export function modeToConfigs(
  mode: ToolbarMode,
  getEraserSize: (eraser: Eraser) => EraserFixedSize | undefined,
  getPenSize: (pen: Pen) => StrokeSize,
  getMarkerSize: (marker: Marker) => StrokeSize,
  getPixelBrushSize: (brush: PixelBrush) => StrokeSize,
): ModeConfigs {
  if (mode.type === 'tool') return toolToConfigs(mode.tool);
  const { brush } = mode;
  switch (brush.type) {
    case 'eraser':
      // With no fixed size the record is empty, rather than holding a key with undefined.
      return withoutEmptySettings({ eraserFixedSize: getEraserSize(brush) });
    case 'pen':
      return { strokeSize: getPenSize(brush), strokeColor: brush.color };
    case 'marker':
      return { strokeSize: getMarkerSize(brush), strokeColor: brush.color };
    case 'laser':
      // The laser has no thickness; strokeSizeToThickness turns this key into "L".
      return { strokeSize: 'LASER', strokeColor: brush.color };
    case 'smart_text':
      return {
        strokeSize: 'S',
        strokeColor: brush.color,
        smartTextFontSize: brush.fontSize,
        smartTextFontFamily: brush.fontFamily,
      };
    case 'pixel_brush':
      return { strokeSize: getPixelBrushSize(brush), strokeColor: brush.color };
  }
}

/**
 * Settings that the tool lacks can stay here as keys with undefined, which modeConfigsToPb treats
 * like absent ones.
 */
function toolToConfigs(tool: ToolbarTool): ModeConfigs {
  switch (tool.type) {
    case 'shape':
      return { shapeMode: tool.mode, shapeColor: tool.color };
    case 'postit':
      return { postItColor: tool.color };
    case 'text':
      return { textColor: tool.color, textFontSize: tool.fontSize };
    case 'line':
      return { lineColor: tool.color, lineArrow: tool.arrow };
    case 'section':
      return { sectionColor: tool.color };
    default:
      return {};
  }
}

/**
 * The tools of the set that the settings speak of. They take over all of their settings:
 * one that is not given is gone from the tool.
 */
export function configsToUpdatedTools(toolSet: ToolSet, configs: ModeConfigs): ToolbarTool[] {
  // One candidate for each tool type that has settings, filled or not; the steps below thin them
  // out.
  const tools: ToolbarTool[] = [
    { type: 'shape', mode: configs.shapeMode, color: configs.shapeColor },
    { type: 'postit', color: configs.postItColor },
    { type: 'text', color: configs.textColor, fontSize: configs.textFontSize },
    { type: 'line', color: configs.lineColor, arrow: configs.lineArrow },
    { type: 'section', color: configs.sectionColor },
  ];
  // Empty settings must go before the keys are counted. With only lineColor given, the line keeps
  // `type` and `color` and stays, while the sticky note is left with `type` alone and drops out.
  return tools
    .filter((tool) => toolSet.get(tool.type))
    .map(withoutEmptySettings)
    .filter((tool) => Object.keys(tool).length > 1);
}
