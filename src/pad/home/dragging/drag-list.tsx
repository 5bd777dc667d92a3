/*
 * Wraps a list so that a drag can scroll it. The list registers its frame and a callback with the
 * drag, which answers with a direction as the finger moves; a timer then scrolls step by step
 * until the direction changes. Scrolling in turn asks the drag to aim again.
 */
import { use, useEffect, useId, useRef } from 'react';
import { FlatList, type FlatListProps, StyleSheet, View } from 'react-native';
import type { ScrollState } from './board-drag';
import { BoardDragContext } from './board-drag-context';
import { frameOf } from './frame-of';

const STEP = 100;
const PAUSE = 300;

/** A list that scrolls by itself when boards are dragged to its end. */
export function DragList<Item>(props: Omit<FlatListProps<Item>, 'ref' | 'onScroll'>) {
  const drag = use(BoardDragContext);
  const id = useId();
  const frame = useRef<View>(null);
  const list = useRef<FlatList<Item>>(null);
  const offset = useRef(0);

  useEffect(() => {
    let current: ScrollState = 0;
    let timer: ReturnType<typeof setInterval> | undefined;
    // Counts from the offset last reported by `onScroll`, and stops at the top: from 60 a step
    // back goes to 0, not to -40.
    const scroll = () =>
      list.current?.scrollToOffset({ offset: Math.max(0, offset.current + current * STEP) });
    const setScrollState = (state: ScrollState) => {
      // The drag repeats the state with each aim. Starting the timer anew each time would keep it
      // from running out while the finger moves.
      if (state === current) return;
      current = state;
      clearInterval(timer);
      if (state !== 0) timer = setInterval(scroll, PAUSE);
    };
    const remove = drag.addList(id, { measure: () => frameOf(frame), setScrollState });
    return () => {
      remove();
      clearInterval(timer);
    };
  }, [drag, id]);

  return (
    <View ref={frame} collapsable={false} style={styles.frame}>
      <FlatList
        {...props}
        ref={list}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => {
          offset.current = nativeEvent.contentOffset.y;
          // The finger may rest while the rows pass under it, so the target has to be looked up
          // again.
          if (drag.getState().lifted) drag.aim();
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ frame: { flex: 1 } });
