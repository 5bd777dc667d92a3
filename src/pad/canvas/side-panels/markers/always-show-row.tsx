/*
 * Draws a checkbox with a text, and shows what was last attempted for the active board rather than
 * the bare prop. A tap goes through attempt, which gets the opposite value and a function that
 * asks the parent for the change and waits for its answer.
 */
import { StyleSheet, View } from 'react-native';
import { useActiveBoardId } from '#core';
import {
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
  useAttempts,
} from '../../../kit';
import { CheckboxOnSvg, CheckboxSvg } from '../../../kit/icons';

interface AlwaysShowRowProps {
  text: string;
  /** As the service has it. */
  isOn: boolean;
  /** Parts the row from the list above it. */
  hasLine?: boolean;
  /** Otherwise only the box beside the text answers to a tap. */
  isWholeRowPressed?: boolean;
  /**
   * The attempt's promise resolves only through onAnswer, so it has to be called in the end, also
   * when the change is refused.
   */
  onChange(isOn: boolean, onAnswer: () => void): void;
}

/** Whether markers are on the canvas also while their panel is closed. */
export function AlwaysShowRow(props: AlwaysShowRowProps) {
  const { text, hasLine = true, isWholeRowPressed = false, onChange } = props;
  const { shown, attempt } = useAttempts<boolean>(useActiveBoardId());
  const isOn = shown(text, props.isOn);
  const toggle = () => {
    // Turns around what is shown, not props.isOn: two quick taps on an empty box ask for true and
    // then for false.
    const change = () => new Promise<void>((resolve) => onChange(!isOn, resolve));
    void attempt(text, !isOn, change);
  };
  const { themeColors } = useAppThemeDesign();
  const Mark = isOn ? CheckboxOnSvg : CheckboxSvg;
  const label = (
    <ThemedText
      value={text}
      numberOfLines={2}
      style={[styles.text, { color: themeColors.fill_1 }]}
    />
  );
  // An unwanted line is transparent, not absent, so the content stands at the same height either
  // way.
  return (
    <View
      style={[styles.row, { borderTopColor: hasLine ? themeColors.background_7 : 'transparent' }]}
    >
      <Touchable
        role="checkbox"
        aria-checked={isOn}
        aria-label={text}
        onPress={toggle}
        style={[styles.box, isWholeRowPressed && styles.whole]}
      >
        <Mark fill={isOn ? themeColors.plim_blue : themeColors.fill_2} width={22} />
        {isWholeRowPressed && label}
      </Touchable>
      {!isWholeRowPressed && label}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { height: 64, flexDirection: 'row', alignItems: 'center', borderTopWidth: 1 },
  box: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    paddingLeft: space.m,
    paddingRight: space.xs,
  },
  whole: { flex: 1 },
  text: { flex: 1, marginRight: space.m, ...textStyles.note },
});
