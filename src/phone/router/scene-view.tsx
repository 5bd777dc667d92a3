import {
  type ComponentType,
  useCallback,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Animated, PanResponder, StyleSheet, useAnimatedValue, type View } from 'react-native';
import { ArrivalGuard, BackKey, isMotionReduced, setInert, useNativeDriver } from '#common/kit';
import { listenToBack, swipeBack } from './current-scene';
import { type OpenScene, router } from './scene-history';

/** From where a finger can draw a page away, and how far it must get. */
const EDGE = 24;
const SLOP = 8;
const FAR_ENOUGH = 0.35;
/** Milliseconds for which it goes on as fast as it was let go. */
const GLIDE = 100;

const ENTRY = 240;
const EXIT = 140;
const RISE = 64;

interface SceneViewProps {
  open: OpenScene;
  isFirst: boolean;
  /** Others lie above it that take all touches. */
  isCovered: boolean;
  /** For a page that was closed: called when it is out of sight. */
  onLeft: (() => void) | undefined;
}

/** One open page. It fades in from the bottom, as it goes, and stays mounted beneath others. */
export function SceneView({ open, isFirst, isCovered, onLeft }: SceneViewProps) {
  const { id, scene, props, isOverlay } = open;
  const view = useRef<View>(null);
  const isLeaving = onLeft !== undefined;
  const isOutOfReach = isCovered || isLeaving;
  // Before the focus returns to it.
  useLayoutEffect(() => setInert(view.current, isOutOfReach), [isOutOfReach]);

  const listen = useCallback((handle: () => boolean) => listenToBack(id, handle), [id]);

  const isStill = isFirst || isOverlay;
  const progress = useAnimatedValue(isStill ? 1 : 0);
  const leave = useEffectEvent(() => onLeft?.());
  useEffect(() => {
    const way = isLeaving ? { toValue: 0, duration: EXIT } : { toValue: 1, duration: ENTRY };
    Animated.timing(progress, { ...way, useNativeDriver }).start(
      isLeaving ? () => leave() : undefined,
    );
  }, [progress, isLeaving]);
  const translateY = progress.interpolate({
    inputRange: [0, 1],
    outputRange: [isMotionReduced() ? 0 : RISE, 0],
  });

  const translateX = useAnimatedValue(0);
  const canSwipe = PHONE__IOS__ && scene.gestureEnabled && !isFirst && !isOverlay;
  const [swipe] = useState(() => edgeSwipe(id, translateX));

  // Every page gets what its key asks for; the history sees to that.
  const Page = scene.component as ComponentType<object>;
  return (
    <Animated.View
      ref={view}
      aria-hidden={isOutOfReach}
      style={[
        StyleSheet.absoluteFill,
        isOverlay ? styles.overlay : styles.page,
        isLeaving && styles.leaving,
        { opacity: progress, transform: [{ translateY }, { translateX }] },
      ]}
      {...(canSwipe ? swipe.panHandlers : undefined)}
    >
      <BackKey value={listen}>
        <Page {...props} />
      </BackKey>
      {!isStill && <ArrivalGuard progress={progress} />}
    </Animated.View>
  );
}

function edgeSwipe(id: number, translateX: Animated.Value) {
  const settle = () => Animated.spring(translateX, { toValue: 0, useNativeDriver }).start();
  return PanResponder.create({
    // Where it began isn't told before it is taken up here, but follows from how far it has come.
    onMoveShouldSetPanResponderCapture: (_, { moveX, dx, dy }) =>
      moveX - dx < EDGE && dx > SLOP && dx > Math.abs(dy),
    onPanResponderMove: (_, { dx }) => translateX.setValue(Math.max(0, dx)),
    onPanResponderRelease(_, { dx, vx }) {
      if (dx + GLIDE * vx < FAR_ENOUGH * PHONE__WIDTH__) {
        settle();
        return;
      }
      const out = { toValue: PHONE__WIDTH__, duration: EXIT, useNativeDriver };
      Animated.timing(translateX, out).start(() => {
        swipeBack();
        // The page may have had something else to close.
        if (router.getState().open.some((entry) => entry.id === id)) settle();
      });
    },
    onPanResponderTerminate: settle,
  });
}

const styles = StyleSheet.create({
  page: { backgroundColor: PHONE__APP_BACKGROUND_COLOR__ },
  overlay: { pointerEvents: 'box-none' },
  leaving: { pointerEvents: 'none' },
});
