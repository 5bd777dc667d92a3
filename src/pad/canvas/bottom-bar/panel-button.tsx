/*
 * Toggles the side panel from the bottom bar and remembers, while the button stays mounted, which
 * of its panels was on show last. The mode comes from the store on each render, passes through two
 * `useLastMode` refs, and the one that fits is what a press opens.
 */
import { useRef } from 'react';
import {
  actions,
  bottomBarTestIds,
  SidePanelModes,
  useAppDispatch,
  useCleanMode,
  useIsMiniLayerManagerVisible,
} from '#core';
import {
  PageLayerPresentSidePanelModes,
  PagePresentSidePanelModes,
  usePresentationState,
  useSidePanel,
} from '../../accessors';
import { T } from '../../i18n';
import { useThemeDesign } from '../../kit';
import { PagesDynamicSvg } from '../../kit/icons';
import { BarButton } from '../top-bar/bar-controls';

/** The last panel of one of these modes that was open. */
function useLastMode(modes: ReadonlySet<string>, mode: SidePanelModes): SidePanelModes {
  const last = useRef<SidePanelModes>(SidePanelModes.PAGES);
  // Other modes leave the ref alone, so the button still knows its panel after a different one was
  // shown.
  if (modes.has(mode)) last.current = mode;
  return last.current;
}

/** Opens and closes the panel of pages, frames or layers, whichever was used last. */
export function PanelButton() {
  const { themeColors } = useThemeDesign();
  const dispatch = useAppDispatch();
  const { sidePanelVisible, sidePanelMode } = useSidePanel();
  const { presentationOn } = usePresentationState();
  const areLayersFloating = useIsMiniLayerManagerVisible();
  const lastMode = useLastMode(PageLayerPresentSidePanelModes, sidePanelMode);
  const lastPagesMode = useLastMode(PagePresentSidePanelModes, sidePanelMode);
  const mode = areLayersFloating ? lastPagesMode : lastMode;
  const isClean = useCleanMode();
  const isOpen = sidePanelVisible && PageLayerPresentSidePanelModes.has(sidePanelMode);
  const toggle = () => {
    // A press closes just the panel it would open itself. With another mode on show it switches to
    // `mode`.
    if (sidePanelVisible && sidePanelMode === mode) {
      dispatch(actions.ui.setSidePanelVisible(false));
      return;
    }
    if (!sidePanelVisible && presentationOn) dispatch(actions.ui.setPresentationIdle(false));
    dispatch(actions.ui.setSidePanelMode(mode));
    dispatch(actions.ui.setSidePanelVisible(true));
  };
  // Returns after the hooks, so the last modes are kept up while the button is hidden.
  if (isClean) return null;
  return (
    <BarButton
      Icon={PagesDynamicSvg}
      label={T('bottom-bar', { id: 'pages' })}
      testID={bottomBarTestIds.pageSidepanel}
      aria-expanded={isOpen}
      fill={isOpen ? themeColors.plim_blue : undefined}
      onPress={toggle}
    />
  );
}
