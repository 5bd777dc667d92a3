/*
 * Draws a small canvas that follows the settings for toolbar, page bar and pen style. Both bars
 * are drawn at the left, and a transform mirrors a group that belongs on the right. The hooks read
 * the current values, so the picture changes with the choices.
 */
import Svg, { G, Path, Rect } from 'react-native-svg';
import {
  paginationPositions,
  ToolbarPensStyles,
  ToolbarPositions,
  usePaginationPosition,
  useToolbarPensStyle,
  useToolbarPosition,
} from '#core';
import { fixedColors, uiColors, useAppThemeDesign } from '../../kit';

/**
 * The mirroring turns x into 300 - x: the toolbar, from 12 to 40, then lies from 260 to 288.
 */
const WIDTH = 300;
/**
 * Also the keys of the pens, so no colour may occur twice.
 */
const INKS = [fixedColors.application, uiColors.red, fixedColors.star];

/** Everything is drawn for the left edge, and turned over for the right one. */
const sideOf = (isLeft: boolean) => (isLeft ? undefined : `translate(${WIDTH} 0) scale(-1 1)`);

/** The canvas in small, with its bars where they are now. */
export function LayoutPreview() {
  const { themeColors } = useAppThemeDesign();
  // Anything but right counts as left here, whereas the page bar is drawn at the left only for the
  // bottom left.
  const isToolbarLeft = useToolbarPosition() !== ToolbarPositions.RIGHT;
  const isPaginationLeft = usePaginationPosition() === paginationPositions.BOTTOM_LEFT;
  // Long pens are drawn before the toolbar, which covers their first 4 units, from 36 to 40; short
  // pens are drawn after it, or the panel would hide them.
  const isReal = useToolbarPensStyle() === ToolbarPensStyles.REALISTIC;
  const panel = { fill: themeColors.background_1, stroke: themeColors.border_3 };
  return (
    <Svg width="100%" height={200} viewBox={`0 0 ${WIDTH} 200`}>
      <Rect
        x={1}
        y={1}
        width={298}
        height={198}
        rx={8}
        {...panel}
        fill={themeColors.background_2}
      />
      <Path
        d="M96 116C116 70 134 70 142 96S166 132 178 96 202 76 212 92"
        fill="none"
        stroke={themeColors.fill_3}
        strokeWidth={4}
        strokeLinecap="round"
      />
      <G transform={sideOf(isToolbarLeft)}>
        {isReal && INKS.map((ink, place) => <LongPen key={ink} ink={ink} y={62 + 28 * place} />)}
        <Rect x={12} y={44} width={28} height={100} rx={5} {...panel} />
        {!isReal && INKS.map((ink, place) => <ShortPen key={ink} ink={ink} y={54 + 28 * place} />)}
      </G>
      <G transform={sideOf(isPaginationLeft)}>
        <Rect x={12} y={168} width={64} height={20} rx={4} {...panel} />
        {[22, 40, 58].map((x) => (
          <Rect key={x} x={x} y={176} width={8} height={4} rx={2} fill={themeColors.fill_4} />
        ))}
      </G>
    </Svg>
  );
}

interface PenProps {
  ink: string;
  y: number;
}

/** Lies under the toolbar and looks out of it. */
const LongPen = ({ ink, y }: PenProps) => (
  <G transform={`translate(36 ${y})`}>
    <Path d="M0 0H24V12H0Z" fill={uiColors.gray6} />
    <Path d="M18 0H22V12H18Z" fill={ink} />
    <Path d="M24 1L38 5C39 5.5 39 6.5 38 7L24 11Z" fill={ink} />
  </G>
);

/**
 * Starts at x 20 and is 12 wide, so it stands in the middle of the toolbar's 12 to 40.
 */
const ShortPen = ({ ink, y }: PenProps) => (
  <G transform={`translate(20 ${y})`}>
    <Path d="M5 1C5.5 0 6.5 0 7 1L12 10H0Z" fill={ink} />
    <Path d="M0 12H12V22H0Z" fill={uiColors.gray6} />
  </G>
);
