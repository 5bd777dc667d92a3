import { useEffect } from 'react';
import { actions, type DiyBrush, getApi, Log, useAppDispatch, uuidv4 } from '#core';
import {
  readUserPreference,
  type StoredBrush,
  type StoredPreference,
  saveUserPreference,
  useAuthState,
} from '../accessors';

const DEFAULT_COLOR = '#090909';

const toBrush = (brush: StoredBrush): DiyBrush => ({
  color_palette_index: 0,
  ...brush,
  id: uuidv4(),
  color: brush.color || DEFAULT_COLOR,
});

/** With an account the service's record counts. */
const loadPreference = async (isLoggedIn: boolean): Promise<StoredPreference> =>
  isLoggedIn
    ? ((await getApi().getUserPreference()) as StoredPreference)
    : await readUserPreference();

/** Puts the user's own brushes and colours into the toolbar. */
export function useBrushWatcher(): void {
  const dispatch = useAppDispatch();
  const { userId, isLoggedIn } = useAuthState();

  // biome-ignore lint/correctness/useExhaustiveDependencies: each user has a preference of their own.
  useEffect(() => {
    let isCurrent = true;
    const showBrushes = async () => {
      const preference = await loadPreference(isLoggedIn);
      // What the device keeps is for whoever uses it now.
      if (!isCurrent) return;
      if (isLoggedIn) await saveUserPreference(preference);
      const { colorPalette, brushSets } = preference;
      if (colorPalette?.length) {
        const colors = colorPalette.map(
          (name) => ({ type: 'color', name, keepDown: false }) as const,
        );
        dispatch(actions.quill.setDiyBrushColorList(colors));
      }
      if (brushSets?.length) dispatch(actions.quill.setDiyBrushList(brushSets.map(toBrush)));
    };
    showBrushes().catch((error) => Log.info('The toolbar keeps its brushes:', error));
    return () => {
      isCurrent = false;
    };
  }, [userId, isLoggedIn, dispatch]);
}
