/*
 * Gives components their view of the interface: which panels and dialogs show, where they stand,
 * and whether the network and the service can be used. Many readers hand out fields of the store
 * as they are, while others derive an answer from several of them or from the API mode. The one
 * setting changed here goes to the service first and to the store after that.
 */
import { useMemo, useState } from 'react';
import {
  actions,
  EventNames,
  getApi,
  getApiMode,
  Log,
  makePerformer,
  makeReader,
  NetStatuses,
  PrivacyModes,
  paginationPositions,
  ToolbarPositions,
  useActiveBoardId,
  useIsHomeVisible,
} from '#core';
import { T } from '../../i18n';
import { showToast, useBusEvent } from '../../kit';

/** Without an open board there is nothing else to see. */
export const useIsHomeShown = makeReader(
  ({ ui, channel }) => ui.homeVisible || channel.activeBoard.boardId === '',
);

export const useCanvasReady = makeReader(({ ui }) => ui.isCanvasReady);
export const useImportModalVisible = makeReader(({ ui: { importModalVisible } }) => ({
  importModalVisible,
}));
export const useNewBoardModalVisible = makeReader(({ ui: { newCanvasModalVisible } }) => ({
  newCanvasModalVisible,
}));
export const useLoading = makeReader(({ ui: { loading, exportingPDF, appTheme } }) => ({
  loading,
  exportingPDF,
  appTheme,
}));
export const useExportingPDF = makeReader(({ ui: { exportingPDF } }) => ({ exportingPDF }));
export const usePresentationState = makeReader(({ ui: { presentationOn, presentationIdle } }) => ({
  presentationOn,
  presentationIdle,
}));
export const useShowLaser = makeReader(({ ui: { showLaser } }) => ({ showLaser }));
export const useVersionState = makeReader(({ ui: { versionState } }) => ({ versionState }));

export const useSidePanel = makeReader(({ ui: { sidePanelVisible, sidePanelMode } }) => ({
  sidePanelVisible,
  sidePanelMode,
}));
/**
 * Whatever position is not the left one counts as right: the two flags compare with a single value
 * each.
 */
export const useSidePanelState = makeReader(({ ui }) => ({
  sidePanelPosition: ui.sidePanelPosition,
  sidePanelMode: ui.sidePanelMode,
  sidePanelVisible: ui.sidePanelVisible,
  isPaginationLeft: ui.paginationPosition === paginationPositions.BOTTOM_LEFT,
  isToolbarLeft: ui.toolbarPosition === ToolbarPositions.LEFT,
}));

const useSelectorPlace = makeReader(({ ui }) => ui.sourceSelectorPopState);
/**
 * The same point twice: { x: 40, y: 12 } in the store is also given as { left: 40, top: 12 },
 * ready for a style.
 */
export function useSourceSelectorPopState() {
  const sourceSelectorPopState = useSelectorPlace();
  const { x: left, y: top } = sourceSelectorPopState;
  return { sourceSelectorPopState, pos: { left, top } };
}

export const useIsMultiWindow = makeReader(({ ui: { isMultiWindow } }) => ({ isMultiWindow }));
export const useNetStatus = makeReader(({ ui: { netStatus } }) => ({ netStatus }));
/**
 * Looser than `useIsPlimApiValid`: any status but Disconnected will do, and the API mode plays no
 * part.
 */
export const useIsOnline = makeReader(({ ui }) => ui.netStatus !== NetStatuses.Disconnected);
export const useIsOfflineApi = makeReader(() => getApiMode() === 'offline');
export const useIsPlimApiValid = makeReader(({ ui }) => ({
  isPlimApiValid: getApiMode() !== 'offline' && ui.netStatus === NetStatuses.Valid,
}));

/**
 * Made once, so that every render gets the same object.
 */
const hybrid = { privacyMode: PrivacyModes.HYBRID };
/** Boards of the service and of the device stand side by side. */
export const usePrivacyMode = () => hybrid;

/** Menus and dialogs take it as their `effectFlag`, and close when what lies behind them changes. */
export function useEffectFlag() {
  const activeBoardId = useActiveBoardId();
  const isHomeVisible = useIsHomeVisible();
  // A count and not a boolean: a second deletion turns 1 into 2 and is noticed, where true set to
  // true again would change nothing.
  const [eventFlag, setEventFlag] = useState(0);
  useBusEvent(EventNames.DELETE_BOARDS_NOW, () => setEventFlag((flag) => flag + 1));
  // A new object comes only when one of the three values changes. Without the memo each render
  // would make one, and whoever compares the flag by identity would see a change every time.
  return useMemo(
    () => ({ activeBoardId, isHomeVisible, eventFlag }),
    [activeBoardId, isHomeVisible, eventFlag],
  );
}

export const useGetSkipCreateCanvasModal = makeReader(({ ui }) => ui.skipCreateCanvasModal);
export const useSetSkipCreateCanvasModal = makePerformer(
  async ({ dispatch }, isSkipped: boolean) => {
    try {
      // The order matters: if the service refuses, the dispatch is skipped and the store keeps the
      // former choice. The error ends here in a toast and the log, so callers are not told of it.
      await getApi().setUserPreference({ skipCreateCanvasModal: isSkipped });
      dispatch(actions.ui.setSkipCreateCanvasModal(isSkipped));
    } catch (error) {
      showToast(T('toast-setting-failed'));
      Log.error('Create canvas modal failed to set user preferences', error);
    }
  },
);
