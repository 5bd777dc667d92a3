import {
  actions,
  makeDispatcher,
  paginationPositions,
  SidePanelPositions,
  type UiState,
} from '#core';
import { PageLayerPresentSidePanelModes } from '../../accessors';

/** What belongs to the pages opens beside the control of pages, everything else on the right. */
export function sideOfPanel(ui: UiState): SidePanelPositions {
  const { sidePanelVisible, sidePanelMode, paginationPosition } = ui;
  const isBesidePages = sidePanelVisible && PageLayerPresentSidePanelModes.has(sidePanelMode);
  return isBesidePages && paginationPosition === paginationPositions.BOTTOM_LEFT
    ? SidePanelPositions.LEFT
    : SidePanelPositions.RIGHT;
}

export const useClosePanel = makeDispatcher(() => actions.ui.setSidePanelVisible(false));
