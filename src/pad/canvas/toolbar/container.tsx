/*
 * Holds the whole toolbar in a layer that springs sideways. The store says which edge is wanted,
 * while local state keeps the edge that is shown, and the two differ only during a move. The
 * toolbar leaves by the old edge, jumps unseen to the new one, and the change of state then brings
 * it in.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, type View } from 'react-native';
import { ToolbarPositions, useToolbarPosition } from '#core';
import { useAuthState } from '../../accessors';
import { StorageManager } from '../../data/settings';
import { clipped, setInert, springTo } from '../../kit';
import { CanvasToolbar } from './canvas-toolbar';
import { useAnimated } from './gliding';
import { useIsToolbarUseful } from './habits/use-is-toolbar-useful';
import { outward, type ToolbarSide, ToolbarSideContext } from './side';
import { ToolbarProviders } from './state';

/** So far beyond its edge the toolbar hides. */
const AWAY = 140;

const LEAVE = { stiffness: 144, damping: 12, isClamped: true } as const;
/**
 * Four times as stiff as LEAVE.
 */
const COME = { stiffness: 576, isClamped: true } as const;

const sideOf = (position: ToolbarPositions): ToolbarSide =>
  position === ToolbarPositions.LEFT ? 'left' : 'right';

/** Slides the toolbar out where it can't be used, and from one edge to the other. */
export function ToolbarContainer() {
  const position = useToolbarPosition();
  const wanted = sideOf(position);
  const { userId } = useAuthState();
  // Starts at the left whatever the setting is; a wanted right edge is reached by the usual move.
  const [side, setSide] = useState<ToolbarSide>('left');
  const isUseful = useIsToolbarUseful();
  const offset = useAnimated(0);

  useEffect(() => {
    const away = -AWAY * outward(side);
    // Also runs when only the usefulness changes, so the toolbar hides and returns at the same
    // edge.
    if (side === wanted) springTo(offset, isUseful ? 0 : away, isUseful ? COME : LEAVE);
    else
      springTo(offset, away, LEAVE, () => {
        // Set before the side changes, so that the toolbar turns up hidden beyond its new edge and
        // not in view.
        offset.setValue(-AWAY * outward(wanted));
        setSide(wanted);
      });
  }, [side, wanted, isUseful, offset]);

  const view = useRef<View>(null);
  useEffect(() => setInert(view.current, !isUseful), [isUseful]);

  // Starts as the first side, so mounting saves nothing, nor does a change of user alone.
  const shownSide = useRef(side);
  useEffect(() => {
    if (shownSide.current === side) return;
    shownSide.current = side;
    StorageManager.saveUserSettingToolbarPosition(userId, side);
  }, [side, userId]);

  return (
    <Animated.View
      ref={view}
      aria-hidden={!isUseful}
      pointerEvents={isUseful ? 'box-none' : 'none'}
      style={[styles.container, { transform: [{ translateX: offset }] }]}
    >
      <ToolbarSideContext value={side}>
        <ToolbarProviders>
          <CanvasToolbar />
        </ToolbarProviders>
      </ToolbarSideContext>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // Pens reach beyond the edge, where another panel may stand.
  container: { ...StyleSheet.absoluteFill, ...clipped },
});
