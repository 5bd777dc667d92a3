import { type ReactNode, useEffect, useRef } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';
import { springConfig, springTo } from '../../kit';

/** How everything in the toolbar moves: at once, and without overshooting. */
export const QUICK = { stiffness: 1024 } as const;

/** Springs to each new target from wherever it is. */
export function useSprung(target: number): Animated.Value {
  const value = useAnimated(target);
  useEffect(() => springTo(value, target, QUICK), [value, target]);
  return value;
}

/** As above, for sizes: these the platform's animation thread can't move. */
export function useSprungSize(target: number): Animated.Value {
  const value = useAnimated(target);
  useEffect(() => {
    const spring = { ...springConfig(QUICK), toValue: target, useNativeDriver: false };
    Animated.spring(value, spring).start();
  }, [value, target]);
  return value;
}

export function useAnimated(initial: number): Animated.Value {
  const value = useRef<Animated.Value>(null);
  value.current ??= new Animated.Value(initial);
  return value.current;
}

interface GlidingProps {
  /** From the top of what it stands in. */
  y: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Glides to its new height whenever that changes. */
export function Gliding({ y, style, children }: GlidingProps) {
  const translateY = useSprung(y);
  return (
    <Animated.View
      style={[{ position: 'absolute', top: 0, transform: [{ translateY }] }, style]}
      pointerEvents="box-none"
    >
      {children}
    </Animated.View>
  );
}
