/*
 * Keeps the side panel in step with the rest of the state and draws nothing itself. Selectors work
 * out the panel's side and which markers show; effects pass the first to the store and the second
 * to the native canvas. Further effects close the panel or change its mode when the board or the
 * user's activity calls for it.
 */
import { useEffect } from 'react';
import {
  actions,
  makeReader,
  SidePanelModes,
  useActiveBoardId,
  useAppDispatch,
  useShallowEqualSelector,
} from '#core';
import { canvasModule } from '#native/canvas/module';
import {
  CanvasSidePanelModes,
  PadEventNames,
  useIsKeptByOpenBoard,
  useSidePanel,
} from '../../accessors';
import { useBusEvent } from '../../kit';
import { sideOfPanel, useClosePanel } from './panel-state';

const useShownMarkers = makeReader(({ ui, annotation }) => {
  const isOpen = (mode: SidePanelModes) => ui.sidePanelVisible && ui.sidePanelMode === mode;
  return {
    showComments: isOpen(SidePanelModes.COMMENTS) || annotation.thread.alwaysShow,
    showStickers: isOpen(SidePanelModes.STICKERS) || annotation.sticker.alwaysShow,
  };
});

/** Opens the panel on its side, closes it when its time is over, and shows its markers. */
export function SidePanelWork(): null {
  const dispatch = useAppDispatch();
  const close = useClosePanel();
  const side = useShallowEqualSelector(({ ui }) => sideOfPanel(ui));
  useEffect(() => {
    dispatch(actions.ui.setSidePanelPosition(side));
  }, [side, dispatch]);

  const { showComments, showStickers } = useShownMarkers();
  useEffect(
    () => void canvasModule.setAnnotationViewState(showComments, showStickers),
    [showComments, showStickers],
  );

  // The effect runs on mount as well as on each new board id, so the panel also begins closed.
  const boardId = useActiveBoardId();
  // biome-ignore lint/correctness/useExhaustiveDependencies: another board closes the panel.
  useEffect(close, [boardId, close]);
  const { sidePanelVisible, sidePanelMode } = useSidePanel();
  const isWithoutFrames = !useIsKeptByOpenBoard('frames');
  const isOnFrames = sidePanelMode === SidePanelModes.PRESENTATION;
  // A board that doesn't keep frames can't stay in the frames mode, so the panel falls back to
  // pages.
  useEffect(() => {
    if (isOnFrames && isWithoutFrames) dispatch(actions.ui.setSidePanelMode(SidePanelModes.PAGES));
  }, [isOnFrames, isWithoutFrames, dispatch]);
  useBusEvent(PadEventNames.TOOLBAR_TOUCH_START, () => {
    if (sidePanelVisible && CanvasSidePanelModes.has(sidePanelMode)) close();
  });
  return null;
}
