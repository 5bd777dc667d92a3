/*
 * Draws the toolbar's pictures of shapes, lines, notes and lasers as SVG paths in one box of 28 by
 * 28 units. The caller passes the fill colour; shapes and notes also compare it with the toolbar's
 * background and get an edge when they would vanish there. The pictures take no touches, so a
 * press goes to the button around them.
 */
import Svg, { Path } from 'react-native-svg';
import { isReadable, parseColor, toHex, useAppThemeDesign } from '../../../kit';
import { ArrowStyles, ShapeTypes } from '../constants';

/**
 * Equal to the side of the view box, so one path unit is one unit of layout. A change here alone
 * scales the pictures and their strokes.
 */
const SIDE = 28;

/**
 * The Record type demands an outline for each shape that is added. The paths stay at least 2.5
 * units from the box's edge, so the stroke, half of which falls outside the path, isn't cut off.
 */
const outlines: Record<ShapeTypes, string> = {
  [ShapeTypes.RECTANGLE]: 'M4 5.5H24V22.5H4Z',
  [ShapeTypes.ROUNDED_RECTANGLE]:
    'M9 5.5H19A5 5 0 0 1 24 10.5V17.5A5 5 0 0 1 19 22.5H9A5 5 0 0 1 4 17.5V10.5A5 5 0 0 1 9 5.5Z',
  [ShapeTypes.CIRCLE]: 'M14 4A10 10 0 0 1 14 24A10 10 0 0 1 14 4Z',
  [ShapeTypes.PARALLELOGRAM]: 'M8.5 6H25.5L19.5 22H2.5Z',
  [ShapeTypes.TRIANGLE]: 'M14 4.5L25 23H3Z',
  [ShapeTypes.TRAPEZOID]: 'M8.5 6H19.5L25 22H3Z',
  [ShapeTypes.RHOMBUS]: 'M14 3L25 14L14 25L3 14Z',
  [ShapeTypes.STAR]:
    'M14 3L17.2 10.1L25 11L19.2 16.2L20.8 23.9L14 20L7.2 23.9L8.8 16.2L3 11L10.8 10.1Z',
  [ShapeTypes.RIGHT_TRIANGLE]: 'M5 4V23H24Z',
  [ShapeTypes.BARREL]:
    'M5 7.5C5 5.6 9 4 14 4S23 5.6 23 7.5V20.5C23 22.4 19 24 14 24S5 22.4 5 20.5Z',
};

interface ShapeProps {
  type: ShapeTypes;
  fill: string;
}

/** In its own colour; with an edge where that would not be seen in the toolbar. */
export function ShapeSvg({ type, fill }: ShapeProps) {
  const { themeColors } = useAppThemeDesign();
  const color = parseColor(fill);
  // The comparison with the background is exact: a colour one step away from it counts as visible
  // and gets no edge.
  const isLost = !color || color.alpha === 0 || toHex(color) === themeColors.background_1;
  // A stroke is drawn in both cases, in the fill's own colour if no edge is needed, so a shape
  // keeps its size when its colour changes.
  const edge = isLost ? themeColors.background_5 : fill;
  return (
    <Svg width={SIDE} height={SIDE} viewBox="0 0 28 28" pointerEvents="none">
      <Path d={outlines[type]} fill={fill} stroke={edge} strokeLinejoin="round" />
    </Svg>
  );
}

/**
 * These are appended to the shaft, which runs from 6,22 to 22,6. SINGLE has its corner at 22,6,
 * and DOUBLE adds a second one at 6,22, so a change to the shaft's ends must be made here, too.
 */
const heads = {
  [ArrowStyles.NONE]: '',
  [ArrowStyles.SINGLE]: 'M12 6H22V16',
  [ArrowStyles.DOUBLE]: 'M12 6H22V16M16 22H6V12',
};

export function ArrowSvg({ type, fill }: { type: ArrowStyles; fill: string }) {
  return (
    <Svg width={SIDE} height={SIDE} viewBox="0 0 28 28" pointerEvents="none">
      <Path
        d={`M6 22L22 6${heads[type]}`}
        stroke={fill}
        strokeWidth={1.9}
        strokeLinecap="round"
        strokeLinejoin="round"
        fill="none"
      />
    </Svg>
  );
}

/** A folded sheet, with a little shade below that lifts it off. */
export function PostitSvg({ fill }: { fill: string }) {
  const { themeColors } = useAppThemeDesign();
  // Asks for readability, where ShapeSvg asks for equality. A note that can be read against the
  // background has no stroke at all.
  const isLost = !isReadable(fill, themeColors.background_1);
  return (
    <Svg width={SIDE} height={SIDE} viewBox="0 0 28 28" pointerEvents="none">
      <Path d="M5 7H24V26H5Z" fill="#000000" opacity={0.1} />
      <Path
        d="M4 4H24V18L18 24H4Z"
        fill={fill}
        stroke={isLost ? themeColors.background_5 : 'none'}
      />
      <Path d="M24 18H18V24Z" fill="#000000" opacity={0.18} />
    </Svg>
  );
}

/** A pointer with its beam; the one that glows leaves no line. */
export function LaserSvg({ fill, isPoint }: { fill: string; isPoint?: boolean }) {
  // The glow is a circle of radius 6 around 20,8, the end of the beam. It comes first so that the
  // lines are painted over it.
  return (
    <Svg width={SIDE} height={SIDE} viewBox="0 0 28 28" pointerEvents="none">
      {isPoint && <Path d="M20 2A6 6 0 0 1 20 14A6 6 0 0 1 20 2Z" fill={fill} opacity={0.3} />}
      <Path
        d="M5 21L12.5 13.5L15 16L7.5 23.5C6.8 24.2 5.7 24.2 5 23.5C4.3 22.8 4.3 21.7 5 21Z"
        stroke={fill}
        strokeWidth={1.75}
        strokeLinejoin="round"
        fill="none"
      />
      <Path
        d="M16.5 11.5L20 8M19.5 3V4.5M25 8.5H23.5M23.5 4.5L22.5 5.5M14.5 5L15.5 6M22 13L23 14"
        stroke={fill}
        strokeWidth={1.75}
        strokeLinecap="round"
        fill="none"
      />
    </Svg>
  );
}
