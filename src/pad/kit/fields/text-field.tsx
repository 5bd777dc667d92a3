import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { noFocusRing } from '#common/kit';
import { fixedColors, radius, space, textStyles, useAppThemeDesign } from '../theme';
import { ThemedTextInput, type ThemedTextInputProps } from './themed-text-input';

export interface TextFieldProps extends Omit<ThemedTextInputProps, 'style' | 'children'> {
  /** Style of the frame, which is as high as one line unless told. */
  style?: StyleProp<ViewStyle>;
  /** What follows the input inside the frame, such as a button that clears it. */
  children?: ReactNode;
}

/** An input in a frame that shows whether it has the focus. */
export function TextField({ style, children, onFocus, onBlur, ...rest }: TextFieldProps) {
  const { themeColors, isDark } = useAppThemeDesign();
  const [isFocused, setFocused] = useState(false);
  return (
    <View
      style={[
        styles.frame,
        { borderColor: isFocused ? themeColors.plim_blue : themeColors.border_2 },
        style,
      ]}
    >
      <ThemedTextInput
        aria-label={rest.placeholder}
        placeholderTextColor={isDark ? themeColors.fill_14 : fixedColors.placeholder}
        selectionColor={fixedColors.application}
        {...rest}
        onFocus={(event) => {
          setFocused(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocused(false);
          onBlur?.(event);
        }}
        style={[styles.input, rest.multiline && styles.lines, noFocusRing]}
      />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: space.s,
    borderWidth: 1,
    borderRadius: radius.s,
  },
  input: { flex: 1, height: '100%', ...textStyles.label },
  lines: { paddingVertical: space.s, lineHeight: 20, textAlignVertical: 'top' },
});
