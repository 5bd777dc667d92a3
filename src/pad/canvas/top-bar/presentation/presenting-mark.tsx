import { type Ref, useEffect } from 'react';
import { Animated, Easing, StyleSheet, useAnimatedValue, View } from 'react-native';
import { radius, useNativeDriver } from '../../../kit';
import { PresentationDynamicSvg } from '../../../kit/icons';

interface PresentingMarkProps {
  ref?: Ref<View>;
  color: string;
}

/** Somebody is presenting: rings go out from a screen, again and again. */
export function PresentingMark({ ref, color }: PresentingMarkProps) {
  const progress = useAnimatedValue(0);
  useEffect(() => {
    const wave = Animated.timing(progress, {
      toValue: 1,
      duration: 1600,
      easing: Easing.out(Easing.quad),
      useNativeDriver,
    });
    const loop = Animated.loop(wave);
    loop.start();
    return () => loop.stop();
  }, [progress]);
  const ring = {
    borderColor: color,
    opacity: progress.interpolate({ inputRange: [0, 1], outputRange: [0.8, 0] }),
    transform: [{ scale: progress.interpolate({ inputRange: [0, 1], outputRange: [0.6, 1.2] }) }],
  };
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
