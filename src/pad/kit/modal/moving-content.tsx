/*
 * Wraps what a modal holds in an animated view and turns one progress value into a fade, a slide
 * from below or no movement.
 */
import type { ReactNode } from 'react';
import { Animated, type StyleProp, useWindowDimensions, type ViewStyle } from 'react-native';
import { ArrivalGuard } from '#common/kit';

export type AnimationType = 'none' | 'fade' | 'slide';

interface MovingContentProps {
  animationType: AnimationType;
  /** From 0, when it is out of sight, to 1. */
  progress: Animated.Value;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** What a modal holds, on its way in and out. */
export function MovingContent({ animationType, progress, style, children }: MovingContentProps) {
  const { height } = useWindowDimensions();
  // In a window 800 high, progress 0.25 puts the content 600 below its place, and 1 puts it at 0.
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [height, 0] });
  const movements = {
    none: undefined,
    fade: { opacity: progress },
    slide: { transform: [{ translateY }] },
  };
  return (
    <>
      <Animated.View style={[style, movements[animationType]]}>{children}</Animated.View>
      {animationType === 'slide' && <ArrivalGuard progress={progress} />}
    </>
  );
}
