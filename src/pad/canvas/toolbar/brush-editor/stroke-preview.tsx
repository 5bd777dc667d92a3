/*
 * Draws a sample stroke with the colour, thickness and type of a brush, and plays it again when
 * one of these or the theme changes. The curves are computed once when the module loads, each with
 * its length. An animated value running from 0 to 1 is copied into React state by a listener, and
 * that part of the length becomes the visible dash of the path.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { type DiyBrush, Toolbar } from '#core';
import { isReadable, penParts, radius, useAppThemeDesign } from '../../../kit';
import { PaintToolTypes } from '../constants';
import { useAnimated } from '../gliding';

const [WIDTH, HEIGHT] = [232, 136];
const MARGIN = 36;
const DURATION = 1633;

interface Curve {
  readonly path: string;
  readonly length: number;
}

/** A wave from one side to the other, as a hand would try a pen with. */
function wave(swing: number, turns: number): Curve {
  const points = Array.from({ length: 97 }, (_, index): [number, number] => {
    const part = index / 96;
    // The curve runs from 36 to 196, which leaves 36 free on either side for thick strokes with
    // round ends.
    const x = MARGIN + (WIDTH - 2 * MARGIN) * part;
    return [x, HEIGHT / 2 - swing * Math.sin(2 * Math.PI * turns * part)];
  });
  // slice(1) shifts the indexes by one, so points[index] is the point before [x, y]. The sum of
  // these straight pieces comes close to the length of the curve, which the dash pattern needs.
  const length = points.slice(1).reduce((sum, [x, y], index) => {
    const [a, b] = points[index] ?? [x, y];
    return sum + Math.hypot(x - a, y - b);
  }, 0);
  return {
    path: `M${points.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join('L')}`,
    length,
  };
}

const strokes = { pen: wave(30, 1.5), marker: wave(8, 1), writing: wave(9, 7) };

/** What is there already when the editor opens; after each change the stroke is drawn anew. */
function useDrawnPart(brush: DiyBrush, theme: string): number {
  const progress = useAnimated(1);
  const [part, setPart] = useState(1);
  const isFirst = useRef(true);
  useEffect(() => {
    const id = progress.addListener(({ value }) => setPart(value));
    return () => progress.removeListener(id);
  }, [progress]);
  const { brush_type, color, thickness } = brush;
  // biome-ignore lint/correctness/useExhaustiveDependencies: whatever changes the look plays it again.
  useEffect(() => {
    // On mounting the effect only lowers this flag, and the stroke stays complete at 1.
    if (isFirst.current) {
      isFirst.current = false;
      return;
    }
    progress.setValue(0);
    const drawing = Animated.timing(progress, {
      toValue: 1,
      duration: DURATION,
      easing: Easing.linear,
      useNativeDriver: false,
    });
    drawing.start();
    // A change in the middle of the drawing stops the old run before the next one starts from 0,
    // so two never drive the same value.
    return () => drawing.stop();
  }, [brush_type, color, thickness, theme, progress]);
  return part;
}

/** Draws a stroke with the brush; a marker over something that is written. */
export function StrokePreview({ brush }: { brush: DiyBrush }) {
  const { themeColors, theme, isDark } = useAppThemeDesign();
  const { background_1, background_2 } = themeColors;
  const part = useDrawnPart(brush, theme);
  const isMarker = brush.brush_type === PaintToolTypes.MARKER;
  // The dash is length * part long and the gap after it a full length, so no second dash shows up:
  // at 0.25 the first quarter is seen. At 0 the path is left out, as its round cap could still
  // leave a dot.
  const { path, length } = isMarker ? strokes.marker : strokes.pen;
  // A colour that would be lost on the panel gets background_2 behind it.
  const isLost = !isReadable(brush.color, background_1, background_2);
  const round = { fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round' } as const;
  return (
    <View style={[styles.preview, isLost && { backgroundColor: background_2 }]}>
      <Svg width={WIDTH} height={HEIGHT} pointerEvents="none">
        {isMarker && (
          <Path
            d={strokes.writing.path}
            {...round}
            stroke={isDark ? penParts.rubber : '#090909'}
            strokeWidth={2}
          />
        )}
        {part > 0 && (
          <Path
            d={path}
            {...round}
            stroke={brush.color}
            strokeOpacity={isMarker ? 0.4 : 1}
            strokeWidth={Toolbar.getStrokeSize(
              isMarker ? `MARKER_${brush.thickness}` : brush.thickness,
            )}
            strokeDasharray={[length * part, length]}
          />
        )}
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  preview: { width: WIDTH, height: HEIGHT, borderRadius: radius.s },
});
