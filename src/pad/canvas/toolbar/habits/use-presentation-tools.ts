/*
 * Switches tools when a presentation starts or ends. At the start it remembers the tool in the
 * hand, closes the panels and takes the laser; at the end it restores what it remembered. While
 * presenting, it also keeps the page controls on the toolbar's side.
 */
import { useEffect, useRef } from 'react';
import {
  actions,
  makePerformer,
  type Performing,
  paginationPositions,
  ToolbarPositions,
  useToolbarPosition,
} from '#core';
import { SidePanelCanvasModes, useAuthState, usePresentationState } from '../../../accessors';
import { StorageManager } from '../../../data/settings';
import { NormalToolItems } from '../constants';
import { useBrushes, useBrushSetters, useLayoutInfoSetters, useNormalToolSetters } from '../state';
import type { useToolHistory } from './use-tool-history';

/**
 * Read from the store at the time of the call; empty when there is no signed-in result.
 */
const userIdOf = ({ getState }: Performing) => getState().auth.result?.user.userId ?? '';

/** Puts the toolbar at another edge, also for the next time. */
export const useMoveToolbar = makePerformer((store, position: 'left' | 'right') => {
  store.dispatch(actions.ui.setToolbarPosition(position));
  StorageManager.saveUserSettingToolbarPosition(userIdOf(store), position);
});

const useShowLaserTool = makePerformer(({ dispatch }) => {
  StorageManager.saveShowLaserState(true);
  dispatch(actions.ui.setShowLaser(true));
});

const useHideSidePanel = makePerformer(({ dispatch }) =>
  dispatch(actions.ui.setSidePanelVisible(false)),
);
const useIsInSpotlight = makePerformer(({ getState }) => getState().team.spotlightMeStart);

/** Whoever presents points with the laser, and gets back what was in the hand before. */
export function usePresentationTools({ history, restore }: ReturnType<typeof useToolHistory>) {
  const { presentationOn } = usePresentationState();
  const { selectedBrush } = useBrushes();
  const { applyPaintToolById } = useBrushSetters();
  const { applyNormalToolByType } = useNormalToolSetters();
  const { closeAll } = useLayoutInfoSetters();
  const moveToolbar = useMoveToolbar();
  const showLaserTool = useShowLaserTool();
  const hideSidePanel = useHideSidePanel();
  const isInSpotlight = useIsInSpotlight();
  // Begins with the present state, so mounting in the middle of a presentation switches nothing.
  const wasOn = useRef(presentationOn);
  const former = useRef(history.current.current);

  // biome-ignore lint/correctness/useExhaustiveDependencies: only start and end count.
  useEffect(() => {
    if (presentationOn === wasOn.current) return;
    wasOn.current = presentationOn;
    hideSidePanel();
    closeAll();
    // The false is passed explicitly because restore, while presenting, ignores tools other than
    // brushes and the laser.
    if (!presentationOn) return restore(former.current, false);
    const { current, previous } = history.current;
    former.current = SidePanelCanvasModes.has(current.mode) ? previous : current;
    // Asked only at this moment, so a spotlight that starts later doesn't move the toolbar.
    if (isInSpotlight()) moveToolbar('right');
    applyPaintToolById(selectedBrush.id);
    showLaserTool();
    // Comes after the brush, so that the laser is what stays in the hand.
    applyNormalToolByType(NormalToolItems.LASER);
  }, [presentationOn]);

  useKeepPagesBesideToolbar(presentationOn);
}

const useMovePagination = makePerformer((store, side: ToolbarPositions) => {
  const { BOTTOM_LEFT, BOTTOM_RIGHT } = paginationPositions;
  // Every side but the right one counts as left.
  const position = side === ToolbarPositions.RIGHT ? BOTTOM_RIGHT : BOTTOM_LEFT;
  StorageManager.saveUserSettingPaginationPosition(userIdOf(store), position);
  store.dispatch(actions.ui.setPaginationPosition(position));
});

function useKeepPagesBesideToolbar(isOn: boolean) {
  const side = useToolbarPosition();
  const { userId } = useAuthState();
  const movePagination = useMovePagination();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each user has a setting of their own.
  useEffect(() => {
    // Runs at the start and again when the toolbar changes sides: if a spotlight sends it right,
    // the page controls go to BOTTOM_RIGHT. The end of the presentation leaves them there.
    if (isOn) movePagination(side);
  }, [isOn, side, userId, movePagination]);
}
