export type { CatchData, DragData } from './board-drag';
export { BoardDragContext } from './board-drag-context';
export { BoardDragRoot, type BoardDragRootProps } from './board-drag-root';
export { DragCatchBoard, type DragCatchBoardProps } from './drag-catch-board';
export { DragList } from './drag-list';
export { DragSource } from './drag-source';
