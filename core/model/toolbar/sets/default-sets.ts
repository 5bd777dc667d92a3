/*
 * Puts the single default tools, brushes and colours together into the sets a toolbar starts from.
 * The palette and both tool sets are built once, when the module loads, and then shared, which
 * works because they never change. Brush sets are built anew on each call, so their brushes get
 * new ids every time.
 */
import { defaultColors } from '../colors';
import { primaryToolTypes, secondaryToolTypes, type ToolType } from '../tools';
import { BrushSet } from './brush-set';
import { ColorPalette } from './color-palette';
import {
  getDefaultNormalBrush,
  getDefaultPaintingBrush,
  getDefaultPaintingEraser,
} from './default-brushes';
import { getDefaultTool } from './default-tools';
import { ToolSet } from './tool-set';

const toolSetOf = (types: readonly ToolType[]) =>
  new ToolSet(types.map((type) => getDefaultTool(type)));

export const defaultColorPalette = ColorPalette.fromColors(defaultColors);
export const defaultBrowserToolSet = toolSetOf(primaryToolTypes.fixed);
/**
 * Fixed tools come first, then the extra ones: 3 and 6 make the 9 tools of a board.
 */
export const defaultWhiteboardToolset = toolSetOf([
  ...secondaryToolTypes.fixed,
  ...secondaryToolTypes.extra,
]);

export const getDefaultToolSet = (isWhiteboard: boolean): ToolSet =>
  isWhiteboard ? defaultWhiteboardToolset : defaultBrowserToolSet;

/**
 * The order of this list is the order in which the brushes are handed to the set; smart text, if
 * wanted, goes between marker and laser.
 */
export const getDefaultNormalBrushSet = (withSmartText: boolean, isWhite: boolean): BrushSet =>
  new BrushSet([
    getDefaultNormalBrush('eraser', isWhite),
    getDefaultNormalBrush('pen', isWhite),
    getDefaultNormalBrush('marker', isWhite),
    ...(withSmartText ? [getDefaultNormalBrush('smart_text', isWhite)] : []),
    getDefaultNormalBrush('laser', isWhite),
  ]);

export const getDefaultPaintingBrushSet = (): BrushSet =>
  new BrushSet([
    getDefaultPaintingEraser(),
    ...['pencil', 'crayon', 'watercolor'].map(getDefaultPaintingBrush),
  ]);
