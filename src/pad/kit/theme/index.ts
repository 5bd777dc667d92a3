export { type Color, isLightColor, isReadable, parseColor, toHex } from './color';
export * from './colors';
export * from './measures';
export { type ThemeColors, type ThemeName, type ThemeStyles, themesStyles } from './tokens';
export { type ThemeDesign, useAppThemeDesign, useThemeDesign } from './use-theme';
