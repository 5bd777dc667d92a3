export { chooseTool, onlyMoves, placesMarkers, selects } from './choose-tool';
export type { Desk } from './desk';
export { eraserCursor } from './ink/eraser-cursor';
export { Link } from './taps/link';
export type { Tool, Touch } from './tool';
export { Touches } from './touches';
