/**
 * Lists the font families and text sizes on offer, and derives their types from the values so that
 * both stay in step.
 */
export const FontFamily = {
  FiraSans: 'Fira Sans',
  Inter: 'Inter',
  STIXTwoText: 'STIX Two Text',
  Ubuntu: 'Ubuntu',
  IBMPlexMono: 'IBM Plex Mono',
  ComicNeue: 'Comic Neue',
} as const;
export type FontFamily = (typeof FontFamily)[keyof typeof FontFamily];
export const fontFamilies: readonly FontFamily[] = Object.values(FontFamily);

export const textFontSizes = ['auto', 'h1', 'h2', 'h3', 'body'] as const;
export const smartTextFontSizes = textFontSizes;
export type TextFontSize = (typeof textFontSizes)[number];
