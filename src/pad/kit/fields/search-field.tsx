/*
 * Draws a framed search input whose text belongs to the owner, while the field itself only
 * remembers whether it has the focus, to colour its frame. Typing and the clear button both end in
 * the same `onChangeText`, and the button is there only while `value` isn't empty.
 */
import { useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type TextInput, View, type ViewStyle } from 'react-native';
import { noFocusRing } from '#common/kit';
import { SearchDynamicSvg } from '../icons';
import { fixedColors, radius, space, textStyles, useAppThemeDesign } from '../theme';
import { ClearButton } from './clear-button';
import { ThemedTextInput, type ThemedTextInputProps } from './themed-text-input';

/**
 * Only these props of the input are let through; `onFocus` and `onBlur` are left out because
 * `rest` is spread after the field's own handlers and would replace them.
 */
export interface SearchFieldProps
  extends Pick<
    ThemedTextInputProps,
    'placeholder' | 'maxLength' | 'submitBehavior' | 'onSubmitEditing'
  > {
  value: string;
  onChangeText: (text: string) => void;
  style?: StyleProp<ViewStyle>;
}

/** A line of text by which a list is narrowed. */
export function SearchField({ value, placeholder, style, ...rest }: SearchFieldProps) {
  const { themeColors } = useAppThemeDesign();
  const [isFocused, setIsFocused] = useState(false);
  // Shared with the clear button, which gives the focus back through it.
  const input = useRef<TextInput>(null);
  return (
    <View
      style={[
        styles.frame,
        { borderColor: isFocused ? themeColors.plim_blue : themeColors.border_3 },
        style,
      ]}
    >
      <SearchDynamicSvg fill={themeColors.fill_2} width={20} />
      <ThemedTextInput
        ref={input}
        value={value}
        placeholder={placeholder}
        placeholderTextColor={fixedColors.searchPlaceholder}
        aria-label={placeholder}
        returnKeyType="search"
        autoCapitalize="none"
        autoCorrect={false}
        selectionColor={fixedColors.application}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        {...rest}
        style={[styles.input, noFocusRing]}
      />
      {value !== '' && <ClearButton input={input} onChangeText={rest.onChangeText} />}
    </View>
  );
}

/**
 * `minWidth: 0` lets the input shrink below its natural width in browsers, so the clear button
 * keeps its place inside a narrow frame.
 */
const styles = StyleSheet.create({
  frame: {
    height: 40,
    paddingLeft: space.s,
    paddingRight: space.xs,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    borderWidth: 1,
    borderRadius: radius.s,
  },
  input: { flex: 1, minWidth: 0, height: '100%', ...textStyles.label },
});
