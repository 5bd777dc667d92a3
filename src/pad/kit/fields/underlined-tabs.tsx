/*
 * Draws a row of tabs whose choice the owner holds: the tab equal to `current` gets the coloured
 * underline, and a press reports its id through `onChange`. The row changes only once the owner
 * passes another `current`.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { ChoiceGroup } from '#common/kit';
import { Touchable } from '../press/touchable';
import { ThemedText } from '../text/themed-text';
import { space, textStyles, useAppThemeDesign } from '../theme';

interface UnderlinedTabsProps<Id extends string> {
  tabs: readonly Id[];
  labelOf: (id: Id) => string;
  /**
   * With undefined, or an id that isn't among the tabs, no tab is underlined.
   */
  current: Id | undefined;
  onChange: (id: Id) => void;
  style?: StyleProp<ViewStyle>;
}

/** Tabs in a row, as high as what they stand in; the line under the active one is part of it. */
export function UnderlinedTabs<Id extends string>(props: UnderlinedTabsProps<Id>) {
  const { tabs, labelOf, current, onChange, style } = props;
  const { themeColors } = useAppThemeDesign();
  return (
    <ChoiceGroup role="tablist" style={[styles.tabs, style]}>
      {tabs.map((id) => {
        const isActive = id === current;
        return (
          <Touchable
            key={id}
            role="tab"
            aria-selected={isActive}
            feedback="fade"
            onPress={() => onChange(id)}
            style={[styles.tab, isActive && { borderBottomColor: themeColors.fill_13 }]}
          >
            <ThemedText
              value={labelOf(id)}
              numberOfLines={1}
              style={[styles.label, { color: isActive ? themeColors.fill_13 : themeColors.fill_2 }]}
            />
          </Touchable>
        );
      })}
    </ChoiceGroup>
  );
}

/**
 * Tabs take the full height of the row, so the underline lies at its lower edge. The border is
 * there in every state, merely transparent when inactive; without it the label would shift as a
 * tab becomes active.
 */
const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', alignSelf: 'stretch', gap: space.l },
  tab: {
    height: '100%',
    justifyContent: 'center',
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  label: { ...textStyles.label, fontWeight: '500' },
});
