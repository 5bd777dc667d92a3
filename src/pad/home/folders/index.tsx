/*
 * Draws the page with the folders of the active team: a header with the title menu, and below it a
 * list of rows under their column names. The list works with ids alone, and each row finds its own
 * folder. Scrolling writes the team and the offset into `place`, a ref that the caller owns, and a
 * newly mounted list reads it to return there. Positions are computed from fixed heights, so the
 * column header, the rows and `getItemLayout` have to agree.
 */
import { type RefObject, useEffect, useRef } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useActiveTeamId, useSortedFolderIds } from '#core';
import { T } from '../../i18n';
import { MovingList, space, ThemedText, textStyles, useAppThemeDesign } from '../../kit';
import { HomeRightContentHeader } from '../header/home-right-content-header';
import { columnStyles, useFolderColumns } from './columns';
import { FolderListDropdown } from './folder-list-dropdown';
import { FOLDER_ROW_HEIGHT, FolderListRow } from './folder-list-row';
import { NoFolders } from './no-folders';

/** How far the folders of a team were scrolled. */
export interface FolderListPlace {
  /**
   * Ties the offset to its team, so that it isn't applied to the folders of another one.
   */
  teamId: string;
  offset: number;
}

interface FolderListProps {
  /** Outlives the page, so that whoever comes back from a folder finds the next one. */
  place: RefObject<FolderListPlace | null>;
}

/** All folders of the active team. */
export const FolderListPage = ({ place }: FolderListProps) => (
  <View role="main" style={styles.page}>
    <HomeRightContentHeader>
      <FolderListDropdown />
    </HomeRightContentHeader>
    <HomeFolderList place={place} />
  </View>
);

function HomeFolderList({ place }: FolderListProps) {
  const teamId = useActiveTeamId();
  const { hasHeader } = useFolderColumns();
  // Has to match what `ColumnHeader` draws, as the first row begins where it ends. With a header,
  // row 3 starts at 40 + 60 * 3 = 220; without one, at 180. An empty list has no header either,
  // but then there are no rows to place.
  const headerHeight = hasHeader ? HEADER_HEIGHT : 0;
  const folderIds = useSortedFolderIds();
  const list = useRef<FlatList<string>>(null);
  useEffect(() => {
    const { current: left } = place;
    // Also leaves when nothing has been scrolled yet: `left` is then null, and undefined differs
    // from the team's id.
    if (left?.teamId !== teamId) return;
    // The list draws the folders first.
    const goBack = () => list.current?.scrollToOffset({ offset: left.offset, animated: false });
    const timer = setTimeout(goBack);
    // If the page closes or the team changes before the timer fires, the old offset must not reach
    // the next list.
    return () => clearTimeout(timer);
  }, [place, teamId]);
  return (
    <MovingList ids={folderIds}>
      <FlatList
        ref={list}
        data={folderIds}
        keyExtractor={(folderId) => folderId}
        renderItem={({ item }) => <FolderListRow folderId={item} />}
        getItemLayout={(_folders, index) => ({
          index,
          offset: headerHeight + FOLDER_ROW_HEIGHT * index,
          length: FOLDER_ROW_HEIGHT,
        })}
        ListHeaderComponent={ColumnHeader}
        ListEmptyComponent={NoFolders}
        contentContainerStyle={styles.list}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => {
          // Kept in a ref and not in state, so that scrolling doesn't draw the page anew.
          place.current = { teamId, offset: nativeEvent.contentOffset.y };
        }}
      />
    </MovingList>
  );
}

/**
 * The list is given this as a component and passes it no columns, so it reads them itself. Its
 * cells share `columnStyles` with the rows, which keeps the names above their columns.
 */
function ColumnHeader() {
  const { themeColors } = useAppThemeDesign();
  const { hasHeader, hasMember, hasTime } = useFolderColumns();
  // `NoFolders` then fills the list, and there are no columns to name.
  const isEmpty = useSortedFolderIds().length === 0;
  if (!hasHeader || isEmpty) return null;
  const color = { color: themeColors.fill_2 };
  return (
    <View style={[styles.header, { borderBottomColor: themeColors.background_10 }]}>
      <ThemedText
        value={T('folder-list-sort-label', { id: 'name' })}
        style={[styles.label, columnStyles.equal, color]}
      />
      {hasMember && (
        <ThemedText
          value={T('folder-list-sort-label', { id: 'member' })}
          style={[styles.label, columnStyles.equal, color]}
        />
      )}
      {hasTime && (
        <ThemedText
          value={T('folder-list-sort-label', { id: 'last-modify' })}
          style={[styles.label, columnStyles.last, styles.right, color]}
        />
      )}
    </View>
  );
}

/**
 * Serves both as the drawn height and as the offset of the first row. The components above may use
 * it although it is declared below them, because they read it only when they render.
 */
const HEADER_HEIGHT = 40;

const styles = StyleSheet.create({
  page: { flex: 1 },
  list: { paddingHorizontal: space.l, paddingBottom: space.xl },
  header: {
    height: HEADER_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
  },
  label: { paddingHorizontal: space.xs, ...textStyles.small },
  right: { textAlign: 'right' },
});
