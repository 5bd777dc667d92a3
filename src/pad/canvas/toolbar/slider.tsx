/*
 * Marks the tool in the hand with a bar at the toolbar's edge. The parent gives the middle of the
 * tool, and an effect turns it into a shift that either springs from the last place or is set at
 * once.
 */
import { useEffect, useRef } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { radius, springTo, useAppThemeDesign } from '../../kit';
import { SLIDER_HEIGHT, SLIDER_WIDTH } from './constants';
import { QUICK, useAnimated } from './gliding';
import { useToolbarSide } from './side';

/** Marks what is in the hand. Without a place it hides, and comes back without a way to go. */
export function Slider({ middle }: { middle: number | undefined }) {
  const { themeColors } = useAppThemeDesign();
  const side = useToolbarSide();
  const translateY = useAnimated(0);
  // A ref, because only the effect reads it and a change needs no render.
  const wasVisible = useRef(false);
  const isVisible = middle !== undefined;
  useEffect(() => {
    if (middle === undefined) {
      wasVisible.current = false;
      return;
    }
    // The bar is placed by its top, so half its height is taken off: a middle of 60 gives 60 -
    // SLIDER_HEIGHT / 2.
    const top = middle - SLIDER_HEIGHT / 2;
    if (wasVisible.current) springTo(translateY, top, QUICK);
    else translateY.setValue(top);
    // Set after the move, so that the first place is jumped to and the next one is reached by the
    // spring.
    wasVisible.current = true;
  }, [middle, translateY]);
  // It is hidden by its opacity and stays mounted, which keeps the animated value and the ref.
  return (
    <Animated.View
      style={[
        styles.slider,
        {
          [side]: 0,
          opacity: isVisible ? 1 : 0,
          backgroundColor: themeColors.plim_blue,
          transform: [{ translateY }],
        },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  slider: {
    position: 'absolute',
    top: 0,
    width: SLIDER_WIDTH,
    height: SLIDER_HEIGHT,
    borderRadius: radius.xs,
    pointerEvents: 'none',
  },
});
