/** A stored brush, in the service's own writing. */
export interface BrushSet {
  brush_type: string;
  color_palette_index: number;
  thickness: string;
  color: string;
}

/** What the service remembers of a user's habits. */
export interface UserPreference {
  lastOpenBoard?: string;
  skipCreateCanvasModal?: boolean;
  colorPalette?: string[];
  brushSets?: BrushSet[];
  /** Carried, never read. */
  brushes?: unknown;
  colorSlots?: unknown;
}
