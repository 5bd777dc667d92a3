/*
 * Builds the brushes that a toolbar starts with, for writing and for painting. Each call draws a
 * new id, so two brushes of the same type stay distinct, while thickness and colour come from
 * fixed values. The type decides which fields a brush has: an eraser, for instance, gets no
 * colour.
 */
import { uuidv4 } from '../../../base/random';
import type { BrushType, Eraser, PixelBrush, PixelBrushType, ToolbarBrush } from '../brushes';

export const BLACK = '#090909';
const WHITE = '#ffffff';

/** A new brush for writing; white ones are for dark boards. */
export function getDefaultNormalBrush(type: BrushType, isWhite = false): ToolbarBrush {
  const id = uuidv4();
  // Only the pen and the smart text take this colour; marker and laser keep their own whatever
  // `isWhite` says.
  const color = isWhite ? WHITE : BLACK;
  switch (type) {
    case 'eraser':
      return { id, type, thickness: 'dynamic' };
    case 'marker':
      return { id, type, thickness: 'L', color: '#fcbd1b' };
    case 'laser':
      return { id, type, color: '#e84838' };
    case 'smart_text':
      return { id, type, color, fontSize: 'auto', fontFamily: '' };
    // Any type without a case of its own becomes a pen.
    default:
      return { id, type: 'pen', thickness: 'L', color };
  }
}

const paintingBrushes: Readonly<Record<PixelBrushType, Pick<PixelBrush, 'thickness' | 'color'>>> = {
  acrylic: { thickness: 'S', color: '#c3c6ca' },
  air: { thickness: 'S', color: '#7d8289' },
  crayon: { thickness: 'M', color: '#7d8289' },
  pencil: { thickness: 'M', color: BLACK },
  watercolor: { thickness: 'S', color: '#c3c6ca' },
};

/**
 * Looks at own keys only, so an inherited name such as 'toString' does not pass as a type.
 */
export const isPixelBrushType = (type: unknown): type is PixelBrushType =>
  typeof type === 'string' && Object.hasOwn(paintingBrushes, type);

/** A new brush for painting; a pencil where the type is none. */
export function getDefaultPaintingBrush(type: string): PixelBrush {
  const pixelType = isPixelBrushType(type) ? type : 'pencil';
  return { id: uuidv4(), type: 'pixel_brush', pixelType, ...paintingBrushes[pixelType] };
}

export const getDefaultPaintingEraser = (): Eraser => ({
  id: uuidv4(),
  type: 'eraser',
  thickness: 'M',
});
