/*
 * Shows boards as tiles in a virtual list whose items are rows of up to two. Each row has the same
 * height, which lets the list place rows without measuring them. A press on a tile travels through
 * a callback of fixed identity to the newest `select`, and a pull asks the store for the boards
 * again.
 */
import { memo, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { actions, type BoardInfo, useAppDispatch } from '#core';
import { BoardItem } from '../../boards/board-item';
import { MoveGuard, MovingList } from '../../kit';

/**
 * On a screen 375 wide a tile is (375 - 19) / 2 = 178.
 */
const TILE = (PHONE__WIDTH__ - 19) / 2;
/**
 * The scale is width over height. `getItemLayout` and `styles.row` both rely on this height; if
 * they differed, rows would be missing or misplaced while scrolling.
 */
const ROW = TILE / PHONE__BOARD_SCALE__;

interface BoardGridProps {
  boards: readonly BoardInfo[];
  selectedId: string;
  select: (board: BoardInfo) => void;
  onScrolled: (isScrolled: boolean) => void;
}

type Row = readonly BoardInfo[];

/**
 * Five boards give ceil(5 / 2) = 3 rows: 0 and 1, 2 and 3, then 4 alone, as `slice` stops at the
 * end. No boards give no rows.
 */
const inRows = (boards: readonly BoardInfo[]): Row[] =>
  Array.from({ length: Math.ceil(boards.length / 2) }, (_, row) =>
    boards.slice(2 * row, 2 * row + 2),
  );

/** The boards of the channel, two in a row. */
export function BoardGrid({ boards, selectedId, select, onScrolled }: BoardGridProps) {
  const rows = useMemo(() => inRows(boards), [boards]);
  const boardIds = useMemo(() => boards.map(({ boardId }) => boardId), [boards]);
  // The parent may pass a new function on each drawing. Handed on directly, it would defeat the
  // `memo` of the tiles; through the ref they keep one callback and still reach the newest
  // function.
  const latest = useRef(select);
  latest.current = select;
  // Tiles are drawn again only for what they show.
  const onSelect = useCallback((board: BoardInfo) => latest.current(board), []);
  return (
    <MovingList ids={boardIds}>
      <FlatList
        data={rows}
        extraData={selectedId}
        keyExtractor={(row) => row.map(({ boardId }) => boardId).join()}
        getItemLayout={(_, index) => ({ index, length: ROW, offset: ROW * index })}
        initialNumToRender={6}
        maxToRenderPerBatch={5}
        windowSize={5}
        updateCellsBatchingPeriod={16}
        renderItem={({ item: row }) => (
          <View style={styles.row}>
            {row.map((board, index) => (
              <Tile
                key={board.boardId}
                board={board}
                index={index}
                selected={board.boardId === selectedId}
                select={onSelect}
              />
            ))}
          </View>
        )}
        onScroll={({ nativeEvent }) => onScrolled(nativeEvent.contentOffset.y > 0)}
        scrollEventThrottle={16}
        refreshControl={<RefreshControl {...useRefreshing()} />}
        ListFooterComponent={<View style={styles.foot} />}
        style={styles.grid}
      />
    </MovingList>
  );
}

/** Milliseconds after which nobody watches the list any more, although it is still asked for. */
const PATIENCE = 5000;

/** Lists the boards anew. Those that are there stay until the service has answered. */
function useRefreshing() {
  const dispatch = useAppDispatch();
  const [refreshing, setRefreshing] = useState(false);
  // Runs when `refreshing` turns true. The answer and the timer both end in `stop`, and whichever
  // comes first takes the spinner away; the cleanup then clears the timer, also when the grid goes
  // away.
  useEffect(() => {
    if (!refreshing) return;
    const stop = () => setRefreshing(false);
    dispatch(actions.channel.sagaLoadBoards(stop, true));
    const timer = setTimeout(stop, PATIENCE);
    return () => clearTimeout(timer);
  }, [refreshing, dispatch]);
  // A pull during a refresh sets true on true, so the effect doesn't run again and no second
  // request is sent.
  return { refreshing, onRefresh: () => setRefreshing(true) };
}

interface TileProps {
  board: BoardInfo;
  index: number;
  selected: boolean;
  select: (board: BoardInfo) => void;
}

const Tile = memo(({ board, index, selected, select }: TileProps) => (
  <View>
    <BoardItem
      showBoardName
      boardName={board.boardName}
      pageCount={board.pageCount}
      index={index}
      width={TILE}
      uri={board.thumbnailUrlV2 ?? ''}
      selected={selected}
      click={() => select(board)}
    />
    <MoveGuard id={board.boardId} />
  </View>
));

const styles = StyleSheet.create({
  grid: { flex: 1 },
  row: { flexDirection: 'row', height: ROW },
  foot: { height: PHONE__IPHONEX__ ? 40 : 30 },
});
