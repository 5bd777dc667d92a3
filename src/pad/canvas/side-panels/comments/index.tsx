/*
 * Puts together the comment side panel: title, page choice, filter segments, the list and the
 * switch for showing threads always. The chosen page decides which threads and counts are fetched,
 * and the filter index from the store marks the segment and is passed on to the canvas. Scroll
 * handlers keep two flags that decide whether a line is drawn above and below the list. Selecting
 * a row goes through one handler shared by all rows.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { type ThreadAnnotation, ThreadFilter, threadFilterState } from '#core';
import { T } from '../../../i18n';
import { MovingList, space, ThemedText, textStyles, useAppThemeDesign } from '../../../kit';
import {
  ALL_PAGES,
  filterMarkers,
  useAreAnnotationsLoaded,
  useGetThreadSidePanelData,
  useOnAnnotationListItemSelect,
  useSetThreadsAlwaysShow,
  useThread,
} from '../../annotations';
import { AlwaysShowRow } from '../markers/always-show-row';
import { PageFilter, usePageChoice } from '../markers/page-filter';
import { TitleBar } from '../markers/title-bar';
import type { MarkerPanelProps } from '../panel-props';
import { CommentThreadItem } from './comment-thread-item';
import { ThreadSegments } from './thread-segments';

/**
 * Serves both as the key of the list and for the ids given to MovingList, so the two agree on what
 * a row is. It stands outside the component to stay the same function on each render.
 */
const idOf = ({ id }: ThreadAnnotation) => id;

/** The comment threads of the board. */
export function CommentPanel({ onClose }: MarkerPanelProps) {
  const { themeColors } = useAppThemeDesign();
  const { filterIndex, alwaysShow } = useThread();
  const [pageId, choosePage] = usePageChoice();
  // The hook returns a function, which is called at once with the chosen page, or with ALL_PAGES
  // when none is chosen. What is left beside dataSource goes to the segments as their counts.
  const { dataSource, ...counts } = useGetThreadSidePanelData()(pageId ?? ALL_PAGES);
  const setAlwaysShow = useSetThreadsAlwaysShow();
  const onSelect = useOnAnnotationListItemSelect();
  // The rest are scroll props, spread onto the list below. Anything added to the result of
  // useScrollMarks lands there too unless it is taken out here.
  const { isAtTop, isAtEnd, ...scrolling } = useScrollMarks();
  useFilterOfCanvas(filterIndex);
  // The array of ids stays the same object as long as dataSource does.
  const threadIds = useMemo(() => dataSource.map(idOf), [dataSource]);
  return (
    <View style={styles.panel}>
      <TitleBar title={T('comment-title')} onClose={onClose} style={styles.header} />
      <PageFilter
        pageId={pageId}
        onChoose={choosePage}
        nameOf={(_, place) => T('comment-page', { order: place + 1 })}
        texts={{
          all: T('comment-all-in-canvas'),
          allInMenu: T('comment-all-comments'),
          pages: T('comment-pages'),
          current: T('comment-current-page'),
        }}
        menu={MENU}
      />
      <ThreadSegments filterIndex={filterIndex} counts={counts} />
      <View
        style={[
          styles.line,
          isAtTop ? styles.gap : { backgroundColor: themeColors.background_7, height: 1 },
        ]}
      />
      <MovingList ids={threadIds}>
        <FlatList
          {...scrolling}
          // Few at a time, so that scrolling stays smooth.
          maxToRenderPerBatch={3}
          updateCellsBatchingPeriod={16}
          windowSize={7}
          data={dataSource}
          keyExtractor={idOf}
          renderItem={({ item }) => <CommentThreadItem thread={item} onSelect={onSelect} />}
          ListEmptyComponent={NoThreads}
          style={styles.list}
        />
      </MovingList>
      <AlwaysShowRow
        text={T('comment-always-show')}
        isOn={alwaysShow}
        hasLine={!isAtEnd}
        onChange={setAlwaysShow}
      />
    </View>
  );
}

const MENU = { position: 'bottom-left', width: 200, maxHeight: 300 } as const;

/** The canvas shows the same threads as the list. */
function useFilterOfCanvas(filterIndex: number): void {
  // The index is a plain number, so it is looked up among the known states first; one that matches
  // none becomes All. The effect also runs on mount, so the canvas gets the filter as soon as the
  // panel opens.
  useEffect(() => {
    const { All } = threadFilterState;
    const states = Object.values(threadFilterState);
    filterMarkers(new ThreadFilter(states.find((state) => state === filterIndex) ?? All));
  }, [filterIndex]);
}

/** Where the list ends in the middle of something, a line parts it from what is beside it. */
function useScrollMarks() {
  const [isAtTop, setAtTop] = useState(true);
  const [isAtEnd, setAtEnd] = useState(false);
  const dragStart = useRef(0);
  const offset = useRef(0);
  return {
    isAtTop,
    isAtEnd,
    onScroll({ nativeEvent }: { nativeEvent: { contentOffset: { y: number } } }) {
      offset.current = nativeEvent.contentOffset.y;
      setAtTop(offset.current === 0);
      // Only moving back above the point where the drag began brings the lower line back. With a
      // drag begun at 300, an offset of 250 clears the end mark, while 340 leaves it as it is.
      if (offset.current < dragStart.current) setAtEnd(false);
    },
    // Keeps the last known offset as the mark for the comparison in onScroll. Both values are
    // refs, as they change without anything to draw.
    onScrollBeginDrag() {
      dragStart.current = offset.current;
    },
    // With a threshold of 0, the list reports its end only when the last content comes into view,
    // not some way before.
    onEndReached: () => setAtEnd(true),
    onEndReachedThreshold: 0,
  };
}

/**
 * Also shown while annotations are still loading, so an empty list is not taken for a board
 * without comments. The hint on how to add one waits until they are loaded.
 */
function NoThreads() {
  const { themeColors } = useAppThemeDesign();
  const style = [styles.hint, { color: themeColors.fill_2 }];
  const areLoaded = useAreAnnotationsLoaded();
  return (
    <View style={styles.empty}>
      <ThemedText value={T(areLoaded ? 'comment-empty' : 'comment-not-loaded')} style={style} />
      {areLoaded && <ThemedText value={T('comment-tap')} style={style} />}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { flex: 1 },
  header: { height: 56 },
  line: { height: 1 },
  gap: { height: space.xs },
  list: { flex: 1 },
  empty: { alignItems: 'center', gap: space.xxs, marginTop: space.xl, marginHorizontal: space.l },
  hint: { ...textStyles.note, fontStyle: 'italic', textAlign: 'center' },
});
