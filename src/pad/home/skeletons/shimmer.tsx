/*
 * Draws bars at given places, each under a highlight whose opacity swings, and presents the whole
 * as a progress bar to screen readers. One animated value drives the bars of a Shimmer, so they
 * glimmer in step.
 */
import { useEffect } from 'react';
import {
  Animated,
  Easing,
  type LayoutRectangle,
  StyleSheet,
  useAnimatedValue,
  View,
} from 'react-native';
import { T } from '../../i18n';
import { radius, useAppThemeDesign, useNativeDriver } from '../../kit';

interface ShimmerProps {
  width: number;
  height: number;
  /**
   * Placed from the top left corner of the box. The position is also the React key, so two bars
   * must not share both x and y.
   */
  bars: readonly LayoutRectangle[];
}

const colors = {
  light: { base: '#f5f5f5', highlight: '#fff' },
  dark: { base: '#454b50', highlight: '#222' },
};

/** Bars that glimmer where texts and pictures will be. */
export function Shimmer({ width, height, bars }: ShimmerProps) {
  const { isDark } = useAppThemeDesign();
  const { base, highlight } = isDark ? colors.dark : colors.light;
  const opacity = useGlimmer();
  return (
    <View role="progressbar" aria-label={T('default-loading')} style={{ width, height }}>
      {bars.map(({ x, y, width, height }) => (
        <View
          key={`${x} ${y}`}
          style={[styles.bar, { left: x, top: y, width, height, backgroundColor: base }]}
        >
          <Animated.View
            style={[StyleSheet.absoluteFill, { backgroundColor: highlight, opacity }]}
          />
        </View>
      ))}
    </View>
  );
}

function useGlimmer(): Animated.Value {
  const value = useAnimatedValue(0);
  useEffect(() => {
    const to = (toValue: number) =>
      Animated.timing(value, {
        toValue,
        duration: 600,
        easing: Easing.inOut(Easing.quad),
        useNativeDriver,
      });
    // A round takes 1.2 seconds and ends at 0, where the next one starts, so there is no jump. The
    // highlight stops at 0.7 and lets some of the base colour through.
    const loop = Animated.loop(Animated.sequence([to(0.7), to(0)]));
    loop.start();
    // Without this the loop would run on after the placeholder is gone.
    return () => loop.stop();
  }, [value]);
  return value;
}

const styles = StyleSheet.create({
  bar: { position: 'absolute', borderRadius: radius.xs, overflow: 'hidden' },
});
