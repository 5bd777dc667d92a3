import { createContext, use, useSyncExternalStore } from 'react';
import { BoardDrag, type DragState } from './board-drag';

/** What is dragged in the home around a view; outside of it nothing ever is. */
export const BoardDragContext = createContext(new BoardDrag());

/** Part of the drag; the view draws again only when that part becomes another. */
export function useDragState<Value extends string | number | boolean | undefined>(
  select: (state: DragState) => Value,
): Value {
  const drag = use(BoardDragContext);
  return useSyncExternalStore(drag.subscribe, () => select(drag.getState()));
}
