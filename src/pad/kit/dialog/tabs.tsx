/*
 * Switches a dialog between screens: the view keeps the id of the chosen tab, looks up its item on
 * each render and hands the bar a list in which that item is marked active. A press in the bar
 * calls back into the view, which stores the new id and thereby draws another screen. The bar
 * itself has no state and shows what its items say.
 */
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ChoiceGroup } from '#common/kit';
import { useWindowSize } from '../layout';
import { Touchable } from '../press/touchable';
import { ThemedText } from '../text/themed-text';
import { space, textStyles, useAppThemeDesign } from '../theme';

export interface ModalTabBarProps {
  items: readonly { id: string; tabName: string; isActive: boolean; onPress: () => void }[];
}

/**
 * The line across the bar comes first, so the bottom borders of the tabs are painted over it; an
 * inactive tab's border is transparent and lets it show through.
 */
export function ModalTabBar({ items }: ModalTabBarProps) {
  const { themeColors } = useAppThemeDesign();
  const isNarrow = useWindowSize().windowWidth < NARROW;
  return (
    <ChoiceGroup role="tablist" style={styles.bar}>
      <View style={[styles.line, { backgroundColor: themeColors.border_3 }]} />
      {items.map(({ id, tabName, isActive, onPress }) => (
        <Touchable
          key={id}
          role="tab"
          aria-selected={isActive}
          onPress={onPress}
          style={[
            styles.tab,
            isNarrow && styles.narrowTab,
            { borderBottomColor: isActive ? themeColors.fill_1 : 'transparent' },
          ]}
        >
          <ThemedText
            value={tabName}
            numberOfLines={1}
            style={[textStyles.label, isActive ? styles.active : { color: themeColors.fill_2 }]}
          />
        </Touchable>
      ))}
    </ChoiceGroup>
  );
}

export interface ModalTabViewProps {
  items: readonly { tab: { id: string; tabName: string }; screen: ReactNode }[];
}

/** Shows one screen of a dialog at a time, the first one at first. */
export function ModalTabView({ items }: ModalTabViewProps) {
  const [chosenId, choose] = useState<string>();
  // The id is looked up anew in the current items, so a chosen tab that is gone gives way to the
  // first one. With no items, `active` is undefined and the panel stays empty.
  const active = items.find(({ tab }) => tab.id === chosenId) ?? items[0];
  // The `key` makes a new scroll view for each tab: it starts at the top, and the state inside the
  // screen that was left is lost.
  return (
    <>
      <ModalTabBar
        items={items.map(({ tab }) => ({
          ...tab,
          isActive: tab.id === active?.tab.id,
          onPress: () => choose(tab.id),
        }))}
      />
      <ScrollView
        key={active?.tab.id}
        role="tabpanel"
        aria-label={active?.tab.tabName}
        keyboardShouldPersistTaps="handled"
        style={styles.screen}
        contentContainerStyle={styles.content}
      >
        {active?.screen}
      </ScrollView>
    </>
  );
}

/**
 * Height of the bar's line and of the tabs' bottom borders alike, so that the active one covers
 * the line exactly.
 */
const LINE = 2;
/** Below this width the names of the tabs need all the room that there is. */
const NARROW = 400;

const styles = StyleSheet.create({
  bar: { height: 30, marginTop: space.s, marginHorizontal: space.l, flexDirection: 'row' },
  line: { position: 'absolute', left: 0, right: 0, bottom: 0, height: LINE },
  tab: { flexShrink: 1, paddingHorizontal: space.xs, borderBottomWidth: LINE },
  narrowTab: { paddingHorizontal: space.xxs },
  active: { fontWeight: '500' },
  screen: { flex: 1 },
  content: { paddingHorizontal: space.l, paddingBottom: space.l },
});
