export { isReadable, parseColor, toHex } from './color';
export { nameOfColor } from './color-names';
export * from './colors';
export * from './measures';
export * from './older-colors';
export { type ThemeColors, type ThemeName, themesStyles } from './tokens';
export { useAppThemeDesign, useThemeDesign } from './use-theme';
