/*
 * Lays out the bar over a board: the board group at the left, the options at the right and the
 * follow bar centred in a layer over both. Layout events hand the width of each part to useMiddle,
 * which decides whether the follow bar fits between the ends or moves down by the height of the
 * bar. While presenting, the left group is gone and the options may take its side.
 */
import { useRef, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { ToolbarPositions, useToolbarPosition } from '#core';
import { usePresentationState } from '../../accessors';
import { ResponsiveTypes, space, useResponsiveType, useToastsBelow } from '../../kit';
import { BoardGroup } from './board-group';
import { FollowBar } from './follow-bar';
import { OptionMenu } from './option-menu';
import { PresentationTip } from './presentation/presentation-tip';

/** The bar over an ordinary board. */
export function TopBar() {
  const { presentationOn } = usePresentationState();
  const toolbarPosition = useToolbarPosition();
  const isMirrored = presentationOn && toolbarPosition !== ToolbarPositions.RIGHT;
  const presentingMark = useRef<View>(null);
  // Then nothing stands at the right, and beside a panel there is hardly room for the way home.
  const isAlone = useResponsiveType() === ResponsiveTypes.Narrow;
  const { isBelow, measure } = useMiddle(presentationOn);
  return (
    <View style={styles.bar}>
      <PresentationTip markRef={presentingMark} />
      {!presentationOn && (
        <View style={[styles.left, !isAlone && styles.apart]}>
          <View onLayout={measure('left')} style={styles.group}>
            <BoardGroup />
          </View>
        </View>
      )}
      <View style={[styles.right, isMirrored && styles.mirrored]}>
        <View onLayout={measure('right')} style={styles.group}>
          <OptionMenu isMirrored={isMirrored} presentingMarkRef={presentingMark} />
        </View>
      </View>
      <View onLayout={measure('bar')} style={[styles.middle, isBelow && styles.below]}>
        <View onLayout={measure('middle')} style={styles.group}>
          <FollowBar />
        </View>
      </View>
    </View>
  );
}

/** The follow bar goes below the others wherever it would lie over what stands at their ends. */
function useMiddle(isLeftEmpty: boolean) {
  const [widths, setWidths] = useState({ bar: 0, left: 0, middle: 0, right: 0 });
  // An unchanged width gives back the same object, so React has no new state to draw. A fresh
  // object each time would draw again for every layout event.
  const measure =
    (part: keyof typeof widths) =>
    ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
      setWidths((known) =>
        known[part] === layout.width ? known : { ...known, [part]: layout.width },
      );
  // The follow bar is centred, so the wider end limits it on both sides. The left width is passed
  // over while that group isn't drawn, as its last measure stays in the state.
  const ends = Math.max(isLeftEmpty ? 0 : widths.left, widths.right);
  // A bar of 1000 with ends of 300 and 200 leaves 200 less the gap on each side of the centre, so
  // a follow bar of 420, needing 210, goes below.
  const room = widths.bar / 2 - ends - space.xs;
  // An empty follow bar measures 0 and stays in place, even where the room is negative.
  const isBelow = widths.middle / 2 > room && widths.middle > 0;
  useToastsBelow(isBelow ? HEIGHT : 0);
  return { isBelow, measure };
}

const HEIGHT = 48;

const styles = StyleSheet.create({
  bar: {
    height: HEIGHT,
    margin: space.xs,
    flexDirection: 'row',
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  left: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    overflow: 'hidden',
    pointerEvents: 'box-none',
  },
  apart: { marginRight: space.m },
  right: {
    flexGrow: 1,
    flexDirection: 'row',
    justifyContent: 'flex-end',
    pointerEvents: 'box-none',
  },
  mirrored: { justifyContent: 'flex-start' },
  group: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  middle: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  /** Where it would lie over what stands at the ends of the bar. */
  below: { top: HEIGHT, bottom: -HEIGHT },
});
