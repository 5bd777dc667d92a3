export { ColorPaletteEditor } from './color-palette-editor';
export { ToolbarContainer } from './container';
