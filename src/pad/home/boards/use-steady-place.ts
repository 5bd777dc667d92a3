import { type RefObject, useEffectEvent, useLayoutEffect, useRef } from 'react';
import type { FlatList } from 'react-native';
import { firstBoardAt, offsetOfBoard, type PlacedRows } from './rows';

interface Place {
  readonly offset: number;
  readonly board: number;
}

/**
 * Keeps the boards before the user's eyes when the window turns and other numbers of them fit into a
 * row. `layout` tells that rows have changed for that reason.
 */
export function useSteadyPlace<Item>(
  list: RefObject<FlatList<Item> | null>,
  offset: RefObject<number>,
  { placed, headerHeight, layout }: { placed: PlacedRows; headerHeight: number; layout: string },
): void {
  const before = useRef(placed);
  /** Where this went last. Turning back and forth must not wander off from there. */
  const last = useRef<Place>(undefined);

  const follow = useEffectEvent(() => {
    const scrolled = offset.current;
    if (scrolled <= headerHeight) return;
    const isUntouched = last.current && Math.abs(last.current.offset - scrolled) <= 1;
    const board =
      isUntouched && last.current
        ? last.current.board
        : firstBoardAt(before.current, scrolled - headerHeight);
    const place = { offset: headerHeight + offsetOfBoard(placed, board), board };
    last.current = place;
    list.current?.scrollToOffset({ offset: place.offset, animated: false });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the layout is what it follows
  useLayoutEffect(() => follow(), [layout]);
  useLayoutEffect(() => {
    before.current = placed;
  }, [placed]);
}
