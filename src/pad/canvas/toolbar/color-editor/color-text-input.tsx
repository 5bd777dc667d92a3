/*
 * A text field that keeps its own draft while the user types and falls back to the owner's value
 * when told to. Each change is reported, and the finished text once more on return or on leaving.
 * A new value or turn from the owner replaces the draft.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import {
  radius,
  space,
  ThemedTextInput,
  type ThemeName,
  textStyles,
  useAppThemeDesign,
} from '../../../kit';

interface ColorTextInputProps {
  label: string;
  /** What it shows until it is changed, and again when `turn` becomes another. */
  value: string;
  /**
   * Needed for when the value stays the same: after #GG0000 is refused, the value is still
   * #FF0000, and only a new turn clears the wrong text.
   */
  turn: number;
  maxLength: number;
  isNumber?: boolean;
  withTheme?: ThemeName;
  onChange: (text: string) => void;
  /** Also told when the user goes on elsewhere. */
  onReturn: (text: string) => void;
}

/** A field for a colour or a part of it. */
export function ColorTextInput(props: ColorTextInputProps) {
  const { label, value, turn, maxLength, isNumber, withTheme, onChange, onReturn } = props;
  const { themeColors } = useAppThemeDesign(withTheme);
  // On blur the draft is compared with the value, so passing through an untouched field reports
  // nothing.
  const [text, setText] = useState(value);
  const [shown, setShown] = useState({ value, turn });
  // Set during rendering, so the old draft is never painted beside a new value. Recording the pair
  // in shown makes the next pass find no difference; without that it would render without end.
  if (shown.value !== value || shown.turn !== turn) {
    setShown({ value, turn });
    setText(value);
  }
  return (
    <ThemedTextInput
      aria-label={label}
      value={text}
      maxLength={maxLength}
      autoCorrect={false}
      autoCapitalize="characters"
      keyboardType={isNumber ? 'numeric' : 'default'}
      selectTextOnFocus
      submitBehavior="blurAndSubmit"
      onChangeText={(next) => {
        // The draft is kept even if the owner ignores the text, or half a code could not be typed.
        setText(next);
        onChange(next);
      }}
      onSubmitEditing={({ nativeEvent }) => onReturn(nativeEvent.text)}
      onBlur={() => text !== value && onReturn(text)}
      style={[
        styles.field,
        isNumber ? styles.number : styles.code,
        { color: themeColors.fill_1, borderColor: themeColors.fill_11 },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    ...textStyles.note,
    height: 32,
    paddingHorizontal: space.xs,
    borderWidth: 1,
    borderRadius: radius.s,
    textAlign: 'center',
  },
  code: { width: 96 },
  number: { width: 44, paddingHorizontal: space.xxs },
});
