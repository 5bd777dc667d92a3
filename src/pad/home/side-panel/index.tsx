/*
 * Draws the folder column of the home and slides it in and out. On a wide window the column takes
 * part in the layout; on a narrow one it floats over the boards with a mask behind it, and a press
 * on the mask or Escape puts it away. Whether it shows is a flag in the store, which two springs
 * follow, one for the position and one for the mask.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Animated, StyleSheet, useAnimatedValue } from 'react-native';
import { actions, useAppDispatch, useHomeFloatingSidePanelVisible, useIsHomeVisible } from '#core';
import {
  EscapeKey,
  fixedColors,
  ResponsiveTypes,
  springTo,
  Touchable,
  useAppThemeDesign,
  useResponsiveType,
} from '../../kit';
import { HomeFolders } from './home-folders';

const SPRING = { stiffness: 800 };

/** Made once, so that they aren't drawn anew with the panel around them. */
const folders = <HomeFolders />;

/** Beside the boards, or on a narrow window over them. */
export function HomeSidePanel() {
  const { themeStyles, themeColors } = useAppThemeDesign();
  const isNarrow = useResponsiveType() === ResponsiveTypes.Narrow;
  // Beside the boards it is always there, also before the state says so.
  const isVisible = useHomeFloatingSidePanelVisible() || !isNarrow;
  const dispatch = useAppDispatch();

  // Runs on mount and whenever the window crosses the narrow breakpoint, so a column that was open
  // on a narrow window starts closed after a detour through a wide one.
  useEffect(() => {
    dispatch(actions.ui.setHomeFloatingSidePanelVisible(!isNarrow));
  }, [dispatch, isNarrow]);

  const isFloating = isNarrow && isVisible;
  const isHomeVisible = useIsHomeVisible();
  const close = () => dispatch(actions.ui.setHomeFloatingSidePanelVisible(false));
  const [isOut, setIsOut] = useState(false);
  // 0 is fully in and 1 fully out: at 0.5 the panel is moved left by half its width. isOut turns
  // true only on arrival at 1, so that display none doesn't cut the slide short.
  const hiddenPart = useSpring(isVisible ? 0 : 1, (value) => setIsOut(value === 1));
  const maskOpacity = useSpring(isFloating ? 1 : 0);
  const translateX = hiddenPart.interpolate({
    inputRange: [0, 1],
    outputRange: [0, -__SIDE_WIDTH__],
  });
  return (
    <>
      {isFloating && isHomeVisible && <EscapeKey onPress={close} />}
      {isNarrow && (
        <Animated.View
          style={[
            styles.mask,
            { opacity: maskOpacity, pointerEvents: isFloating ? 'auto' : 'none' },
          ]}
        >
          <Touchable
            aria-hidden
            tabIndex={-1}
            feedback="none"
            onPress={close}
            style={StyleSheet.absoluteFill}
          />
        </Animated.View>
      )}
      <Animated.View
        role="navigation"
        style={[
          styles.panel,
          themeStyles.basic,
          {
            width: __SIDE_WIDTH__,
            borderRightColor: themeColors.border_3,
            transform: [{ translateX }],
          },
          isNarrow && styles.floating,
          // Out of reach for the keyboard, too.
          isNarrow && !isVisible && isOut && styles.gone,
        ]}
      >
        {folders}
      </Animated.View>
    </>
  );
}

/** Follows a value without running past it. */
function useSpring(value: number, onArrived?: (value: number) => void): Animated.Value {
  const animated = useAnimatedValue(value);
  // Reads the latest callback without being a dependency, so that a new function on each render
  // doesn't start the spring again.
  const arrive = useEffectEvent(() => onArrived?.(value));
  useEffect(() => springTo(animated, value, SPRING, arrive), [animated, value]);
  return animated;
}

const styles = StyleSheet.create({
  mask: { ...StyleSheet.absoluteFill, zIndex: 1, backgroundColor: fixedColors.pageShade },
  panel: { borderRightWidth: 1 },
  floating: { position: 'absolute', top: 0, bottom: 0, left: 0, zIndex: 2 },
  gone: { display: 'none' },
});
