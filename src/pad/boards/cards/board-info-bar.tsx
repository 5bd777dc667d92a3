/*
 * Lays out the strip at the foot of a board's card from three texts that useBoardLabels has
 * already put into words. The name has a line of its own. Below it the folder and the time share a
 * row, and the folder goes together with its divider when there is no folder name to show.
 */
import { StyleSheet, View } from 'react-native';
import type { BoardInfo } from '#core';
import { space, ThemedText, textStyles, useAppThemeDesign } from '../../kit';
import { useBoardLabels } from './board-labels';

/** The foot of a board's card: its name, and below it where it lies and when it was changed. */
export function BoardInfoBar({ board }: { board: BoardInfo }) {
  const { themeColors, themeStyles } = useAppThemeDesign();
  const { name, folderName, time } = useBoardLabels(board);
  const muted = { color: themeColors.fill_2 };
  return (
    <View style={[themeStyles.basic, styles.bar, { borderTopColor: themeColors.border_1 }]}>
      <ThemedText value={name} numberOfLines={1} style={styles.name} />
      <View style={styles.facts}>
        {folderName !== '' && (
          <>
            <ThemedText value={folderName} numberOfLines={1} style={[styles.folder, muted]} />
            <View style={[styles.divider, { backgroundColor: themeColors.border_2 }]} />
          </>
        )}
        <ThemedText value={time} numberOfLines={1} style={[textStyles.small, muted]} />
      </View>
    </View>
  );
}

/**
 * In the row of facts only the folder grows, so it pushes the divider and the time to the right
 * end. Without a folder the time stands at the left.
 */
const styles = StyleSheet.create({
  bar: {
    height: 66,
    paddingHorizontal: space.s,
    justifyContent: 'center',
    gap: space.xxs,
    borderTopWidth: 1,
  },
  name: { ...textStyles.label, fontWeight: '500', flexShrink: 0 },
  facts: { flexDirection: 'row', alignItems: 'center' },
  folder: { flexGrow: 1, ...textStyles.small },
  divider: { width: 1, height: 10, marginHorizontal: space.xxs },
});
