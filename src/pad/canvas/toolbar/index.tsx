export { ColorPaletteEditor } from './color-palette-editor';
export { ToolRow as ToolbarContainer } from './tool-row';
