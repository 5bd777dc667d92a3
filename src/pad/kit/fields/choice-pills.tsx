/*
 * Draws a wrapping row of pills of which the owner holds the choice: `current` decides which one
 * is filled, and a press only reports its id through `onChange`. Nothing changes on screen until
 * the owner passes a new `current`.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { ChoiceGroup } from '#common/kit';
import { Touchable } from '../press/touchable';
import { ThemedText } from '../text/themed-text';
import { radius, space, textStyles, useAppThemeDesign } from '../theme';

interface ChoicePillsProps<Id extends string> {
  /**
   * Each id is also the React key of its pill, so none may occur twice.
   */
  choices: readonly Id[];
  labelOf: (id: Id) => string;
  current: Id;
  /**
   * Called for the active pill too; an owner that wants a second press to do nothing has to
   * compare.
   */
  onChange: (id: Id) => void;
  style?: StyleProp<ViewStyle>;
}

/** One of a few ways to narrow a list. */
export function ChoicePills<Id extends string>(props: ChoicePillsProps<Id>) {
  const { choices, labelOf, current, onChange, style } = props;
  const { themeColors } = useAppThemeDesign();
  return (
    <ChoiceGroup role="radiogroup" style={[styles.pills, style]}>
      {choices.map((id) => {
        // If `current` is not among the choices, no pill is checked.
        const isActive = id === current;
        return (
          <Touchable
            key={id}
            role="radio"
            aria-checked={isActive}
            feedback="tint"
            onPress={() => onChange(id)}
            style={[
              styles.pill,
              { borderColor: isActive ? themeColors.background_10 : themeColors.border_3 },
              isActive && { backgroundColor: themeColors.background_10 },
            ]}
          >
            <ThemedText
              value={labelOf(id)}
              style={[
                textStyles.note,
                { color: isActive ? themeColors.fill_13 : themeColors.fill_1 },
              ]}
            />
          </Touchable>
        );
      })}
    </ChoiceGroup>
  );
}

/**
 * The border keeps its width in both states and only changes colour, so choosing a pill moves none
 * of the others.
 */
const styles = StyleSheet.create({
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: space.xs },
  pill: {
    height: 32,
    paddingHorizontal: space.m,
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: radius.round,
  },
});
