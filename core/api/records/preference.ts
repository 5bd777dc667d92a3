/*
 * Maps a user's preferences from the form of the service to that of the model and back. Reading
 * keeps absent fields as undefined; writing drops them.
 */
import type { BrushSet, UserPreference } from '../../model/people/user-preference';
import { withoutMissingFields } from './without-missing-fields';

export interface UserPreferenceData {
  last_open_board?: string;
  skip_create_canvas_modal?: boolean;
  brushes?: unknown;
  color_palette?: string[];
  color_slots?: unknown;
  brush_sets?: BrushSet[];
}

export const mapUserPreference = (preference: UserPreferenceData): UserPreference => ({
  lastOpenBoard: preference.last_open_board,
  skipCreateCanvasModal: preference.skip_create_canvas_modal,
  brushes: preference.brushes,
  colorPalette: preference.color_palette,
  colorSlots: preference.color_slots,
  brushSets: preference.brush_sets,
});

/** The service keeps what is left out, so a change names only its own fields. */
export function mapUserPreferenceToWire(
  preference: UserPreference,
): UserPreferenceData | undefined {
  // Tells the caller that there is nothing to write. An object whose fields are all undefined
  // still has keys, so it passes here and comes out as `{}`.
  if (Object.keys(preference).length === 0) return undefined;
  // Null is dropped like undefined, so neither can clear a stored field; an empty list is kept and
  // can. Of a brush set, four fields are sent, with an empty text for a colour that it lacks.
  return withoutMissingFields<UserPreferenceData>({
    last_open_board: preference.lastOpenBoard,
    skip_create_canvas_modal: preference.skipCreateCanvasModal,
    brushes: preference.brushes,
    color_palette: preference.colorPalette,
    color_slots: preference.colorSlots,
    brush_sets: preference.brushSets?.map(
      ({ brush_type, color_palette_index, thickness, color }) => ({
        brush_type,
        color_palette_index,
        thickness,
        color: color || '',
      }),
    ),
  });
}
