import { useEffect } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { type DiyBrush, ToolbarPensStyles, useToolbarPensStyle } from '#core';
import { springTo } from '../../../kit';
import { QUICK, useAnimated } from '../gliding';
import { outward, useToolbarSide } from '../side';
import { BrushDrawing } from './paint-tool';

/** So far a thrown-away pen slides back over the edge. */
const WAY = -92;

interface LeavingBrushProps {
  brush: DiyBrush;
  top: number;
  onGone: () => void;
}

/** The picture of a brush that is gone from the list already. Small ones don't linger. */
export function LeavingBrush({ brush, top, onGone }: LeavingBrushProps) {
  const style = useToolbarPensStyle();
  const direction = outward(useToolbarSide());
  const progress = useAnimated(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: it goes once.
  useEffect(() => {
    if (style === ToolbarPensStyles.MINIMALIST) onGone();
    else springTo(progress, 1, QUICK, onGone);
  }, []);
  const translateX = progress.interpolate({
    inputRange: [0, 1],
    outputRange: [0, WAY * direction],
  });
  const opacity = progress.interpolate({ inputRange: [0, 1], outputRange: [0.4, 0] });
  return (
    <Animated.View
      style={[styles.brush, { top, opacity, transform: [{ translateX }, { scaleX: direction }] }]}
    >
      <BrushDrawing brush={brush} style={style} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  brush: { position: 'absolute', alignSelf: 'center', pointerEvents: 'none' },
});
