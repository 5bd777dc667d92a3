/*
 * Draws a small sample of a board's background grid as SVG, in a square of 48 units that stretches
 * to its container.
 */
import Svg, { Circle, Path } from 'react-native-svg';
import type { BackgroundGrid } from '#core';

/**
 * Leaves out the far edge: a step of 12 gives ceil(36 / 12) = 3 places, 12, 24 and 36, and a step
 * of 4 gives 11, from 4 to 44. Each place yields one vertical and one horizontal line.
 */
const lines = (step: number, from = step) => {
  const places = Array.from({ length: Math.ceil((48 - from) / step) }, (_, at) => from + at * step);
  return places.map((place) => `M${place} 0V48M0 ${place}H48`).join('');
};

/**
 * Nine dots, where the lines of step 12 would cross.
 */
const dots = [12, 24, 36].flatMap((x) => [12, 24, 36].map((y) => ({ x, y })));

interface GridIconProps {
  grid: BackgroundGrid;
  color: string;
}

/** What is drawn behind a page; nothing for a plain one. */
export function GridIcon({ grid, color }: GridIconProps) {
  if (grid === 'solid') return null;
  return (
    <Svg width="100%" height="100%" viewBox="0 0 48 48">
      {grid === 'dot' &&
        dots.map(({ x, y }) => <Circle key={`${x} ${y}`} cx={x} cy={y} r={1.5} fill={color} />)}
      {grid !== 'dot' && <Path d={lines(12)} stroke={color} strokeWidth={1} />}
      {grid === 'graph' && <Path d={lines(4)} stroke={color} strokeWidth={0.4} />}
    </Svg>
  );
}
