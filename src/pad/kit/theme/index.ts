export { isReadable, parseColor, toHex } from './color';
export * from './colors';
export * from './measures';
export { type ThemeColors, type ThemeName, themesStyles } from './tokens';
export { useAppThemeDesign, useThemeDesign } from './use-theme';
