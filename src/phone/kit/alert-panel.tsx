import { type ReactNode, useEffect } from 'react';
import {
  Animated,
  type StyleProp,
  StyleSheet,
  useAnimatedValue,
  type ViewStyle,
} from 'react-native';
import {
  ModalScope,
  noFocusRing,
  ownLayer,
  PressArea,
  springTo,
  useNativeDriver,
} from '#common/kit';
import { colors, radius } from './theme';

interface AlertPanelProps {
  children: ReactNode;
  /** What the panel is about, for readers of the screen. */
  label?: string;
  /** Laid over the backdrop. */
  style?: StyleProp<ViewStyle>;
  panelStyle?: StyleProp<ViewStyle>;
  /** Without it touches beside the panel do nothing. */
  onPressBeside?: () => void;
  /** For those who leave by a key. */
  onEscape?: () => void;
}

const FADE = 50;
const SPRING = { stiffness: 303, damping: 19 };

/** A white panel in the middle of the screen, over a backdrop that takes all other touches. */
export function AlertPanel(props: AlertPanelProps) {
  const { label, children, style, panelStyle, onPressBeside, onEscape = onPressBeside } = props;
  const opacity = useAnimatedValue(0);
  const scale = useAnimatedValue(0.85);
  useEffect(() => {
    Animated.timing(opacity, { toValue: 1, duration: FADE, useNativeDriver }).start();
    springTo(scale, 1, SPRING);
  }, [opacity, scale]);
  return (
    <ModalScope onEscape={onEscape}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.place, { opacity }]}>
        <PressArea
          aria-hidden
          tabIndex={-1}
          style={[StyleSheet.absoluteFill, styles.backdrop, style]}
          onPress={onPressBeside}
        />
        <Animated.View
          role="dialog"
          aria-modal
          aria-label={label}
          tabIndex={-1}
          style={[styles.panel, noFocusRing, ownLayer, panelStyle, { transform: [{ scale }] }]}
        >
          {children}
        </Animated.View>
      </Animated.View>
    </ModalScope>
  );
}

const styles = StyleSheet.create({
  place: { alignItems: 'center', justifyContent: 'center' },
  backdrop: { backgroundColor: colors.backdrop },
  panel: {
    width: '80%',
    maxWidth: 400,
    borderRadius: radius.m,
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
});
