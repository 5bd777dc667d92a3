/*
 * Draws small upright pens for the toolbar, with a bar beside them whose height tells the
 * thickness. The pen and the marker share MiniPen and differ only in their outlines, while the
 * eraser takes no properties and follows neither theme nor size. Colours of the ground come from
 * the theme, those of the body from penParts.
 */
import Svg, { G, Path, Rect } from 'react-native-svg';
import { ToolbarPensStyles } from '#core';
import { isReadable, useAppThemeDesign } from '../theme';
import { bandSize, type PenDrawingProps, penParts } from './measures';

/** The outlines of a pen that stands on its end, on a ground of 40 × 40. */
interface PenShape {
  readonly ink: string;
  readonly shade: string;
  readonly base: string;
}

/**
 * The ink reaches down to 24, where the base begins, and the shade darkens its last 4 units.
 */
const pen: PenShape = {
  ink: 'M14.5 3.6C14.9 2.4 17.1 2.4 17.5 3.6L24 20V24H8V20Z',
  shade: 'M8 20H24V24H8Z',
  base: 'M8 24H24V38C24 39 23.3 40 22 40H10C8.7 40 8 39 8 38Z',
};

const marker: PenShape = {
  ink: 'M11 9L19 4.4C20 3.9 21 4.4 21 5.5V13L24 16V21H8V16L11 13Z',
  shade: 'M11 9L19 4.4C20 3.9 21 4.4 21 5.5V13H11Z',
  base: 'M8 21H24V38C24 39 23.3 40 22 40H10C8.7 40 8 39 8 38Z',
};

function MiniPen({ size, color, shape }: PenDrawingProps & { shape: PenShape }) {
  const { themeColors } = useAppThemeDesign();
  const { background_1, background_5 } = themeColors;
  // A pen without a colour, or with one that isReadable turns down against the ground, gets an
  // edge in background_5.
  const edge = color && isReadable(color, background_1, background_5) ? 'none' : background_5;
  // Size S gives a bar 2 high with corners of 1, so that they fit; an unknown size falls back to
  // L, which is 6.
  const bar = bandSize(ToolbarPensStyles.MINIMALIST, size);
  return (
    <Svg width={32} height={32} viewBox="0 0 40 40" pointerEvents="none">
      <Path d={shape.ink} fill={color} stroke={edge} strokeWidth={1.5} />
      <Path d={shape.shade} fill={penParts.shade} opacity={0.12} />
      <Path d={shape.base} fill={penParts.body} />
      <Rect
        x={28}
        y={7}
        width={8}
        height={bar}
        rx={bar >= 4 ? 2 : 1}
        fill={color}
        stroke={edge}
        strokeWidth={edge === 'none' ? 0 : 2}
      />
    </Svg>
  );
}

export const MiniPenSvg = (props: PenDrawingProps) => <MiniPen {...props} shape={pen} />;
export const MiniMarkerSvg = (props: PenDrawingProps) => <MiniPen {...props} shape={marker} />;

export const MiniEraserSvg = () => (
  <Svg width={32} height={32} viewBox="0 0 40 40" pointerEvents="none">
    <Path
      d="M9 8C9 5.2 11.2 3 14 3H26C28.8 3 31 5.2 31 8V17H9Z"
      fill={penParts.rubber}
      stroke={penParts.body}
      strokeOpacity={0.35}
    />
    <G fill={penParts.body}>
      <Path d="M9 17H31V38C31 39 30.3 40 29 40H11C9.7 40 9 39 9 38Z" />
    </G>
  </Svg>
);
