import { Animated, StyleSheet } from 'react-native';
import { PressArea } from './press-area';

/**
 * Takes all taps until what slides in, from 0 to 1, is as good as at its place. On a slow device they
 * would hit what has come to where something else was seen.
 */
export function ArrivalGuard({ progress }: { progress: Animated.Value }) {
  const scale = progress.interpolate({
    inputRange: [0.98, 0.99],
    outputRange: [1, 0],
    extrapolate: 'clamp',
  });
  return (
    <Animated.View style={[StyleSheet.absoluteFill, { transform: [{ scale }] }]}>
      <PressArea aria-hidden tabIndex={-1} onPress={() => {}} style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}
