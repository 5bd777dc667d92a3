/*
 * Tells views which features to show, from two sources: the switches in the ui state that the user
 * sets, and feature flags read through selectors. Most of the useShow hooks follow a switch alone,
 * while the new toolbar needs its flag as well. The hooks that return several values build an
 * object on each read and rely on the shallow comparison in makeReader to avoid needless drawing.
 */
import { featureFlagSelector } from '../../store/feature-flags';
import { makeReader } from '../make-accessor';

/** The switches with which the user tries features out. */
export const useSettingsLabFeatureFlags = makeReader(({ ui }) => ({
  isSettingsLabNewToolbarEnabled: ui.isSettingsLabNewToolbarEnabled,
  isSettingsLabCreateCanvasModalEnabled: ui.isSettingsLabCreateCanvasModalEnabled,
  isSettingsLabLayerEnabled: ui.isSettingsLabLayerEnabled,
  isSettingsLabCallAllToMeEnabled: ui.isSettingsLabCallAllToMeEnabled,
  isSettingsLabLandingViewEnabled: ui.isSettingsLabLandingViewEnabled,
  isSettingsLabPresentationViewEnabled: ui.isSettingsLabPresentationViewEnabled,
  isSettingsLabPaintingModeEnabled: ui.isSettingsLabPaintingModeEnabled,
}));

/**
 * Selectors are made once here and shared by the single hooks, the combined one and
 * useShowNewToolbar, so these cannot disagree about a flag.
 */
const isNewToolbarOn = featureFlagSelector('is_new_toolbar_on');
const isCanvasTypeOn = featureFlagSelector('canvas_type_on');

export const useIsNewToolbarOn = makeReader(isNewToolbarOn);
export const useCanvasTypeOn = makeReader(isCanvasTypeOn);
export const useSettingsLabControlledFlags = makeReader((state) => ({
  isNewToolbarOn: isNewToolbarOn(state),
  isCanvasTypeOn: isCanvasTypeOn(state),
}));

/**
 * With the flag off the toolbar stays hidden even if the user's switch is on, and the other way
 * round.
 */
export const useShowNewToolbar = makeReader(
  (state) => isNewToolbarOn(state) && state.ui.isSettingsLabNewToolbarEnabled,
);
export const useShowPaintingMode = makeReader(({ ui }) => ui.isSettingsLabPaintingModeEnabled);
export const useShowCallAllToMe = makeReader(({ ui }) => ui.isSettingsLabCallAllToMeEnabled);
export const useShowCreateCanvasModal = makeReader(
  ({ ui }) => ui.isSettingsLabCreateCanvasModalEnabled,
);
/** A canvas of fixed size is chosen in the dialog that the same switch brings. */
export const useShowFixedSizeCanvas = useShowCreateCanvasModal;
export const useShowLandingView = makeReader(({ ui }) => ui.isSettingsLabLandingViewEnabled);
export const useShowLayer = makeReader(({ ui }) => ui.isSettingsLabLayerEnabled);
export const useShowPresentationView = makeReader(
  ({ ui }) => ui.isSettingsLabPresentationViewEnabled,
);
