/*
 * Lets a colour be picked by touch, from a square of saturation and value and from a bar of hues.
 * Both are the same touch field with a different way of turning a position into a colour. Each
 * move is reported while the finger is down, and the last colour once more when the gesture ends.
 * The picker keeps no colour itself: the markers stand where the owner's hsv puts them.
 */
import { type ReactNode, useEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { T } from '../../../i18n';
import { radius } from '../../../kit';
import { fromHsv, type Hsv, type PickedColor } from './hsv';

/**
 * Both sides of the square and also the height of the bar, so one vertical limit serves both
 * fields.
 */
const SIDE = 218;
const BAR = 24;
/**
 * The marker is drawn 2 wider than this, so 10 in all, and Marker shifts it by 5 to centre it.
 * Change these together.
 */
const MARKER = 8;

interface HsvPickerProps {
  hsv: Hsv;
  /** While a finger is on it. */
  onPicking: (color: PickedColor) => void;
  /** When the finger has left. */
  onPicked: (color: PickedColor) => void;
}

/** A square with all shades of a hue, and a bar with the hues. */
export function HsvPicker({ hsv, onPicking, onPicked }: HsvPickerProps) {
  // Touch and marker use the same sums in opposite directions. A touch at x 109, y 54.5 gives s
  // 0.5 and v 0.75, and these put the marker back at 218 * 0.5 = 109 and 218 * 0.25 = 54.5.
  const { h, s, v } = hsv;
  const { hex } = fromHsv(hsv);
  // With s and v at their fullest, the square and the bar's marker still show the hue when the
  // colour itself is black or grey.
  const pureHue = fromHsv({ h, s: 1, v: 1 }).hex;
  return (
    <View style={styles.picker}>
      <TouchField
        label={T('toolbar-color-action', { id: 'shade' })}
        width={SIDE}
        colorAt={(x, y) => fromHsv({ h, s: x / SIDE, v: 1 - y / SIDE })}
        onPicking={onPicking}
        onPicked={onPicked}
      >
        <Shades hue={pureHue} />
        <Marker x={SIDE * s} y={SIDE * (1 - v)} color={hex} />
      </TouchField>
      <TouchField
        label={T('toolbar-color-action', { id: 'hue' })}
        width={BAR}
        colorAt={(_, y) => fromHsv({ h: (360 * y) / SIDE, s, v })}
        onPicking={onPicking}
        onPicked={onPicked}
      >
        <Hues />
        <Marker x={BAR / 2} y={(SIDE * h) / 360} color={pureHue} />
      </TouchField>
    </View>
  );
}

interface TouchFieldProps extends Pick<HsvPickerProps, 'onPicking' | 'onPicked'> {
  label: string;
  width: number;
  /**
   * Gets positions already held within the field, so shares such as x / SIDE stay between 0 and 1.
   */
  colorAt: (x: number, y: number) => PickedColor;
  children: ReactNode;
}

/**
 * With a most of 218, a finger at -12 counts as 0 and one at 230 as 218.
 */
const within = (value: number, most: number) => Math.min(Math.max(value, 0), most);

/** Fingers that slide off go on along its edge. */
function TouchField({ label, width, colorAt, onPicking, onPicked, children }: TouchFieldProps) {
  // The callbacks are new with each render, and a drag causes many. The gesture reads them here
  // and so need not be rebuilt under the finger.
  const latest = useRef({ colorAt, onPicking, onPicked });
  useEffect(() => {
    latest.current = { colorAt, onPicking, onPicked };
  });
  const gesture = useMemo(() => {
    // Remembers the last colour between the handlers, since onFinalize is not given one.
    let picked: PickedColor | undefined;
    // Serves the first touch as well as each move, so a tap without any movement picks a colour
    // too.
    const follow = ({ x, y }: { x: number; y: number }) => {
      picked = latest.current.colorAt(within(x, width), within(y, SIDE));
      latest.current.onPicking(picked);
    };
    return Gesture.Pan()
      .runOnJS(true)
      .minDistance(0)
      .onBegin(follow)
      .onUpdate(follow)
      .onFinalize(() => {
        // Without a touch there is nothing to report. Clearing it afterwards keeps an old colour
        // from being submitted again by a later gesture.
        if (picked) latest.current.onPicked(picked);
        picked = undefined;
      });
  }, [width]);
  return (
    <GestureDetector gesture={gesture} touchAction="none">
      <View role="img" aria-label={label} collapsable={false} style={{ width, height: SIDE }}>
        {children}
      </View>
    </GestureDetector>
  );
}

/** The hue, paler to the left and darker to the bottom. */
const Shades = ({ hue }: { hue: string }) => (
  <Svg width={SIDE} height={SIDE} pointerEvents="none">
    <Defs>
      <LinearGradient id="pale" x1="0" y1="0" x2="1" y2="0">
        <Stop offset="0" stopColor="#FFF" stopOpacity={1} />
        <Stop offset="1" stopColor="#FFF" stopOpacity={0} />
      </LinearGradient>
      <LinearGradient id="dark" x1="0" y1="0" x2="0" y2="1">
        <Stop offset="0" stopColor="#000" stopOpacity={0} />
        <Stop offset="1" stopColor="#000" stopOpacity={1} />
      </LinearGradient>
    </Defs>
    {[hue, 'url(#pale)', 'url(#dark)'].map((fill) => (
      <Rect key={fill} width={SIDE} height={SIDE} fill={fill} />
    ))}
  </Svg>
);

/**
 * Seven stops lie 60 degrees apart, with red at both ends because 0 and 360 are the same hue.
 * Green, at index 2, sits at 2 / 6 of the height, where the touch sum also gives 120. Stops left
 * out or unevenly spaced would part the picture from the picked hue.
 */
const hues = ['#F00', '#FF0', '#0F0', '#0FF', '#00F', '#F0F', '#F00'];

const Hues = () => (
  <Svg width={BAR} height={SIDE} pointerEvents="none">
    <Defs>
      <LinearGradient id="hues" x1="0" y1="0" x2="0" y2="1">
        {hues.map((hue, index) => (
          <Stop
            // biome-ignore lint/suspicious/noArrayIndexKey: red comes twice, and nothing moves.
            key={index}
            offset={index / (hues.length - 1)}
            stopColor={hue}
          />
        ))}
      </LinearGradient>
    </Defs>
    <Rect width={BAR} height={SIDE} fill="url(#hues)" />
  </Svg>
);

/**
 * Takes the centre, while the view is placed by its top left corner.
 */
const Marker = ({ x, y, color }: { x: number; y: number; color: string }) => (
  <View
    style={[
      styles.marker,
      { backgroundColor: color, transform: [{ translateX: x - 5 }, { translateY: y - 5 }] },
    ]}
  />
);

const styles = StyleSheet.create({
  picker: { flexDirection: 'row' },
  marker: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: MARKER + 2,
    height: MARKER + 2,
    borderRadius: radius.round,
    pointerEvents: 'none',
    boxShadow: 'inset 0 0 0 1px #FFF, 0 0 0 1px rgba(0, 0, 0, 0.3)',
  },
});
