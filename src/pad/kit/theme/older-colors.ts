// Nothing draws with these any more; `fixedColors` and the tokens of the theme took their place.

import { fixedColors, uiColors, WHITE } from './colors';

/** @deprecated Take `fixedColors.application`. */
export const PRIMARY_COLOR = fixedColors.application;
/** @deprecated Take `fill_1` of the theme. */
export const PRIMARY_TEXT_COLOR = '#333333';
/** @deprecated Take `fill_1` of the theme. */
export const SECOND_PRIMARY_TEXT_COLOR = PRIMARY_TEXT_COLOR;
/** @deprecated Take `fill_1` of the theme. */
export const DARK = PRIMARY_TEXT_COLOR;
/** @deprecated Take `themeStyles` of the theme. */
export const PRIMARY_BACKGROUND_COLOR = WHITE;
/** @deprecated Take `fill_2` of the theme. */
export const GRAY_1 = '#4F4F4F';
/** @deprecated Take `background_2` of the theme. */
export const GRAY_5 = '#F2F2F2';
/** @deprecated Take `status_red` of the theme. */
export const RED = fixedColors.joinError;
/** @deprecated Take `status_green` of the theme. */
export const GREEN = '#27AE60';

/** @deprecated `ThemedText` has its colours from the theme. */
export const textColors = {
  primary: uiColors.gray1,
  darkPrimary: uiColors.gray5,
  secondary: uiColors.gray2,
  darkSecondary: uiColors.gray3,
  placeholder: uiColors.gray3,
  active: uiColors.blue2,
  darkActive: uiColors.blue3,
  darkSecondaryActive: uiColors.white,
  disable: uiColors.gray4,
  darkDisable: uiColors.gray4,
  dangerous: uiColors.red,
} as const;
