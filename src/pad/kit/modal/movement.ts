import { type Animated, useWindowDimensions } from 'react-native';

export type AnimationType = 'none' | 'fade' | 'slide';

/** How the content of a modal comes and goes as the progress runs between 0 and 1. */
export function useModalMovement(animationType: AnimationType, progress: Animated.Value) {
  const { height } = useWindowDimensions();
  if (animationType === 'fade') return { opacity: progress };
  if (animationType === 'none') return undefined;
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [height, 0] });
  return { transform: [{ translateY }] };
}
