/*
 * Draws pens that lie on their side, either in their colours or, when no colour is given, in
 * outline. RealPen does this for the pen and the marker from a set of paths, and a band on the
 * body tells the thickness. In colour the parts are painted from the tip back to the body, then
 * the band, and Roundness last, so that light and shade fall on the band too.
 */
import Svg, { G, Path, Rect } from 'react-native-svg';
import { ToolbarPensStyles } from '#core';
import { isReadable, useAppThemeDesign } from '../theme';
import { bandSize, type PenDrawingProps, penParts } from './measures';

interface RealPenProps extends PenDrawingProps {
  /** Larger, and with an edge where the tip would be lost on the ground. */
  editorMode?: boolean;
}

/** The outlines of a pen that lies with its tip to the right, on a ground of 168 × 39. */
interface PenShape {
  readonly body: string;
  readonly collar: string;
  readonly tip: string;
  /** The part of the collar through which the ink is seen. */
  readonly window?: string;
}

const pen: PenShape = {
  body: 'M0 3H125C126.5 3 127.5 4 127.5 5.5V33.5C127.5 35 126.5 36 125 36H0Z',
  collar: 'M127.5 4.5L142 11V28L127.5 34.5Z',
  tip: 'M142 11L166.5 18.3C168.3 18.9 168.3 20.1 166.5 20.7L142 28Z',
};

/**
 * The window spans the whole length of the collar, from 125.5 to 146, but only its middle height.
 * It is painted over the collar in the ink's colour at 0.6, and left out of the outline drawing.
 */
const marker: PenShape = {
  body: 'M0 3H122C124 3 125.5 4.5 125.5 6.5V32.5C125.5 34.5 124 36 122 36H0Z',
  collar: 'M125.5 7H143C145 7 146 8.5 146 10V29C146 30.5 145 32 143 32H125.5Z',
  tip: 'M146 11H156L167 15.5C167.7 15.8 168 16.3 168 17V25.5C168 27 167.2 28 165.5 28H146Z',
  window: 'M125.5 11H146V28H125.5Z',
};

/**
 * The band grows to the left from here: XXL is 12 wide and covers 100 to 112. Both bodies reach
 * beyond 125, so it stays on them.
 */
const BAND_END = 112;

/** Light from above, and shade below, over the whole length of a pen. */
const Roundness = () => (
  <G>
    <Rect x={0} y={6} width={125} height={5} fill={penParts.light} opacity={0.16} />
    <Rect x={0} y={26} width={125.5} height={9.5} fill={penParts.shade} opacity={0.16} />
  </G>
);

function RealPen({ size, color, editorMode, shape }: RealPenProps & { shape: PenShape }) {
  const { themeColors, isDark } = useAppThemeDesign();
  const { background_1, background_4, background_5, fill_2, fill_6 } = themeColors;
  // In outline only the two borders of the band are drawn, half a unit inwards so that their
  // strokes stay within it: M is 3 wide, which puts them at 109.5 and 111.5.
  const band = bandSize(ToolbarPensStyles.REALISTIC, size);
  // The small size is two thirds of the drawing in both directions, so nothing is distorted.
  const [width, height] = editorMode ? [168, 39] : [112, 26];
  // Without a colour the outline is drawn, which doesn't read this.
  const hasEdge = editorMode && isDark && !isReadable(color ?? '', background_1, background_5);
  return (
    <Svg width={width} height={height} viewBox="0 0 168 39" pointerEvents="none">
      {color === undefined ? (
        <G stroke={fill_2} strokeWidth={1} fill={fill_6}>
          {[shape.body, shape.collar, shape.tip].map((outline) => (
            <Path key={outline} d={outline} />
          ))}
          <Rect
            x={0}
            y={26}
            width={125}
            height={9}
            fill={background_4}
            opacity={0.06}
            stroke="none"
          />
          <Path d={`M${BAND_END - band + 0.5} 3V36M${BAND_END - 0.5} 3V36`} />
        </G>
      ) : (
        <G>
          <Path d={shape.tip} fill={color} stroke={hasEdge ? background_5 : 'none'} />
          <Path d={shape.tip} fill={penParts.shade} opacity={0.08} />
          <Path d={shape.collar} fill={penParts.collar} />
          {shape.window && <Path d={shape.window} fill={color} opacity={0.6} />}
          <Path d={shape.body} fill={penParts.body} />
          <Rect x={BAND_END - band} y={3} width={band} height={33} fill={color} />
          <Roundness />
        </G>
      )}
    </Svg>
  );
}

export const RealPenSvg = (props: RealPenProps) => <RealPen {...props} shape={pen} />;
export const RealMarkerSvg = (props: RealPenProps) => <RealPen {...props} shape={marker} />;

/**
 * Has the same scale of two thirds as the small pens. The body is painted after the rubber and
 * covers its first 5 units, from 140 to 145, which hides the seam.
 */
export const RealEraserSvg = () => (
  <Svg width={112} height={32} viewBox="0 0 168 48" pointerEvents="none">
    <Path d="M140 4H159C164 4 168 8 168 13V35C168 40 164 44 159 44H140Z" fill={penParts.rubber} />
    <Path d="M140 33H168V35C168 40 164 44 159 44H140Z" fill={penParts.shade} opacity={0.08} />
    <Path d="M0 2H142C143.7 2 145 3.3 145 5V43C145 44.7 143.7 46 142 46H0Z" fill={penParts.body} />
    <Rect x={0} y={6} width={145} height={6} fill={penParts.light} opacity={0.16} />
    <Rect x={0} y={33} width={145} height={12} fill={penParts.shade} opacity={0.16} />
  </Svg>
);
