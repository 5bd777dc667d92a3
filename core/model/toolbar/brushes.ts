/*
 * Describes the toolbar's brushes as a union told apart by `type`, together with the lists of
 * values that their fields can take. The types are derived from the constants, so a value added to
 * a constant joins its type as well. Narrowing goes through asBrushOf: the helpers for sortable,
 * colourable and thick brushes only hand it different lists of types.
 */
import { laserColors } from './colors';
import type { FontFamily, TextFontSize } from './fonts';

export const brushType = {
  Pen: 'pen',
  Marker: 'marker',
  Eraser: 'eraser',
  Laser: 'laser',
  SmartText: 'smart_text',
  PixelBrush: 'pixel_brush',
} as const;
export type BrushType = (typeof brushType)[keyof typeof brushType];
export const brushTypes: readonly BrushType[] = Object.values(brushType);

/** Every brush but the eraser, which has its fixed place. */
export const sortableBrushTypes = ['laser', 'marker', 'pen', 'smart_text', 'pixel_brush'] as const;
/**
 * The same array under a second name, so a change to the sortable types changes these too.
 */
export const colorizableBrushTypes = sortableBrushTypes;
/**
 * Together with the eraser, these are also the types that BrushSet reads back from the user's
 * preferences.
 */
export const normalBrushAdderTypes = ['laser', 'marker', 'pen', 'smart_text'] as const;

export const pixelBrushType = {
  Acrylic: 'acrylic',
  Air: 'air',
  Crayon: 'crayon',
  Pencil: 'pencil',
  Watercolor: 'watercolor',
} as const;
export type PixelBrushType = (typeof pixelBrushType)[keyof typeof pixelBrushType];
export const pixelBrushTypes: readonly PixelBrushType[] = Object.values(pixelBrushType);
export const pixelBrushAdderTypes = ['pencil', 'crayon', 'watercolor', 'acrylic', 'air'] as const;

export const brushThicknesses = ['S', 'M', 'L', 'XL', 'XXL'] as const;
export type BrushThickness = (typeof brushThicknesses)[number];
export const eraserThicknesses = ['dynamic', 'L', 'M', 'S'] as const;
export type EraserThickness = (typeof eraserThicknesses)[number];
export const pixelBrushThicknesses = ['S', 'M', 'L'] as const;
export type PixelBrushThickness = (typeof pixelBrushThicknesses)[number];

interface BrushBase<Type extends BrushType> {
  id: string;
  type: Type;
}

export interface Eraser extends BrushBase<'eraser'> {
  thickness: EraserThickness;
}

export interface Pen extends BrushBase<'pen'> {
  thickness: BrushThickness;
  color: string;
}

export interface Marker extends BrushBase<'marker'> {
  thickness: BrushThickness;
  color: string;
}

export interface Laser extends BrushBase<'laser'> {
  color: string;
}

export interface SmartText extends BrushBase<'smart_text'> {
  color: string;
  fontSize: TextFontSize;
  fontFamily: FontFamily | '';
}

export interface PixelBrush extends BrushBase<'pixel_brush'> {
  pixelType: PixelBrushType;
  thickness: PixelBrushThickness;
  color: string;
}

export type ToolbarBrush = Eraser | Pen | Marker | Laser | SmartText | PixelBrush;
export type BrushOf<Type extends BrushType> = Extract<ToolbarBrush, { type: Type }>;

/**
 * Gives back the very brush that came in, not a copy. The cast rests on the check of `type` before
 * it.
 */
export function asBrushOf<Type extends BrushType>(
  brush: ToolbarBrush,
  types: Type | readonly Type[],
): BrushOf<Type> | undefined {
  // A single type is wrapped in a list, so that `includes` compares whole names instead of
  // searching within a text.
  const wanted: readonly BrushType[] = typeof types === 'string' ? [types] : types;
  return wanted.includes(brush.type) ? (brush as BrushOf<Type>) : undefined;
}

export const asSortableBrush = (brush: ToolbarBrush) => asBrushOf(brush, sortableBrushTypes);
export const asColorizableBrush = (brush: ToolbarBrush) => asBrushOf(brush, colorizableBrushTypes);
/**
 * The eraser gives undefined here although it has a thickness: its scale is another one, with
 * "dynamic" in it.
 */
export const asThicknessBrush = (brush: ToolbarBrush) =>
  asBrushOf(brush, ['marker', 'pen', 'pixel_brush']);

/**
 * A shallow copy in which the changes win. The type cannot be changed, as another type would need
 * other fields.
 */
export function mapBrush<Brush extends ToolbarBrush>(
  brush: Brush,
  changes: Partial<Omit<Brush, 'type'>>,
): Brush {
  return { ...brush, ...changes };
}

/** Which colours a brush can take: a few given ones, or any. */
export type ColorProps = { type: 'static'; colors: readonly string[] } | { type: 'custom' };

export const brushColorProps = ({ type }: ToolbarBrush): ColorProps =>
  type === brushType.Laser ? { type: 'static', colors: laserColors } : { type: 'custom' };
