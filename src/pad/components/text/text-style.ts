import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useIsDarkMode } from '#core';
import { FONT_FAMILY } from './font-family';

const DEFAULT_COLORS: unknown[] = ['#222', '#222222'];

/** A list of styles that names the default colour wants it; a single one merely repeats it. */
function leavesColorOpen(style: StyleProp<TextStyle>): boolean {
  const color = StyleSheet.flatten(style)?.color;
  return !color || (!Array.isArray(style) && DEFAULT_COLORS.includes(color));
}

/** The style of a text that is dark on light and, in dark mode, light on dark. */
export function useTextStyle(
  style: StyleProp<TextStyle>,
  ignoreDarkMode = false,
): StyleProp<TextStyle> {
  const isLightText = useIsDarkMode() && !ignoreDarkMode && leavesColorOpen(style);
  return [styles.base, style, isLightText && styles.light];
}

const styles = StyleSheet.create({
  base: { color: '#222', fontSize: 10, fontFamily: FONT_FAMILY },
  light: { color: '#fff' },
});
