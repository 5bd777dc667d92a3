import { useEffect, useState } from 'react';
import { View, type ViewProps } from 'react-native';
import { BoardDrag } from './board-drag';
import { BoardDragContext } from './board-drag-context';
import { DragPreview } from './drag-preview';

export interface BoardDragRootProps extends ViewProps {
  /** Hiding what lies in here ends the drag. */
  rootVisible: boolean;
}

/** Everything between which boards can be dragged. What is dragged lies over it. */
export function BoardDragRoot({ rootVisible, children, ...rest }: BoardDragRootProps) {
  const [drag] = useState(() => new BoardDrag());
  useEffect(() => {
    if (!rootVisible) drag.cancel();
  }, [drag, rootVisible]);
  return (
    <BoardDragContext value={drag}>
      <View {...rest}>
        {children}
        <DragPreview />
      </View>
    </BoardDragContext>
  );
}
