import { Animated } from 'react-native';
import { useNativeDriver } from './driver';
import { isMotionReduced } from './reduced-motion';

export interface SpringShape {
  readonly stiffness: number;
  /** Left out, the spring arrives as fast as it can without running past its end. */
  readonly damping?: number;
  /** Stops at the end when it first gets there, however fast it still is. */
  readonly isClamped?: boolean;
}

/** Makes a spring count as at rest wherever it is, so that it ends with its first step. */
const AT_ONCE = { restDisplacementThreshold: 1e9, restSpeedThreshold: 1e9 };

/** The parameters of a spring on a unit mass. */
export function springConfig({ stiffness, damping, isClamped = false }: SpringShape) {
  return {
    stiffness,
    damping: damping ?? 2 * Math.sqrt(stiffness),
    mass: 1,
    overshootClamping: isClamped,
    useNativeDriver,
    ...(isMotionReduced() && AT_ONCE),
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

/** Brings something in, from 0 to 1; twice the frequency takes half the time. */
export const springIn = (progress: Animated.Value, frequency: number) =>
  springTo(progress, 1, { stiffness: frequency ** 2 });

/** Lets something go, from wherever it is to 0. */
export const springOut = (progress: Animated.Value, frequency: number, onGone: () => void) =>
  springTo(progress, 0, { stiffness: frequency ** 2, damping: frequency, isClamped: true }, onGone);

/** Milliseconds for something that slides from place to place; what only fades may take its time. */
export const slideTime = (duration: number): number => (isMotionReduced() ? 0 : duration);

/** The usual spring of panels and bars, as much faster as the factor says. */
export const getSpringConfig = (factor = 1) => springConfig({ stiffness: (24 * factor) ** 2 });
