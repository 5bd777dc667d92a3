import { type ReactNode, use, useEffect, useId, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { setInert } from '../../kit';
import type { CatchData, DragData } from './board-drag';
import { BoardDragContext, useDragState } from './board-drag-context';
import { frameOf } from './frame-of';

export interface DragCatchBoardProps {
  /** Lets the view be dragged. */
  dragData?: DragData;
  /** Lets boards be dropped on the view. */
  catchData?: CatchData;
  /** Nothing in the view can be reached, by touch or by key. */
  isInert?: boolean;
  /** Told whether the view is being dragged, or boards are held over it. */
  children: (isTakingPart: boolean) => ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A view that takes part when boards are dragged. */
export function DragCatchBoard({
  dragData,
  catchData,
  isInert = false,
  children,
  style,
}: DragCatchBoardProps) {
  const drag = use(BoardDragContext);
  const id = useId();
  const view = useRef<View>(null);
  const boardId = dragData?.payload.boardId;
  const isTakingPart = useDragState(
    ({ payloads, target }) =>
      target === id ||
      (boardId !== undefined && payloads.some((payload) => payload.boardId === boardId)),
  );
  useEffect(
    () => drag.addView(id, { measure: () => frameOf(view), dragData, catchData }),
    [drag, id, dragData, catchData],
  );
  useEffect(() => setInert(view.current, isInert), [isInert]);
  return (
    <View
      ref={view}
      collapsable={false}
      aria-hidden={isInert}
      pointerEvents={isInert ? 'none' : 'auto'}
      style={style}
    >
      {children(isTakingPart)}
    </View>
  );
}
