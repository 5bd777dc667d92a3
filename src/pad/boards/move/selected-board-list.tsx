/*
 * Shows the boards in a horizontal row, padded at the left by what its measured width leaves
 * beside a card.
 */
import { useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import type { BoardInfo } from '#core';
import { space } from '../../kit';
import { MoveBoardCard } from '../cards/move-board-card';

/** Of a card. */
const WIDTH = 300;

/** The boards that are being moved, with the first one in the middle. */
export function SelectedBoardList({ boards }: { boards: readonly BoardInfo[] }) {
  // Stays 0 until the first layout, and the list is empty until then, so no card is drawn at a
  // wrong place. A width of 800 gives a padding of (800 - 300) / 2 = 250; one of 280 would give
  // -10, which is raised to 0.
  const [width, setWidth] = useState(0);
  return (
    <FlatList
      horizontal
      data={width > 0 ? boards : []}
      keyExtractor={({ boardId }) => boardId}
      renderItem={({ item }) => <MoveBoardCard board={item} style={styles.card} />}
      showsHorizontalScrollIndicator={false}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={styles.list}
      contentContainerStyle={[styles.content, { paddingLeft: Math.max(0, (width - WIDTH) / 2) }]}
    />
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 0, flexShrink: 0, minHeight: 204, overflow: 'visible' },
  content: { paddingVertical: space.s, paddingRight: space.l, gap: space.s },
  card: { marginLeft: 0 },
});
