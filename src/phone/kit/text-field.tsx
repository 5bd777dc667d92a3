/*
 * Wraps the platform's input, tracking focus in its own state to colour the frame.
 */
import { useState } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { FONT_FAMILY, noFocusRing } from '#common/kit';
import { colors, radius, space, textStyles } from './theme';

/** An input of one line, in a frame that shows whether it has the focus. */
export function TextField({ style, onFocus, onBlur, ...rest }: TextInputProps) {
  const [isFocused, setIsFocused] = useState(false);
  // Props before the spread are defaults that a caller can replace. The handlers stand after it,
  // so a caller's own are called from within and cannot displace them.
  return (
    <TextInput
      aria-label={rest.placeholder}
      placeholderTextColor={colors.note}
      selectionColor={colors.blue}
      {...rest}
      onFocus={(event) => {
        setIsFocused(true);
        onFocus?.(event);
      }}
      onBlur={(event) => {
        setIsFocused(false);
        onBlur?.(event);
      }}
      style={[styles.field, isFocused && styles.focused, noFocusRing, style]}
    />
  );
}

/**
 * The border is equally wide in both states, so gaining focus moves nothing.
 */
const styles = StyleSheet.create({
  field: {
    ...textStyles.label,
    height: 48,
    paddingHorizontal: space.m,
    borderWidth: 1,
    borderRadius: radius.m,
    borderColor: colors.edge,
    backgroundColor: colors.white,
    color: colors.text,
    fontFamily: FONT_FAMILY,
  },
  focused: { borderColor: colors.blue },
});
