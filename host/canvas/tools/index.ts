export { chooseTool, keepsSelection, placesMarkers } from './choose-tool';
export type { Desk } from './desk';
export type { Tool, Touch } from './tool';
export { Touches } from './touches';
