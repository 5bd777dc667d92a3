/*
 * Lays the brushes out one below the other and lets a held one be dragged to another place or into
 * the bin. Pen style, number of brushes and window height give the slots. One gesture feeds the
 * fingers to a single RailDrag, which reports the held brush back as state, and from that state
 * the places of the others are worked out while the list stays as it was. Only when the finger
 * lifts is the list asked to move or remove the brush, always by its id.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { GestureDetector, type TouchData } from 'react-native-gesture-handler';
import { type DiyBrush, ToolbarPensStyles, useToolbarPensStyle } from '#core';
import {
  holdGesture,
  ignoreNextClick,
  PaintToolShadow,
  scrollUnless,
  springTo,
  usePadResponsiveLayout,
} from '../../../kit';
import { BrushesRailActions, ITEM_SIZE } from '../constants';
import { QUICK } from '../gliding';
import { useBrushes, useLayoutInfoSetters } from '../state';
import { ActionArea } from './action-area';
import { LeavingBrush } from './leaving-brush';
import { PaintTool } from './paint-tool';
import { type HeldBrush, RailDrag } from './rail-drag';
import {
  heightOf,
  type RailSlots,
  railHeight,
  railSlots,
  slotAt,
  slotWhile,
  topOf,
} from './rail-slots';
import { useBrushList } from './use-brush-list';

export function useRailSlots(): RailSlots {
  const style = useToolbarPensStyle();
  const { brushesCount } = useBrushes();
  const { windowHeight } = usePadResponsiveLayout();
  return useMemo(
    () => railSlots(style, brushesCount, windowHeight),
    [style, brushesCount, windowHeight],
  );
}

/**
 * A held brush comes before a leaving one: if the next is taken while the last is still on its way
 * out, the area shows the bin for the new one.
 */
function actionOf(held?: HeldBrush, leaving?: DiyBrush) {
  if (held) return held.isOverBin ? BrushesRailActions.DELETE_OPEN : BrushesRailActions.DELETE;
  return leaving ? BrushesRailActions.DELETE_IN : BrushesRailActions.ADD;
}

/** The brushes below each other, and the place where they are added and thrown away. */
export function PaintToolList() {
  const { brushes } = useBrushes();
  const slots = useRailSlots();
  const [held, setHeld] = useState<HeldBrush>();
  const [leaving, setLeaving] = useState<DiyBrush>();
  // Made once and kept for the life of the component, since the gesture and all places share it. A
  // state setter never changes, so it can be handed over for good.
  const [drag] = useState(() => new RailDrag(setHeld));
  const gesture = useRailGesture(drag, slots, setLeaving);
  // This is -1 while nothing is held, and then each brush keeps its own index. With brush 1 held
  // over place 3, brush 2 is drawn in place 1 and brush 3 in place 2.
  const from = brushes.findIndex(({ id }) => id === held?.id);
  const isReal = useToolbarPensStyle() === ToolbarPensStyles.REALISTIC;
  const Ground = isReal ? PaintToolShadow : View;
  const view = useRef<View>(null);
  // In low windows the toolbar scrolls, and there may be nothing but brushes to take it by.
  useEffect(() => scrollUnless(view.current, () => drag.isHolding), [drag]);
  return (
    <View style={styles.list} pointerEvents="box-none">
      <GestureDetector gesture={gesture} touchAction="pan-y">
        <View ref={view} collapsable={false} style={{ height: railHeight(slots) }}>
          <Ground>
            {brushes.map((brush, index) => (
              <RailPlace
                key={brush.id}
                drag={drag}
                brush={brush}
                isHeld={brush.id === held?.id}
                height={heightOf(slots, index)}
                top={topOf(slots, held && from > 0 ? slotWhile(index, from, held.to) : index)}
              />
            ))}
            {leaving && (
              <LeavingBrush
                brush={leaving}
                top={railHeight(slots)}
                onGone={() => setLeaving(undefined)}
              />
            )}
          </Ground>
        </View>
      </GestureDetector>
      <ActionArea action={actionOf(held, leaving)} />
    </View>
  );
}

interface RailPlaceProps {
  drag: RailDrag;
  brush: DiyBrush;
  isHeld: boolean;
  height: number;
  top: number;
}

/** Where a brush lies: in its place, on its way there, or under the finger. */
function RailPlace({ drag, brush, isHeld, height, top }: RailPlaceProps) {
  const translateY = drag.topOf(brush.id, top);
  // No spring runs for a held brush, as it would pull against the finger. Once it is let go,
  // isHeld changes and the effect sends it to its top.
  useEffect(() => {
    if (!isHeld) springTo(translateY, top, QUICK);
  }, [translateY, top, isHeld]);
  // Kept apart from the effect above, so that the clean-up runs when the brush goes and not with
  // each new top.
  useEffect(() => () => drag.forget(brush.id), [drag, brush.id]);
  return (
    <Animated.View
      style={[styles.place, isHeld && styles.held, { transform: [{ translateY }] }]}
      pointerEvents="box-none"
    >
      <PaintTool brush={brush} height={height} isDragged={isHeld} />
    </Animated.View>
  );
}

/** One gesture serves all brushes, so that the list can change under the finger. */
function useRailGesture(drag: RailDrag, slots: RailSlots, onThrownAway: (brush: DiyBrush) => void) {
  const { brushes } = useBrushes();
  const list = useBrushList();
  const { closeAll } = useLayoutInfoSetters();

  // The eraser's height has to be ruled out first, because slotAt never answers less than 1. Below
  // the last brush it answers count, where the array has nothing. With head and step both 50, a y
  // of 120 gives floor(70 / 50) + 1, so brush 2.
  const take = (y: number) => {
    const brush = y < slots.head ? undefined : brushes[slotAt(slots, y)];
    if (!brush || brushes.length <= 2) return;
    ignoreNextClick();
    closeAll();
    drag.take(brush.id, slots, y);
  };
  // A finger that holds nothing gets no answer from release and changes nothing. Over the bin, the
  // whole brush is passed on to be shown leaving, since the list will no longer have it.
  const drop = (finger: number) => {
    const held = drag.release(finger);
    if (!held) return;
    if (!held.isOverBin) return list.move(held.id, held.to);
    const brush = brushes.find(({ id }) => id === held.id);
    if (brush) onThrownAway(brush);
    list.remove(held.id);
  };
  const now = { take, drop, slots };
  // The gesture below is built once, so its handlers read the brushes, slots and functions of the
  // last render through this ref.
  const latest = useRef(now);
  useEffect(() => {
    latest.current = now;
  });

  // The touch has to be noted on its way down, because onStart takes the brush at drag.touchedAt.
  // The cancel in onFinalize ends a hold that no lifted finger has dropped.
  return useMemo(() => {
    const each = (touches: readonly TouchData[], work: (touch: TouchData) => void) =>
      touches.forEach(work);
    return holdGesture()
      .onTouchesDown(({ changedTouches }) => each(changedTouches, ({ id, y }) => drag.touch(id, y)))
      .onStart(() => latest.current.take(drag.touchedAt))
      .onTouchesMove(({ changedTouches }) =>
        each(changedTouches, ({ id, y }) => drag.move(id, latest.current.slots, y)),
      )
      .onTouchesUp(({ changedTouches }) =>
        each(changedTouches, ({ id }) => latest.current.drop(id)),
      )
      .onFinalize(() => drag.cancel());
  }, [drag]);
}

const styles = StyleSheet.create({
  list: { width: ITEM_SIZE },
  place: { position: 'absolute', top: 0, alignSelf: 'center' },
  held: { opacity: 0.4, zIndex: 1 },
});
