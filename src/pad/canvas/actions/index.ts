export { openBoardActions } from './board';
export * from './canvas-action';
export { CanvasActionButton } from './canvas-action-button';
export { CanvasActionItem } from './canvas-action-item';
export { historyActions } from './history';
export { settingsActions } from './settings';
export { toolActions } from './tools';
export { fitActions, zoomActions } from './zoom';
