export { chooseTool, placesMarkers, selects } from './choose-tool';
export type { Desk } from './desk';
export { eraserCursor } from './eraser-cursor';
export type { Tool, Touch } from './tool';
export { Touches } from './touches';
