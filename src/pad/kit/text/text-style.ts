import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { FONT_FAMILY } from '#common/kit';
import { useIsDarkMode } from '#core';

const DEFAULT_COLORS: unknown[] = ['#222', '#222222'];

interface TextPlace {
  ignoreDarkMode?: boolean;
  /** Inside another text, which has a style already. */
  isInParagraph?: boolean;
}

/** The style of a text that is dark on light and, in dark mode, light on dark. */
export function useTextStyle(
  style: StyleProp<TextStyle>,
  { ignoreDarkMode = false, isInParagraph = false }: TextPlace = {},
): StyleProp<TextStyle> {
  const isDark = useIsDarkMode();
  const color = StyleSheet.flatten(style)?.color;
  // A list of styles that names the default colour wants it; a single one merely repeats it.
  const isColorOpen = color
    ? !Array.isArray(style) && DEFAULT_COLORS.includes(color)
    : !isInParagraph;
  const isLight = isDark && isColorOpen && !ignoreDarkMode;
  return [!isInParagraph && styles.base, style, isLight && styles.light];
}

/** So small that nobody forgets to say what a text is for. */
const UNSTYLED_SIZE = 10;

const styles = StyleSheet.create({
  base: { color: '#222', fontSize: UNSTYLED_SIZE, fontFamily: FONT_FAMILY },
  light: { color: '#fff' },
});
