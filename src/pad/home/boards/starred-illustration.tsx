/*
 * Draws a small mock board whose star fills and empties without end. One animated value drives it
 * all: useLoop moves it between 0 and 1, and the solid star over the outlined one takes both its
 * opacity and its scale from it. The drawing is hidden from screen readers, as it is mere
 * decoration.
 */
import { useEffect } from 'react';
import { Animated, Easing, StyleSheet, useAnimatedValue, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import {
  BoardShadow,
  fixedColors,
  radius,
  space,
  useAppThemeDesign,
  useNativeDriver,
} from '../../kit';
import { StarDynamicSvg } from '../../kit/icons';

/** A board that is given its star, again and again. */
export function StarredIllustration() {
  const { themeColors, isDark } = useAppThemeDesign();
  const progress = useLoop();
  // The star grows past its full size before it settles: 0.7 at the start, 1.15 halfway and 1 at
  // the end. On the way back it passes through the same sizes in reverse while it fades.
  const scale = progress.interpolate({ inputRange: [0, 0.5, 1], outputRange: [0.7, 1.15, 1] });
  return (
    <BoardShadow>
      <View
        aria-hidden
        style={[
          styles.card,
          { borderColor: themeColors.border_1, backgroundColor: themeColors.background_1 },
        ]}
      >
        <View style={[styles.picture, { backgroundColor: themeColors.background_8 }]}>
          {!isDark && <Sketch color={themeColors.fill_4} />}
          <View style={styles.star}>
            <StarDynamicSvg fill={themeColors.fill_4} width={28} />
            <Animated.View
              style={[
                StyleSheet.absoluteFill,
                styles.middle,
                { opacity: progress, transform: [{ scale }] },
              ]}
            >
              <StarDynamicSvg fill={fixedColors.star} isSolid width={28} />
            </Animated.View>
          </View>
        </View>
        <View style={styles.footer}>
          <View style={[styles.title, { backgroundColor: themeColors.background_3 }]} />
        </View>
      </View>
    </BoardShadow>
  );
}

/**
 * The view box is as large as the drawing, so one unit of the path is one point on the card. Width
 * and height repeat those of the card and picture styles and have to change with them.
 */
const Sketch = ({ color }: { color: string }) => (
  <Svg width={272} height={104} viewBox="0 0 272 104" style={StyleSheet.absoluteFill}>
    <Path
      d="M96 34h80M96 50q10-9 20 0t20 0t20 0t20 0M96 68h48"
      fill="none"
      stroke={color}
      strokeWidth={3}
      strokeLinecap="round"
    />
  </Svg>
);

function useLoop(): Animated.Value {
  const value = useAnimatedValue(0);
  // The animated value stays the same between renders, so the loop starts once on mount and is not
  // set back when the theme changes.
  useEffect(() => {
    const to = (toValue: number, delay: number) =>
      Animated.timing(value, {
        toValue,
        delay,
        duration: 400,
        easing: Easing.out(Easing.quad),
        useNativeDriver,
      });
    // The delays are the pauses: 700 ms with an empty star, 400 to fill it, 1800 with it full and
    // 400 to empty it, 3300 in all. Each round ends at 0, where the next begins, so there is no
    // jump.
    const loop = Animated.loop(Animated.sequence([to(1, 700), to(0, 1800)]));
    loop.start();
    // Without this the loop would run on after the illustration has left the screen.
    return () => loop.stop();
  }, [value]);
  return value;
}

/**
 * The star has a box of 52 with an icon of 28 in its middle, which leaves 12 on each side. The
 * solid star's layer fills that box and centres in the same way, so both stars lie exactly over
 * each other.
 */
const styles = StyleSheet.create({
  card: { width: 272, borderWidth: 1, borderRadius: radius.s, overflow: 'hidden' },
  picture: { height: 104 },
  star: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
  },
  middle: { alignItems: 'center', justifyContent: 'center' },
  footer: { height: 52, paddingHorizontal: space.m, justifyContent: 'center' },
  title: { width: 160, height: 16, borderRadius: radius.xs },
});
