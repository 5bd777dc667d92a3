/*
 * Draws one short notice near the top of the screen and takes it away again after three seconds.
 * Each request replaces the text, springs `progress` to 1 and starts the timer anew; `leave`
 * springs it back to 0 and only then empties the text, which unmounts the pill. So the text
 * decides whether there is a pill, and `progress` how much of it shows.
 */
import { useEffect, useRef, useState } from 'react';
import { AccessibilityInfo, Animated, StyleSheet, useAnimatedValue, View } from 'react-native';
import { springTo, useToasts } from '#common/kit';
import { PhoneText } from '../phone-text';
import { colors, radius, STATUS_BAR, space } from '../theme';

const SHOWN = 3000;
const TEXT_SIZE = 15;
const spring = { stiffness: 800 };

/** Shows the short notices that "ui:show_toast" asks for, the latest one only. */
export function PhoneToastLayer() {
  const [text, setText] = useState('');
  const progress = useAnimatedValue(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Stops a timer that would otherwise call `leave` after the layer is unmounted.
  useEffect(() => () => clearTimeout(timer.current), []);

  const leave = () => {
    clearTimeout(timer.current);
    // A toast that comes while this one fades takes the movement over, and keeps its text.
    springTo(progress, 0, spring, () => setText(''));
  };
  useToasts((options) => {
    // A request without a text changes nothing: what is showing stays, and so does its timer.
    if (typeof options !== 'object' || !options?.text) return;
    setText(options.text);
    AccessibilityInfo.announceForAccessibility(options.text);
    springTo(progress, 1, spring);
    // The timer of the toast before would otherwise cut this one short.
    clearTimeout(timer.current);
    timer.current = setTimeout(leave, SHOWN);
  }, leave);

  // Halfway, at 0.5, the pill has half its opacity and 0.75 of its size.
  const scale = progress.interpolate({ inputRange: [0, 1], outputRange: [0.5, 1] });
  return (
    <View role="status" aria-live="polite" style={[StyleSheet.absoluteFill, styles.layer]}>
      {text !== '' && (
        <Animated.View style={[styles.pill, { opacity: progress, transform: [{ scale }] }]}>
          <PhoneText numberOfLines={1} style={styles.text}>
            {text}
          </PhoneText>
        </Animated.View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { paddingTop: STATUS_BAR + space.m, alignItems: 'center', pointerEvents: 'none' },
  pill: {
    height: 40,
    maxWidth: '80%',
    paddingHorizontal: space.m,
    borderRadius: radius.round,
    justifyContent: 'center',
    backgroundColor: colors.toast,
    overflow: 'hidden',
  },
  text: { fontSize: TEXT_SIZE, lineHeight: 20, color: colors.white },
});
