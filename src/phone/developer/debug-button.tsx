/*
 * Draws a one-line button for the developer pages, whose colours follow its state. The box and its
 * title are styled apart, each by a list in which a later entry overrides an earlier one.
 */
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { colors, PhoneText, PressArea, radius, space, textStyles } from '../kit';

interface DebugButtonProps {
  title?: string;
  click?: () => void;
  disabled?: boolean;
  highlightBgColor?: string;
  highlightTitleColor?: string;
  disabledBgColor?: string;
  disabledTitleColor?: string;
  textStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

/**
 * The order in both lists is the rule: the caller's style beats the base, pressed beats the
 * caller, and disabled beats pressed. A caller's own background therefore gives way while a finger
 * is down, unless `highlightBgColor` is passed as well.
 */
export const DebugButton = ({
  title = 'This is Title~',
  click,
  disabled = false,
  highlightBgColor = colors.debugPressed,
  highlightTitleColor = colors.debugFaint,
  disabledBgColor = colors.debugPressed,
  disabledTitleColor = colors.debugFaint,
  textStyle,
  style,
}: DebugButtonProps) => (
  <PressArea
    role="button"
    disabled={disabled}
    onPress={click}
    style={({ pressed }) => [
      styles.button,
      style,
      pressed && { backgroundColor: highlightBgColor },
      disabled && { backgroundColor: disabledBgColor },
    ]}
  >
    {({ pressed }) => (
      <PhoneText
        numberOfLines={1}
        style={[
          styles.title,
          textStyle,
          pressed && { color: highlightTitleColor },
          disabled && { color: disabledTitleColor },
        ]}
      >
        {title}
      </PhoneText>
    )}
  </PressArea>
);

const styles = StyleSheet.create({
  button: {
    height: 50,
    paddingHorizontal: space.s,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.debug,
  },
  title: { ...textStyles.label, color: colors.dark },
});
