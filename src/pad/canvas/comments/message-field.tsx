/*
 * Wraps the themed text input as a multiline field that follows its own focus to colour the
 * border. While isBusy is set it is faded and not editable. The caller's style comes last, so a
 * maxHeight given there limits the growth.
 */
import { useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import {
  fixedColors,
  growing,
  noFocusRing,
  radius,
  space,
  ThemedTextInput,
  type ThemedTextInputProps,
  textStyles,
  useAppThemeDesign,
} from '../../kit';

/**
 * The field sets multiline itself and narrows style to that of a view, so callers place and size
 * it but leave the text styles alone.
 */
interface MessageFieldProps extends Omit<ThemedTextInputProps, 'style' | 'multiline'> {
  /** What was written is on its way. */
  isBusy: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Where a comment is written. It grows with its text. */
export function MessageField({ isBusy, style, onFocus, onBlur, ...rest }: MessageFieldProps) {
  const { themeColors } = useAppThemeDesign();
  const [isFocused, setFocused] = useState(false);
  // A busy field shows the plain border even if it still has the focus.
  const borderColor = isFocused && !isBusy ? fixedColors.application : themeColors.fill_11;
  return (
    <ThemedTextInput
      multiline
      editable={!isBusy}
      aria-label={rest.placeholder}
      placeholderTextColor={themeColors.fill_14}
      selectionColor={fixedColors.application}
      {...rest}
      onFocus={(event) => {
        // The caller's onFocus and onBlur are kept out of the rest and called from here. Spread
        // with the others, they would be overridden by these handlers and never run.
        setFocused(true);
        onFocus?.(event);
      }}
      onBlur={(event) => {
        setFocused(false);
        onBlur?.(event);
      }}
      style={[
        styles.field,
        { borderColor, color: themeColors.fill_1 },
        isBusy && styles.busy,
        growing,
        noFocusRing,
        style,
      ]}
    />
  );
}

/**
 * Stands after the label's text style in the sheet, so it replaces any line height that style
 * brings.
 */
const LINE = 22;

const styles = StyleSheet.create({
  field: {
    minHeight: 40,
    paddingVertical: space.xs,
    paddingHorizontal: space.s,
    borderWidth: 1,
    borderRadius: radius.s,
    textAlignVertical: 'top',
    ...textStyles.label,
    lineHeight: LINE,
  },
  busy: { opacity: 0.3 },
});
