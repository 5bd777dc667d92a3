import { ToolbarPensStyles } from '#core';

/** Thicknesses of brushes, the finest first. */
export const thicknesses = ['S', 'M', 'L', 'XL', 'XXL'] as const;
export type Thickness = (typeof thicknesses)[number];

/** How wide the coloured band is that tells the thickness, in units of the drawing. */
export const DecorativeLineSizes = {
  [ToolbarPensStyles.REALISTIC]: { S: 2, M: 3, L: 5, XL: 8, XXL: 12 },
  [ToolbarPensStyles.MINIMALIST]: { S: 2, M: 4, L: 6, XL: 8, XXL: 10 },
} as const satisfies Record<ToolbarPensStyles, Record<Thickness, number>>;

export interface PenDrawingProps {
  size: string;
  /** Without one the pen is drawn in outline, as one that isn't used. */
  color?: string;
}

export const bandSize = (style: ToolbarPensStyles, size: string): number => {
  const sizes: Readonly<Record<string, number>> = DecorativeLineSizes[style];
  return sizes[size] ?? DecorativeLineSizes[style].L;
};

/** What pens are made of, whatever they write with. */
export const penParts = {
  body: '#4A546B',
  collar: '#50596B',
  rubber: '#F5F6F7',
  light: '#FFFFFF',
  shade: '#000000',
} as const;
