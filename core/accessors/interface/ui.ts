/*
 * Exposes single fields of the ui state as hooks, nearly all of them made by read from the name of
 * the field. A few dispatchers change what the readers beside them show. A view that uses one of
 * these hooks draws again only when the selected value changes, not on every change of the ui
 * state.
 */
import { getApiMode } from '../../api/current-api';
import { ui } from '../../store/actions/ui';
import type { UiState } from '../../store/slices/ui';
import { NetStatuses } from '../../store/vocabulary/session';
import { makeDispatcher, makeReader } from '../make-accessor';

/**
 * Name is inferred as the literal given, so each hook returns the type of its own field and a
 * misspelt name fails to compile.
 */
const read = <Name extends keyof UiState>(name: Name) => makeReader(({ ui }) => ui[name]);

export const useIsHomeVisible = read('homeVisible');
export const useHomeFloatingSidePanelVisible = read('homeFloatingSidePanelVisible');
export const useIsDarkMode = read('isDarkMode');
export const useIsLocalCacheReady = read('isLocalCacheReady');
export const useIsTemporaryBoard = read('isTemporaryBoard');
export const useIsMiniLayerManagerVisible = read('miniLayerManagerVisible');
export const useBoardSorting = read('boardsSorting');
/**
 * The default view type is kept in the field viewType, apart from pendingViewType, which has its
 * own reader below.
 */
export const useDefaultViewType = read('viewType');
export const useSetDefaultViewType = makeDispatcher(ui.setDefaultCanvasView);
export const usePendingViewType = read('pendingViewType');
export const useAlsoAddFrame = read('alsoAddFrame');
export const useCleanMode = read('cleanMode');
export const useSetCleanMode = makeDispatcher(ui.setCleanMode);
export const useColorFormat = read('colorFormat');
export const useSetColorFormat = makeDispatcher(ui.setColorFormat);
export const useDriveSyncState = read('driveSyncState');
export const useToolbarPosition = read('toolbarPosition');
export const useToolbarPensStyle = read('penStyleType');
export const useApplePencil = read('applePencil');
export const useApplePencilDoubleTapType = read('applePencilDoubleTapType');
export const usePaginationPosition = read('paginationPosition');
export const useSmartTextConvertMode = read('smartTextConvertMode');
export const useSmartObjectConvertMode = read('smartObjectConvertMode');
export const usePresentationMode = read('presentationMode');
export const usePresentationOn = read('presentationOn');
/**
 * Unlike its neighbours this returns an object, so callers have to take showLaser out of it. The
 * object is new on each read, and the shallow comparison keeps that from counting as a change.
 */
export const useShowLaser = makeReader(({ ui }) => ({ showLaser: ui.showLaser }));
export const useShowLoginPending = read('loginPending');
export const useSidePanelPosition = read('sidePanelPosition');
export const useSubmenuTargetRect = read('submenuTargetRect');

export const useSettingModalVisible = read('settingModalVisible');
export const useCanvasSettingModalVisible = read('canvasSettingModalVisible');
export const useUserProfileModalVisible = read('userProfileModalVisible');
export const useLoginModalVisible = read('loginModalVisible');
export const useJoinModalVisible = read('joinModalVisible');

export const useNetStatus = read('netStatus');
/**
 * In offline mode the answer is false even while netStatus is Valid. The mode is not part of the
 * state, so a change of it alone draws nothing again; it is taken into account at the next read.
 */
export const useIsPlimApiValid = makeReader(
  ({ ui }) => getApiMode() !== 'offline' && ui.netStatus === NetStatuses.Valid,
);
