/*
 * Draws a screen icon with a ring that grows and fades in a loop, both driven by one progress
 * value.
 */
import type { Ref } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { radius, useLoop } from '../../../kit';
import { PresentationDynamicSvg } from '../../../kit/icons';

/**
 * Made once, so that each render hands useLoop the same function.
 */
const slowing = Easing.out(Easing.quad);

interface PresentingMarkProps {
  ref?: Ref<View>;
  color: string;
}

/** Somebody is presenting: rings go out from a screen, again and again. */
export function PresentingMark({ ref, color }: PresentingMarkProps) {
  const progress = useLoop(1600, slowing);
  // At progress 0.5 the ring has opacity 0.4 and scale 0.9; at 1 it is invisible, which hides the
  // jump back.
  const ring = {
    borderColor: color,
    opacity: progress.interpolate({ inputRange: [0, 1], outputRange: [0.8, 0] }),
    transform: [{ scale: progress.interpolate({ inputRange: [0, 1], outputRange: [0.6, 1.2] }) }],
  };
  // Android may drop a plain view from its native tree; collapsable={false} keeps it there to be
  // measured.
  return (
    <View ref={ref} collapsable={false} style={styles.mark}>
      <Animated.View style={[styles.ring, ring]} />
      <PresentationDynamicSvg fill={color} width={18} />
    </View>
  );
}

const styles = StyleSheet.create({
  mark: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
  ring: { ...StyleSheet.absoluteFill, borderWidth: 2, borderRadius: radius.round },
});
