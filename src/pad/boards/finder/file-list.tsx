/*
 * Cuts the entries into rows and gives these to a FlatList, with one entry to a row in the list
 * and several in the grid, so both run through the same code. The number of columns follows the
 * width of the finder's box. Reaching the end asks the owner for more, and the array of entries
 * itself serves as the mark that this has been asked. While loading, a spinner replaces the whole
 * list, which therefore starts at its top afterwards.
 */
import { useEffect, useMemo, useRef } from 'react';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { T } from '../../i18n';
import { EmptyNote, LoadingSpinner, space } from '../../kit';
import { NothingFound } from '../nothing-found';
import { type Entry, FileItem, type FileItemProps } from './file-item';
import { useFinderBox } from './finder-box';

interface FileListProps extends Omit<FileItemProps, 'netFile' | 'index'> {
  /**
   * Compared by reference when more is asked for, so a new array has to mean that the entries have
   * changed.
   */
  entries: readonly Entry[];
  searchText: string;
  loading: boolean;
  hasMore: boolean;
  /**
   * Says that reading failed, which goes before the notes on an empty folder or search.
   */
  isUnread: boolean;
  isRefreshing: boolean;
  onLoadMore: () => Promise<void>;
  onRefresh: () => void;
  setIsScrolled: (isScrolled: boolean) => void;
}

const CELL = 88;
const MOST_COLUMNS = 5;
const LEAST_GAP = 24;

/** Five columns where there is room for them, with equal gaps between. */
function useGrid() {
  // Takes off the same padding that styles.grid sets on both sides; if the two differed, the rows
  // would not fit.
  const room = useFinderBox().width - 2 * space.xl;
  // n columns need n · 88 + (n − 1) · 24, so one more gap added to the room makes this a plain
  // division: a room of 312 gives 336 / 112 = 3.
  const fitting = Math.floor((room + LEAST_GAP) / (CELL + LEAST_GAP));
  // Two at the least, because the gap is divided by columns − 1. The gap may then be less than
  // LEAST_GAP: a room of 190 leaves 190 − 176 = 14.
  const columns = Math.max(2, Math.min(MOST_COLUMNS, fitting));
  // A room of 600 with five columns leaves (600 − 440) / 4 = 40 for each gap.
  return { columns, gap: (room - columns * CELL) / (columns - 1) };
}

/** The entries of a folder, of which more come as the end is reached. */
export function FileList(props: FileListProps) {
  const { entries, loading, hasMore, isRefreshing, onLoadMore, onRefresh } = props;
  const { setIsScrolled, searchText, ...item } = props;
  const grid = useGrid();
  const isGrid = props.listMode === 'Grid';
  const columns = isGrid ? grid.columns : 1;
  // Seven entries in three columns make three rows, the last with one entry, as slice stops at the
  // end by itself.
  const rows = useMemo(
    () =>
      Array.from({ length: Math.ceil(entries.length / columns) }, (_, row) =>
        entries.slice(row * columns, (row + 1) * columns),
      ),
    [entries, columns],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: another list begins at its top.
  useEffect(() => setIsScrolled(false), [loading, columns, setIsScrolled]);
  /** The end of the same entries can be reached again while more are on their way. */
  const askedAfter = useRef<readonly Entry[]>(undefined);
  const loadMore = async () => {
    // A list without entries is at its end from the start, so reaching it there is no wish for
    // more.
    if (!hasMore || entries.length === 0 || askedAfter.current === entries) return;
    // Set before the wait, so that another call in the meantime finds the mark and returns.
    askedAfter.current = entries;
    // After the wait this closure still has the old array. It lifts its own mark, but leaves one
    // that was set meanwhile for a newer array.
    await onLoadMore();
    // They may not have come.
    if (askedAfter.current === entries) askedAfter.current = undefined;
  };
  // Has to stay below the hooks, which React needs in the same order on every render.
  if (loading) {
    return (
      <View style={styles.loading}>
        <LoadingSpinner width={38} />
      </View>
    );
  }
  // The key gives a new FlatList when the columns change, since its rows then hold other entries.
  // A row is known by its first entry, and an item's index counts across rows: the second item of
  // the third row in three columns has 2 · 3 + 1 = 7.
  return (
    <FlatList
      key={columns}
      data={rows}
      keyExtractor={([first]) => first?.id ?? ''}
      renderItem={({ item: row, index }) => (
        <View style={isGrid && [styles.cells, { gap: grid.gap }]}>
          {row.map((entry, at) => (
            <FileItem
              key={entry.id}
              netFile={entry}
              index={index * columns + at}
              token={item.token}
              onItemPress={item.onItemPress}
              listMode={item.listMode}
              selectedFile={item.selectedFile}
              multiMode={item.multiMode}
              selectedImages={item.selectedImages}
            />
          ))}
        </View>
      )}
      // What is drawn asks for its picture: in large folders, others would wait for those of all.
      windowSize={5}
      onEndReached={loadMore}
      refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={onRefresh} />}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => setIsScrolled(nativeEvent.contentOffset.y > 0)}
      ListEmptyComponent={<NoEntries isUnread={props.isUnread} searchText={searchText} />}
      ListFooterComponent={
        hasMore && entries.length > 0 ? (
          <View style={styles.more}>
            <LoadingSpinner width={30} />
          </View>
        ) : null
      }
      style={styles.list}
      contentContainerStyle={isGrid ? styles.grid : styles.rows}
    />
  );
}

/**
 * The order matters: after a failed reading there are no entries either, so that is told first. A
 * search text of blanks alone counts as no search.
 */
function NoEntries({ isUnread, searchText }: Pick<FileListProps, 'isUnread' | 'searchText'>) {
  if (isUnread) return <EmptyNote title={T('modal-import', { id: 'FailedToOpen' })} />;
  if (searchText.trim() !== '') return <NothingFound />;
  return <EmptyNote title={T('file-finder', { id: 'empty-folder' })} />;
}

const styles = StyleSheet.create({
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  list: { flex: 1 },
  grid: { paddingHorizontal: space.xl, gap: space.s, paddingBottom: space.s },
  rows: { paddingHorizontal: space.l },
  cells: { flexDirection: 'row' },
  more: { alignItems: 'center', padding: space.s },
});
