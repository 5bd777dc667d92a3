import { Animated } from 'react-native';
import { useNativeDriver } from './driver';

export interface SpringShape {
  readonly stiffness: number;
  /** Left out, the spring arrives as fast as it can without running past its end. */
  readonly damping?: number;
  /** Stops at the end when it first gets there, however fast it still is. */
  readonly isClamped?: boolean;
}

/** The parameters of a spring on a unit mass. */
export function springConfig({ stiffness, damping, isClamped = false }: SpringShape) {
  return {
    stiffness,
    damping: damping ?? 2 * Math.sqrt(stiffness),
    mass: 1,
    overshootClamping: isClamped,
    useNativeDriver,
  };
}

/** Calls back once the value has arrived, but not when another movement took over before. */
export function springTo(
  value: Animated.Value,
  toValue: number,
  shape: SpringShape,
  onArrived?: () => void,
): void {
  Animated.spring(value, { ...springConfig(shape), toValue }).start(
    ({ finished }) => finished && onArrived?.(),
  );
}
