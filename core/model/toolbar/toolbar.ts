export * from './brushes';
export * from './colors';
export * from './fonts';
export * from './modes';
export { BrushSet, duplicateBrush, type UserPreferenceBrush } from './sets/brush-set';
export { ColorPalette } from './sets/color-palette';
export {
  getDefaultNormalBrush,
  getDefaultPaintingBrush,
  getDefaultPaintingEraser,
} from './sets/default-brushes';
export * from './sets/default-sets';
export { getDefaultTool } from './sets/default-tools';
export { ToolSet } from './sets/tool-set';
export * from './sizes';
export * from './tools';
