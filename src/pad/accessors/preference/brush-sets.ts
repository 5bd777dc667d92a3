import { type DiyBrush, defaultDiyBrushList, uuidv4 } from '#core';
import { parseColor, toHex } from '../../kit';
import type { ToolbarPreference } from './user-preference';

const DEFAULT_COLOR = '#090909';
const DEFAULT_THICKNESS = 'L';
const thicknesses: readonly unknown[] = ['S', 'M', 'L', 'XL', 'XXL'];
const brushTypes: readonly unknown[] = ['eraser', 'stroke', 'pen/marker'];

/** An eraser and eight that draw. */
export const MOST_BRUSHES = 9;

const isBrush = (entry: unknown): entry is Partial<DiyBrush> & Pick<DiyBrush, 'brush_type'> =>
  typeof entry === 'object' &&
  entry !== null &&
  'brush_type' in entry &&
  brushTypes.includes(entry.brush_type);

/** Always "#" and six digits, whatever the colour was written as. */
export function toSixDigits(color: unknown, otherwise = DEFAULT_COLOR): string {
  const parsed = typeof color === 'string' && parseColor(color);
  return parsed ? toHex(parsed) : otherwise;
}

function toBrush({ brush_type, thickness, color, color_palette_index }: Partial<DiyBrush>) {
  return {
    id: uuidv4(),
    brush_type: brush_type ?? 'stroke',
    thickness: thicknesses.includes(thickness) ? String(thickness) : DEFAULT_THICKNESS,
    color: toSixDigits(color),
    color_palette_index: color_palette_index ?? 0,
  };
}

/**
 * The brushes of a stored list, which may come from another version or be damaged. What can be read
 * of it stays. The eraser comes first, and there is something to draw with; else it is no list.
 */
function readBrushSets(stored: unknown): DiyBrush[] {
  const brushes = Array.isArray(stored) ? stored.filter(isBrush).map(toBrush) : [];
  const drawing = brushes.filter(({ brush_type }) => brush_type !== 'eraser');
  if (drawing.length === 0) return [];
  const eraser = brushes.find(({ brush_type }) => brush_type === 'eraser');
  return [eraser ?? toBrush(defaultDiyBrushList[0] ?? {}), ...drawing].slice(0, MOST_BRUSHES);
}

const readColorPalette = (stored: unknown): string[] =>
  Array.isArray(stored) ? stored.map((color) => toSixDigits(color, '')).filter(Boolean) : [];

/** What can be used of a record from elsewhere; what can't is left out. */
export function readToolbarPreference({ brushSets, colorPalette }: ToolbarPreference) {
  const [brushes, colors] = [readBrushSets(brushSets), readColorPalette(colorPalette)];
  return {
    ...(brushes.length > 0 && { brushSets: brushes }),
    ...(colors.length > 0 && { colorPalette: colors }),
  };
}
