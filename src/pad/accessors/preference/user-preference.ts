import type { BrushSet, UserPreference } from '#core';
import { StorageManager } from '../../data/settings';

type StoredBrush = Pick<BrushSet, 'brush_type' | 'thickness'> & { color?: string };

/** What the user arranges in the toolbar. */
export interface ToolbarPreference {
  brushSets?: readonly StoredBrush[];
  colorPalette?: readonly string[];
}
export type ToolbarField = keyof ToolbarPreference;

/** What the device keeps of it, beside what else is stored with it. */
export interface StoredPreference extends Omit<UserPreference, ToolbarField>, ToolbarPreference {
  /** Whose it is. Without one it is for whoever uses the device. */
  ownerId?: string;
  /** The service's record has been seen, so that what was changed since is newer. */
  isInStep?: boolean;
  /** Changes that the service hasn't taken yet. */
  unsent?: readonly ToolbarField[];
}

/** What can't be read counts as nothing. */
function parsePreference(text: string | null): StoredPreference {
  try {
    const stored: unknown = JSON.parse(text || '{}');
    return typeof stored === 'object' && stored !== null && !Array.isArray(stored) ? stored : {};
  } catch {
    return {};
  }
}

export const readUserPreference = async (): Promise<StoredPreference> =>
  parsePreference(await StorageManager.getUserPreference());

/** Each change finds what the one before has left, whoever asks for them. */
export async function changeUserPreference(
  update: (stored: StoredPreference) => StoredPreference,
): Promise<StoredPreference> {
  let changed: StoredPreference = {};
  const change = (text: string | null) => {
    changed = update(parsePreference(text));
    return JSON.stringify(changed);
  };
  // A device that can't store it has logged that; what was changed holds all the same.
  await StorageManager.changeUserPreference(change).catch(() => {});
  return changed;
}

const toStoredBrush = ({ brush_type, thickness, color }: StoredBrush): StoredBrush => ({
  brush_type,
  thickness,
  color,
});

/** The given fields in the form in which the device keeps them. */
export const toStored = ({ brushSets, colorPalette }: ToolbarPreference): ToolbarPreference => ({
  ...(brushSets && { brushSets: brushSets.map(toStoredBrush) }),
  ...(colorPalette && { colorPalette }),
});

/** Keeps the given fields on the device; the others stay as they are. */
export async function saveUserPreference(preference: ToolbarPreference): Promise<void> {
  await changeUserPreference((stored) => ({ ...stored, ...toStored(preference) }));
}
