import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, useAnimatedValue, View } from 'react-native';
import { useNativeDriver } from '#common/kit';
import { ThemedText } from '../text/themed-text';
import { WHITE } from '../theme';

const DIAMETER = 24;
const STROKE = 2;
const SECONDS_SIZE = 11;

/** The seconds that are left, in a ring that empties back to its top. */
export function CountDown({ duration }: { duration: number }) {
  const [seconds, setSeconds] = useState(Math.ceil(duration / 1000));
  const progress = useAnimatedValue(0);

  useEffect(() => {
    const timing = { toValue: 1, duration, easing: Easing.linear, useNativeDriver };
    Animated.timing(progress, timing).start();
    const timer = setInterval(() => setSeconds((left) => Math.max(0, left - 1)), 1000);
    return () => clearInterval(timer);
  }, [duration, progress]);

  return (
    <View aria-hidden style={styles.ring}>
      <HalfRing side="left" progress={progress} range={[0, 0.5]} />
      <HalfRing side="right" progress={progress} range={[0.5, 1]} />
      <ThemedText value={seconds} style={styles.seconds} />
    </View>
  );
}

interface HalfRingProps {
  side: 'left' | 'right';
  progress: Animated.Value;
  /** The part of the time in which this half empties. */
  range: [from: number, to: number];
}

/**
 * A half ring behind a window that shows only its side, out of which it turns. Turning is done by
 * the platform's animation thread, which can't shorten lines.
 */
function HalfRing({ side, progress, range }: HalfRingProps) {
  const rotate = progress.interpolate({
    inputRange: range,
    outputRange: ['45deg', '-135deg'],
    extrapolate: 'clamp',
  });
  return (
    <View style={[styles.window, { [side]: 0 }]}>
      <Animated.View style={[styles.half, styles[side], { [side]: 0, transform: [{ rotate }] }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  ring: { width: DIAMETER, height: DIAMETER, alignItems: 'center', justifyContent: 'center' },
  window: {
    position: 'absolute',
    top: 0,
    width: DIAMETER / 2,
    height: DIAMETER,
    overflow: 'hidden',
  },
  half: {
    position: 'absolute',
    width: DIAMETER,
    height: DIAMETER,
    borderRadius: DIAMETER / 2,
    borderWidth: STROKE,
    borderColor: 'transparent',
  },
  left: { borderLeftColor: WHITE, borderBottomColor: WHITE },
  right: { borderRightColor: WHITE, borderTopColor: WHITE },
  seconds: { fontSize: SECONDS_SIZE, color: WHITE },
});
