import type { DiyBrush, UserPreference } from '#core';
import { StorageManager } from '../../data/settings';

export type StoredBrush = Pick<DiyBrush, 'brush_type' | 'thickness'> & { color?: string };

/** The brushes and colours that the device keeps, beside what else is stored with them. */
export interface StoredPreference extends Omit<UserPreference, 'brushSets'> {
  brushSets?: StoredBrush[];
}

/** Fails when what is stored can't be read. */
export async function readUserPreference(): Promise<StoredPreference> {
  return JSON.parse((await StorageManager.getUserPreference()) || '{}');
}

export async function saveUserPreference({
  brushSets,
  colorPalette,
}: Pick<StoredPreference, 'brushSets' | 'colorPalette'>): Promise<void> {
  const brushes = brushSets?.map(({ brush_type, thickness, color }) => ({
    brush_type,
    thickness,
    color,
  }));
  const preference = {
    ...(await readUserPreference()),
    ...(brushes && { brushSets: brushes }),
    ...(colorPalette && { colorPalette }),
  };
  StorageManager.saveUserPreference(JSON.stringify(preference));
}
