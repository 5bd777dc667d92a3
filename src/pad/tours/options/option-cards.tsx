/*
 * Draws options as cards, each with a radio row above a preview. It keeps no state: the chosen
 * value comes in as `option`, a press reports the new one through `onChangeOption`, and the mark
 * moves only when the caller passes that value back. Tour tips and dialogs share it and differ in
 * colours alone.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  ChoiceGroup,
  fixedColors,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  uiColors,
  useAppThemeDesign,
  WHITE,
} from '../../kit';
import { RadioOnSvg, RadioSvg } from '../../kit/icons';

export interface OptionProps<Value> {
  /** Tips are black, dialogs follow the theme. */
  type: 'tip' | 'modal';
  option: Value;
  onChangeOption(option: Value): void;
}

/**
 * What the caller passes through from its own props, together with the cards to draw. Values must
 * differ from each other, as they serve as React keys and decide which card is marked.
 */
interface OptionCardsProps<Value> extends OptionProps<Value> {
  options: readonly {
    readonly value: Value;
    readonly label: string;
    readonly preview: ReactNode;
  }[];
}

/** A choice between two looks, side by side. */
export function OptionCards<Value extends string>(props: OptionCardsProps<Value>) {
  const { type, option, onChangeOption, options } = props;
  // Called for tips too, although they use fixed colours, because a hook may not depend on a
  // condition.
  const { themeColors } = useAppThemeDesign();
  const isTip = type === 'tip';
  const filled = isTip ? fixedColors.focusOnDark : fixedColors.application;
  const empty = isTip ? uiColors.gray5 : themeColors.border_2;
  return (
    <ChoiceGroup role="radiogroup" style={styles.cards}>
      {options.map(({ value, label, preview }) => {
        const isChosen = value === option;
        // Capitalised so that JSX takes it for a component and not for the name of a native
        // element.
        const Mark = isChosen ? RadioOnSvg : RadioSvg;
        return (
          <View key={value} style={styles.card}>
            <Touchable
              role="radio"
              aria-checked={isChosen}
              onPress={() => onChangeOption(value)}
              style={styles.choice}
            >
              <Mark fill={isChosen ? filled : empty} width={20} />
              <ThemedText
                value={label}
                numberOfLines={1}
                style={[styles.label, { color: isTip ? WHITE : themeColors.fill_1 }]}
              />
            </Touchable>
            <View style={styles.preview}>{preview}</View>
          </View>
        );
      })}
    </ChoiceGroup>
  );
}

/**
 * Both cards get the same width from `flex: 1`, and a growing preview fills the height that is
 * left, so pictures of unequal height still end on one line.
 */
const styles = StyleSheet.create({
  cards: { flexDirection: 'row', gap: space.xs },
  card: { flex: 1 },
  choice: { height: 40, flexDirection: 'row', alignItems: 'center', gap: space.xs },
  label: textStyles.label,
  preview: {
    flexGrow: 1,
    padding: space.l,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.s,
    backgroundColor: uiColors.blue4,
    overflow: 'hidden',
  },
});
