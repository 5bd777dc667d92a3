import { Animated, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { PressArea } from '#common/kit';
import { fixedColors } from '../theme';

export interface BackdropProps {
  opacity: Animated.Value | number;
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
}

/** Dims what lies below. It has no name for assistive technology, which closes modals by other ways. */
export function Backdrop({ opacity, style, onPress }: BackdropProps) {
  return (
    <Animated.View style={[StyleSheet.absoluteFill, { opacity }]}>
      <PressArea
        aria-hidden
        tabIndex={-1}
        onPress={onPress}
        style={[StyleSheet.absoluteFill, styles.backdrop, style]}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  backdrop: { backgroundColor: fixedColors.backdrop },
});
