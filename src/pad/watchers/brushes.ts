import { useEffect } from 'react';
import { actions, type DiyBrush, getApi, Log, useAppDispatch, uuidv4 } from '#core';
import { useAuthState } from '../hooks';
import {
  readUserPreference,
  type StoredBrush,
  type StoredPreference,
  saveUserPreference,
} from '../utils/user-preference';

const DEFAULT_COLOR = '#090909';

const toBrush = (brush: StoredBrush): DiyBrush => ({
  color_palette_index: 0,
  ...brush,
  id: uuidv4(),
  color: brush.color || DEFAULT_COLOR,
});

/** With an account the service's record counts, and the device keeps a copy. */
async function loadPreference(isLoggedIn: boolean): Promise<StoredPreference> {
  const stored = await readUserPreference();
  if (!isLoggedIn) return stored;
  const preference = (await getApi().getUserPreference()) as StoredPreference;
  await saveUserPreference({ ...stored, ...preference });
  return preference;
}

/** Puts the user's own brushes and colours into the toolbar. */
export function useBrushWatcher(): void {
  const dispatch = useAppDispatch();
  const { userId, isLoggedIn } = useAuthState();

  // biome-ignore lint/correctness/useExhaustiveDependencies: each user has a preference of their own.
  useEffect(() => {
    let isCurrent = true;
    const show = ({ colorPalette = [], brushSets = [] }: StoredPreference) => {
      if (!isCurrent) return;
      if (colorPalette.length > 0) {
        const colors = colorPalette.map(
          (name) => ({ type: 'color', name, keepDown: false }) as const,
        );
        dispatch(actions.quill.setDiyBrushColorList(colors));
      }
      if (brushSets.length > 0) dispatch(actions.quill.setDiyBrushList(brushSets.map(toBrush)));
    };
    loadPreference(isLoggedIn).then(show, (error) =>
      Log.info('The toolbar keeps its brushes:', error),
    );
    return () => {
      isCurrent = false;
    };
  }, [userId, isLoggedIn, dispatch]);
}
