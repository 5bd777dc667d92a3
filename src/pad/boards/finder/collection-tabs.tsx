/*
 * Draws one tab for each collection and raises the one whose id equals activeDriveMode. It keeps
 * no state of its own: a press passes the id to setActiveDriveMode, and the mark moves only when
 * the parent hands the new mode back.
 */
import { StyleSheet, View } from 'react-native';
import type { NetDrive } from '#core';
import {
  BoardShadow,
  ChoiceGroup,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import type { Collection } from './collections';

interface CollectionTabsProps {
  collections: readonly Collection[];
  activeDriveMode: NetDrive.DriveModes;
  setActiveDriveMode: (mode: NetDrive.DriveModes) => void;
}

/** Chooses which part of a drive is browsed. */
export function CollectionTabs(props: CollectionTabsProps) {
  const { collections, activeDriveMode, setActiveDriveMode } = props;
  const { themeColors, isDark } = useAppThemeDesign();
  // The active tab has to stand out from the background_2 of the bar, for which the dark theme
  // uses background_3 and the light one background_1.
  const raised = isDark ? themeColors.background_3 : themeColors.background_1;
  return (
    <ChoiceGroup
      role="tablist"
      style={[styles.tabs, { backgroundColor: themeColors.background_2 }]}
    >
      {collections.map(({ id, displayName }) => {
        // If no id matches the mode, no tab is raised. The shadow is drawn before the Touchable
        // and fills the place absolutely, so it lies beneath the label and doesn't change the
        // tab's size.
        const isActive = id === activeDriveMode;
        return (
          <View key={id} style={styles.place}>
            {isActive && (
              <BoardShadow style={[StyleSheet.absoluteFill, { backgroundColor: raised }]} />
            )}
            <Touchable
              role="tab"
              aria-selected={isActive}
              onPress={() => setActiveDriveMode(id)}
              style={styles.tab}
            >
              <ThemedText
                value={displayName}
                numberOfLines={1}
                style={[textStyles.note, isActive && styles.strong]}
              />
            </Touchable>
          </View>
        );
      })}
    </ChoiceGroup>
  );
}

const styles = StyleSheet.create({
  tabs: {
    marginHorizontal: space.l,
    marginBottom: space.s,
    padding: space.hair,
    flexDirection: 'row',
    borderRadius: radius.s,
  },
  /** By the length of their names, all of which fit into a narrow window. */
  place: { flexGrow: 1, flexShrink: 1 },
  tab: { height: 32, alignItems: 'center', justifyContent: 'center', borderRadius: radius.s },
  strong: { fontWeight: '500' },
});
