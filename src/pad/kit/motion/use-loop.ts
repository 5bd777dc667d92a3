/*
 * Runs a repeating timing animation on one animated value while the calling component is mounted.
 */
import { useEffect } from 'react';
import { Animated, Easing, useAnimatedValue } from 'react-native';
import { useNativeDriver } from '#common/kit';

/** Goes from 0 to 1 in so many milliseconds, again and again. */
export function useLoop(duration: number, easing = Easing.linear): Animated.Value {
  const progress = useAnimatedValue(0);
  // An easing written inline is a new function at each render and would restart the loop each
  // time.
  useEffect(() => {
    const once = Animated.timing(progress, { toValue: 1, duration, easing, useNativeDriver });
    const loop = Animated.loop(once);
    loop.start();
    return () => loop.stop();
  }, [progress, duration, easing]);
  return progress;
}
