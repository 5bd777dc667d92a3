import { useRef, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import {
  fixedColors,
  radius,
  ThemedText,
  Touchable,
  textStyles,
  useWindowSize,
  WHITE,
} from '../../kit';

export interface DebugFloatingButtonProps {
  title?: string;
  /** Whether a press closes what the button has opened. */
  isOpen?: boolean;
  onPress: () => void;
}

/** Can be dragged out of the way, and stays within reach when the window changes. */
export function DebugFloatingButton(props: DebugFloatingButtonProps) {
  const { windowWidth: width, windowHeight: height } = useWindowSize();
  return <FloatingButton key={`${width}x${height}`} {...props} window={{ width, height }} />;
}

const WIDTH = 80;
const HEIGHT = 30;
/** From the corner at the lower left. */
const START = { x: 20, y: 100 };
/** Fingers that rest still move a little. */
const STILL = 1.5;
const TO_THE_SIDE = 150;

function FloatingButton({
  title = 'debug',
  isOpen = false,
  onPress,
  window,
}: DebugFloatingButtonProps & { window: { width: number; height: number } }) {
  /** Distances from the right and the lower edge. */
  const place = useRef({ x: window.width - WIDTH - START.x, y: START.y });
  const [shown] = useState(() => new Animated.ValueXY(place.current));
  const isDragged = useRef(false);
  /** The point of the button that the finger keeps. */
  const grabbed = useRef({ x: 0, y: 0 });

  const goToTheSide = () => {
    const { x, y } = place.current;
    place.current = {
      x: x > window.width / 2 ? window.width - WIDTH : 0,
      y: Math.min(Math.max(y, HEIGHT), window.height - WIDTH),
    };
    const movement = { toValue: place.current, duration: TO_THE_SIDE, useNativeDriver: false };
    Animated.timing(shown, movement).start();
  };
  const drag = Gesture.Pan()
    .runOnJS(true)
    .maxPointers(1)
    .minDistance(STILL)
    .onBegin(({ x, y }) => {
      isDragged.current = false;
      grabbed.current = { x, y };
    })
    .onUpdate(({ absoluteX, absoluteY }) => {
      isDragged.current = true;
      place.current = {
        x: window.width - absoluteX - (WIDTH - grabbed.current.x),
        y: window.height - absoluteY - (HEIGHT - grabbed.current.y),
      };
      shown.setValue(place.current);
    })
    .onEnd(goToTheSide);
  return (
    <GestureDetector gesture={drag}>
      <Animated.View style={[styles.place, { right: shown.x, bottom: shown.y }]}>
        <Touchable
          key={String(isOpen)}
          feedback="shade"
          // A browser takes the end of a drag for a click.
          onPress={() => !isDragged.current && onPress()}
          style={styles.button}
        >
          <ThemedText value={title} ignoreDarkMode style={styles.title} />
        </Touchable>
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', zIndex: 20 },
  button: {
    width: WIDTH,
    height: HEIGHT,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: fixedColors.debugButton,
  },
  title: { ...textStyles.note, color: WHITE },
});
