/*
 * Draws a ring with a dot travelling round its line. One looping progress value feeds two
 * interpolations, a sideways and a downward offset, that together trace the circle. The dot is
 * laid out in the ring's centre, and a transform alone moves it from there.
 */
import { useMemo } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { T } from '../../i18n';
import { useLoop } from '../motion/use-loop';
import { fixedColors, GRAY_3, radius } from '../theme';

export const DEFAULT_WIDTH = 50;
export const DEFAULT_STROKE_WIDTH = 3;
export const DEFAULT_DOT_WIDTH = 10;

/** Animations only know straight ways, so the circle is a polygon of so many sides. */
const SIDES = 50;
/**
 * Holds 51 stops for 50 sides, from 0 to 1: the last gives the same point as the first, so the
 * loop closes without a jump.
 */
const steps = Array.from({ length: SIDES + 1 }, (_, index) => index / SIDES);

/** A dot that runs once a second around a ring, clockwise from the top. */
export function LoadingSpinner({ width = DEFAULT_WIDTH }: { width?: number }) {
  const progress = useLoop(1000);

  const transform = useMemo(() => {
    // Reaches the middle of the ring's line: a width of 50 gives (50 - 3) / 2 = 23.5.
    const radius = (width - DEFAULT_STROKE_WIDTH) / 2;
    // The quarter turn taken off starts the dot at the top: step 0 has cosine 0 and sine -1, step
    // 0.25 has 1 and 0, which is the right side.
    const way = (along: (angle: number) => number) =>
      progress.interpolate({
        inputRange: steps,
        outputRange: steps.map((step) => radius * along(2 * Math.PI * (step - 0.25))),
      });
    return [{ translateX: way(Math.cos) }, { translateY: way(Math.sin) }];
  }, [progress, width]);

  return (
    <View
      role="progressbar"
      aria-label={T('default-loading')}
      style={[styles.ring, { width, height: width }]}
    >
      <Animated.View style={[styles.dot, { transform }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  ring: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    borderWidth: DEFAULT_STROKE_WIDTH,
    borderColor: GRAY_3,
  },
  dot: {
    width: DEFAULT_DOT_WIDTH,
    height: DEFAULT_DOT_WIDTH,
    borderRadius: DEFAULT_DOT_WIDTH / 2,
    backgroundColor: fixedColors.application,
  },
});
