/*
 * Draws the line of column names above boards shown as rows. Which names appear comes from
 * useListColumns and how wide they are from columnStyles, so a change to either reaches the header
 * without a change here.
 */
import { StyleSheet, View } from 'react-native';
import { T } from '../../i18n';
import { space, ThemedText, textStyles, useAppThemeDesign } from '../../kit';
import { columnStyles, useListColumns } from '../board-items/list-columns';

/** Names the columns of boards that are shown as rows. */
export function ListHeader() {
  const { themeColors } = useAppThemeDesign();
  const { hasUser, hasFolder, hasTime } = useListColumns();
  // On a small width the other columns are gone as well, and a lone name needs no header.
  if (!hasTime) return null;
  // User and folder share the width called other, while name and time have their own.
  const label = (id: 'name' | 'user' | 'folder' | 'time') => (
    <ThemedText
      value={T('canvas-list-header-label', { id })}
      numberOfLines={1}
      style={[
        styles.label,
        columnStyles[id === 'name' || id === 'time' ? id : 'other'],
        { color: themeColors.fill_2 },
      ]}
    />
  );
  return (
    <View style={[styles.header, { borderBottomColor: themeColors.background_10 }]}>
      {label('name')}
      {hasUser && label('user')}
      {hasFolder && label('folder')}
      {label('time')}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { height: 40, flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1 },
  label: { paddingHorizontal: space.xs, ...textStyles.small },
});
