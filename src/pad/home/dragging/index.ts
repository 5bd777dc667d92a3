export { BoardDragContext } from './board-drag-context';
export { BoardDragRoot } from './board-drag-root';
export { DragCatchBoard } from './drag-catch-board';
export { DragList } from './drag-list';
export { DragSource } from './drag-source';
