/*
 * Lays out sections of boards as one virtual list, as a grid or as single rows. Sections are cut
 * into rows, each row gets an offset worked out from fixed heights, and the list finds its places
 * from these offsets without measuring rows. The same offsets go to useSteadyPlace, together with
 * the scroll offset kept by useScrollMemory. Only the header is measured, since its height depends
 * on what the page passes in.
 */
import { type ReactNode, useCallback, useMemo, useRef, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { boardGridModes, useBoardGridMode, ViewTypes } from '#core';
import { useActiveChannelViewType } from '../../accessors';
import { clipped, MovingList, space, ThemedText, textStyles } from '../../kit';
import { BoardGridItem } from '../board-items/board-grid-item';
import { useCardLayout } from '../board-items/card-size';
import { DragSource } from '../dragging';
import { type ListRow, offsetsOf, rowsOf } from './rows';
import type { BoardSection } from './sections';
import { useScrollMemory } from './use-scroll-memory';
import { useSteadyPlace } from './use-steady-place';

export interface BoardSectionListProps {
  sections: readonly BoardSection[];
  /** Scrolls away with the boards. */
  header: ReactNode;
  /** In place of boards while there are none. */
  empty: ReactNode;
}

const TITLE_HEIGHT = 48;
/**
 * Nothing here gives a list row this height. What BoardGridItem draws outside the grid has to be
 * just as tall, or the offsets drift away from the rows on the screen.
 */
const ROW_HEIGHT = 60;

export function BoardSectionList({ sections, header, empty }: BoardSectionListProps) {
  const viewType = useActiveChannelViewType();
  const isNormal = useBoardGridMode() === boardGridModes.NORMAL;
  const { width, height, numColumns } = useCardLayout();
  const list = useRef<FlatList<ListRow>>(null);
  // Stays 0 until the header is laid out. It is added to every row's offset, because the offsets
  // in placed count from the first row and not from the top of the content.
  const [headerHeight, setHeaderHeight] = useState(0);

  const isGrid = viewType === ViewTypes.GRID;
  const columns = isGrid ? numColumns : 1;
  // In the grid a row is one card and the gap below it. The negative top margin and the equal
  // padding in the cards style cancel out, so they add nothing here.
  const rowHeight = isGrid ? height + space.s : ROW_HEIGHT;
  const rows = useMemo(() => rowsOf(sections, columns), [sections, columns]);
  const placed = useMemo(
    () => ({
      rows,
      offsets: offsetsOf(rows, ({ kind }) => (kind === 'title' ? TITLE_HEIGHT : rowHeight)),
    }),
    [rows, rowHeight],
  );
  // All ids in the order of the sections, without titles. The number of columns plays no part, so
  // a resize leaves this array as it was.
  const boardIds = useMemo(() => sections.flatMap((section) => section.boardIds), [sections]);
  const { offset, onScroll } = useScrollMemory(list);
  // The layout is a string, such as "1 60" for the list view, so that it compares by value and
  // differs only when columns or row height do.
  useSteadyPlace(list, offset, { placed, headerHeight, layout: `${columns} ${rowHeight}` });

  const drawRow = useCallback(
    ({ item }: { item: ListRow }) =>
      item.kind === 'title' ? (
        <View style={styles.title}>
          <ThemedText
            role="heading"
            value={item.title}
            numberOfLines={1}
            style={textStyles.title}
          />
        </View>
      ) : (
        <View style={isGrid && styles.cards}>
          {item.boardIds.map((boardId, at) => (
            <BoardGridItem
              key={boardId}
              boardId={boardId}
              position={item.position + at}
              viewType={viewType}
              width={width}
              height={height}
            />
          ))}
        </View>
      ),
    [isGrid, viewType, width, height],
  );
  return (
    <DragSource isEnabled={isNormal}>
      <MovingList ids={boardIds}>
        <FlatList
          ref={list}
          data={rows}
          keyExtractor={({ key }) => key}
          renderItem={drawRow}
          getItemLayout={(_rows, index) => {
            // Offsets hold one more entry than there are rows, so a row ends where the next
            // begins. With a title and two list rows they are 0, 48, 108, 168: index 1 gives start
            // 48 and length 60. An index past the last row finds no end and gets length 0.
            const [start = 0, end = start] = placed.offsets.slice(index, index + 2);
            return { index, offset: headerHeight + start, length: end - start };
          }}
          initialNumToRender={5}
          maxToRenderPerBatch={2}
          windowSize={5}
          updateCellsBatchingPeriod={16}
          ListHeaderComponent={
            <View onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}>
              {header}
            </View>
          }
          ListEmptyComponent={<View>{empty}</View>}
          contentContainerStyle={[styles.content, isGrid && styles.grid]}
          scrollEventThrottle={16}
          onScroll={onScroll}
        />
      </MovingList>
    </DragSource>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: space.l, paddingBottom: space.l },
  /** Behind the last card of a row there is a gap as behind any other. */
  grid: { paddingRight: space.s },
  title: { height: TITLE_HEIGHT, justifyContent: 'center' },
  /**
   * Cut off around the shadows and focus rings of its cards, so that browsers need not paint a row
   * again when others come and go.
   */
  cards: {
    ...clipped,
    flexDirection: 'row',
    marginTop: -space.xs,
    marginLeft: -space.xs,
    paddingTop: space.xs,
    paddingLeft: space.xs,
  },
});
