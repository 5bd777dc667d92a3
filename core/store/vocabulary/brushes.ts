/*
 * Describes the brushes and colours of the drawing toolbar and builds their default lists. The
 * lists are made once, when the module loads, and then shared by whoever imports them.
 */
import { uuidv4 } from '../../base/random';
import type { BrushSet } from '../../model/people/user-preference';
import { defaultColors } from '../../model/toolbar/colors';

/** A brush of the drawing toolbar, in the writing of the stored preferences. */
export interface DiyBrush extends BrushSet {
  id: string;
  brush_type: 'eraser' | 'stroke' | 'pen/marker';
}

/** A colour of the user's palette. */
export interface DiyBrushColor {
  type: 'color';
  name: string;
  keepDown: boolean;
}

/**
 * Each call draws new identifiers, so no brush of the light list has the id of one in the dark
 * list.
 */
function defaultBrushes(strokeColor: string): readonly DiyBrush[] {
  return [
    {
      id: uuidv4(),
      brush_type: 'eraser',
      thickness: 'S',
      color: '#090909',
      color_palette_index: 0,
    },
    {
      id: uuidv4(),
      brush_type: 'stroke',
      thickness: 'L',
      color: strokeColor,
      color_palette_index: 0,
    },
    {
      id: uuidv4(),
      brush_type: 'pen/marker',
      thickness: 'L',
      color: '#FCBD1B',
      color_palette_index: 5,
    },
  ];
}

/**
 * Apart from the identifiers, the two lists differ only in the colour of the `stroke` brush.
 */
export const defaultDiyBrushList = defaultBrushes('#090909');
export const defaultDarkDiyBrushList = defaultBrushes('#ffffff');

export const defaultDiyBrushColorList: readonly DiyBrushColor[] = defaultColors.map((name) => ({
  type: 'color',
  name,
  keepDown: false,
}));
