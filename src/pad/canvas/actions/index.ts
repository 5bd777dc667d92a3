export * from './canvas-action';
export { CanvasActionButton } from './canvas-action-button';
export { historyActions } from './history';
export { toolActions } from './tools';
