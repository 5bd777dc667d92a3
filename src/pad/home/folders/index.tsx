import { FlatList, StyleSheet, View } from 'react-native';
import { useSortedFolderIds } from '#core';
import { T } from '../../i18n';
import { space, ThemedText, textStyles, useAppThemeDesign } from '../../kit';
import { HomeRightContentHeader } from '../header/home-right-content-header';
import { columnStyles, useFolderColumns } from './columns';
import { FolderListDropdown } from './folder-list-dropdown';
import { FolderListRow } from './folder-list-row';
import { NoFolders } from './no-folders';

/** All folders of the active team. */
export const FolderListPage = () => (
  <View role="main" style={styles.page}>
    <HomeRightContentHeader>
      <FolderListDropdown />
    </HomeRightContentHeader>
    <HomeFolderList />
  </View>
);

const HomeFolderList = () => (
  <FlatList
    data={useSortedFolderIds()}
    keyExtractor={(folderId) => folderId}
    renderItem={({ item }) => <FolderListRow folderId={item} />}
    ListHeaderComponent={ColumnHeader}
    ListEmptyComponent={NoFolders}
    contentContainerStyle={styles.list}
  />
);

function ColumnHeader() {
  const { themeColors } = useAppThemeDesign();
  const { hasHeader, hasMember, hasTime } = useFolderColumns();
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

const styles = StyleSheet.create({
  page: { flex: 1 },
  list: { paddingHorizontal: space.l, paddingBottom: space.xl },
  header: { height: 40, flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1 },
  label: { paddingHorizontal: space.xs, ...textStyles.small },
  right: { textAlign: 'right' },
});
