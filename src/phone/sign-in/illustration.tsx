/*
 * Draws a fixed scene in a space of 440 by 320 units, scaled to fit whole and centred in whatever
 * room the caller's style gives. Elements paint in the order they are written. The sun and the
 * near sea are clipped to the rounded screen, while the lighthouse, the boat and the waves lie
 * outside that clip and may cross its edge. The frame's outline comes after them, so its stroke
 * stays visible where they overlap. Screen readers skip the whole picture.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Circle, ClipPath, Defs, G, Path, Rect } from 'react-native-svg';
import { Boat, Lighthouse, Line, palettes } from '#common/drawings';

const { day } = palettes;

/** A board in a hand: the drawing goes on beyond the edge of the phone. */
export const Illustration = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <View aria-hidden style={[styles.frame, style]}>
    <Svg width="100%" height="100%" viewBox="0 0 440 320" preserveAspectRatio="xMidYMid meet">
      <Defs>
        <ClipPath id="screen">
          <Rect x={130} y={14} width={180} height={292} rx={22} />
        </ClipPath>
      </Defs>
      <Path
        d="M28 214C8 150 62 92 128 98C180 44 292 34 332 92C402 92 436 160 404 214C420 262 360 300 300 288C230 312 150 308 112 284C64 288 24 262 28 214Z"
        fill={day.sea}
        opacity={0.45}
      />
      <Rect x={130} y={14} width={180} height={292} rx={22} fill={day.paper} />
      <G clipPath="url(#screen)">
        <Circle cx={262} cy={76} r={20} fill={day.light} />
        <Path
          d="M130 232C170 224 210 238 250 230C280 224 300 228 310 232V306H130Z"
          fill={day.sea}
        />
      </G>
      <G transform="translate(86 -316) scale(0.62)">
        <Lighthouse colors={day} />
      </G>
      <G transform="translate(108 -296) scale(0.62)">
        <Boat colors={day} />
      </G>
      <Line
        d="M146 262q8-8 16 0t16 0t16 0t16 0t16 0t16 0t16 0t16 0t16 0"
        color={day.wave}
        width={3}
      />
      <Line d="M188 282q8-8 16 0t16 0t16 0t16 0t16 0t16 0" color={day.wave} width={3} />
      <Rect
        x={130}
        y={14}
        width={180}
        height={292}
        rx={22}
        fill="none"
        stroke={day.line}
        strokeWidth={4}
      />
      <Line d="M204 30H236" color={day.line} width={4} />
      <Line d="M346 122C358 110 352 90 336 94C332 74 302 74 296 92" color={day.line} width={3} />
      <Line d="M66 150q10-12 20 0q10-11 20 1M96 118q7-9 14 0q7-8 14 1" color={day.line} width={3} />
    </Svg>
  </View>
);

/**
 * Sets no size: the drawing fills its parent by percentages, so the style passed in has to bring
 * the height.
 */
const styles = StyleSheet.create({ frame: { alignItems: 'center', justifyContent: 'center' } });
