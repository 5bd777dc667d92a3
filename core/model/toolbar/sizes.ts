/** Widths of strokes in canvas units, by the size keys that state and settings hold. */
export const strokeSizes = {
  S: 2,
  M: 4,
  L: 6,
  XL: 12,
  XXL: 24,
  LASER: 8,
  MARKER: 30,
  MARKER_S: 12,
  MARKER_M: 20,
  MARKER_L: 30,
  MARKER_XL: 40,
  MARKER_XXL: 48,
  WEB_S: 2,
  WEB_M: 4,
  WEB_L: 6,
  WEB_XL: 12,
  WEB_XXL: 24,
  WEB_LASER: 8,
  WEB_MARKER: 24,
  WEB_MARKER_S: 12,
  WEB_MARKER_M: 20,
  WEB_MARKER_L: 30,
  WEB_MARKER_XL: 40,
  WEB_MARKER_XXL: 48,
  PAD_ERASER: 20,
  PIXEL_ACRYLIC_S: 64,
  PIXEL_ACRYLIC_M: 72,
  PIXEL_ACRYLIC_L: 86,
  PIXEL_AIR_S: 48,
  PIXEL_AIR_M: 72,
  PIXEL_AIR_L: 96,
  PIXEL_WATERCOLOR_S: 40,
  PIXEL_WATERCOLOR_M: 64,
  PIXEL_WATERCOLOR_L: 96,
} as const;
/**
 * Derived from the table, so a new entry there is a valid key at once.
 */
export type StrokeSize = keyof typeof strokeSizes;

/**
 * Erasers have widths of their own under the same keys: S is 30 here but 2 among the strokes.
 */
export const eraserSizes = { S: 30, M: 60, L: 120, WEB_M: 36, PAD_ERASER: 20 } as const;
export type EraserSize = keyof typeof eraserSizes;

/**
 * The S, M and L of the table above with the same values; a change to one of these widths has to
 * be made in both to keep them equal.
 */
export const eraserFixedSizes = { S: 30, M: 60, L: 120 } as const;
export type EraserFixedSize = keyof typeof eraserFixedSizes;

/** Whether a stored text is a size key at all. */
export const isStrokeSize = (key: string): key is StrokeSize => Object.hasOwn(strokeSizes, key);
/**
 * Own keys only, so inherited names such as 'toString' are no sizes.
 */
export const isEraserSize = (key: string): key is EraserSize => Object.hasOwn(eraserSizes, key);

/**
 * A key known to the compiler gives a number; any other text may give undefined, as 'XL' does for
 * erasers but not for strokes, where it gives 12.
 */
export function getStrokeSize(key: StrokeSize): number;
export function getStrokeSize(key: string): number | undefined;
export function getStrokeSize(key: string): number | undefined {
  return isStrokeSize(key) ? strokeSizes[key] : undefined;
}

export function getEraserSize(key: EraserSize): number;
export function getEraserSize(key: string): number | undefined;
export function getEraserSize(key: string): number | undefined {
  return isEraserSize(key) ? eraserSizes[key] : undefined;
}

/**
 * The one key outside the table gives 0, so every key that the type admits yields a number.
 */
export const getEraserFixedSize = (key: EraserFixedSize | ''): number =>
  key === '' ? 0 : eraserFixedSizes[key];
