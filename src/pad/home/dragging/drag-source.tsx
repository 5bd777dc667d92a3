/*
 * Turns touches into calls on the drag: holding lifts a board, moving and letting go of that
 * finger move and drop it, and short taps of further fingers append boards. Which finger holds and
 * where the others went down is kept beside the gesture, while the boards themselves are kept in
 * the drag.
 */
import { type ReactNode, use, useEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector, type TouchData } from 'react-native-gesture-handler';
import { T } from '../../i18n';
import { holdGesture, ignoreNextClick, scrollUnless, showToast } from '../../kit';
import type { BoardDrag, Point } from './board-drag';
import { BoardDragContext, useDragState } from './board-drag-context';

/** So far a finger may move and still tap. */
const TAP_SLOP = 10;

interface DragSourceProps {
  isEnabled: boolean;
  children: ReactNode;
}

/** From the boards in here the user can drag some. One gesture serves them all. */
export function DragSource({ isEnabled, children }: DragSourceProps) {
  const drag = use(BoardDragContext);
  const view = useRef<View>(null);
  // While boards are held the inner view takes no touches, so taps that add boards do not press
  // them. The outer view still carries the gesture.
  const isDragging = useDragState(({ payloads }) => payloads.length > 0);
  const gesture = useMemo(() => dragGesture(drag).enabled(isEnabled), [drag, isEnabled]);
  // Asks the drag itself at the time of the call, so the effect need not run again when a drag
  // begins or ends.
  useEffect(() => scrollUnless(view.current, () => drag.getState().payloads.length > 0), [drag]);
  return (
    <GestureDetector gesture={gesture} touchAction="pan-y">
      <View ref={view} collapsable={false} style={styles.whole}>
        <View style={[styles.whole, isDragging && styles.untouchable]}>{children}</View>
      </View>
    </GestureDetector>
  );
}

/**
 * Window coordinates, because the frames are measured in the window as well.
 */
const pointOf = ({ absoluteX, absoluteY }: TouchData): Point => ({ x: absoluteX, y: absoluteY });

/**
 * The limit itself is too far: 6 across and 8 down make exactly 10, which is no tap.
 */
const isNear = (one: Point, other: Point) =>
  Math.hypot(one.x - other.x, one.y - other.y) < TAP_SLOP;

/** The first finger drags; taps of others add the boards under them. */
function dragGesture(drag: BoardDrag) {
  let holding: number | undefined;
  const others = new Map<number, Point>();

  return holdGesture()
    .onTouchesDown(({ changedTouches, numberOfTouches }) => {
      for (const touch of changedTouches) {
        // A touch that is alone on the screen becomes the holder. Others are noted with the place
        // where they began.
        if (numberOfTouches === 1) holding = touch.id;
        else others.set(touch.id, pointOf(touch));
      }
    })
    .onStart(async ({ absoluteX, absoluteY }) => {
      const outcome = await drag.lift({ x: absoluteX, y: absoluteY });
      // A refused board counts here too, since the hold was already answered with a notice. A hold
      // beside the boards leaves clicks as they are.
      if (outcome !== 'nothing') ignoreNextClick();
      if (outcome === 'refused') showToast(T('grid-move-board-disable'));
    })
    .onTouchesMove(({ changedTouches }) => {
      const touch = changedTouches.find(({ id }) => id === holding);
      // Movements that come before `lift` has found its board matter as well: the drag notes the
      // point, and `lift` starts with the distance covered so far.
      if (touch) drag.move(pointOf(touch));
    })
    .onTouchesUp(({ changedTouches }) => {
      for (const touch of changedTouches) {
        const began = others.get(touch.id);
        others.delete(touch.id);
        if (touch.id === holding) drag.drop();
        else if (began && isNear(began, pointOf(touch))) drag.append(began);
      }
    })
    .onFinalize((_event, isSuccess) => {
      others.clear();
      // After a success the boards are left to `drop`, which may still be waiting for a
      // measurement. Cancelling here would empty its payloads first.
      if (!isSuccess) drag.cancel();
    });
}

const styles = StyleSheet.create({
  whole: { flex: 1 },
  untouchable: { pointerEvents: 'none' },
});
