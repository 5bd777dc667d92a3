import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { PlainTouchable, pressedByKey, type TouchableProps, useTap } from '#common/kit';
import type { IconView } from './icons';
import { PhoneText } from './phone-text';
import { colors, radius, space, textStyles } from './theme';

/**
 * Everything that can be pressed is made of this. Where its content has no text that names it, it
 * needs an `aria-label`.
 */
export const Touchable = (props: TouchableProps) => (
  <PlainTouchable {...props} focusColor={colors.blue} />
);

interface ButtonProps extends Omit<TouchableProps, 'children' | 'feedback'> {
  text: string;
  textStyle?: StyleProp<TextStyle>;
}

/** The button that a page is there for. */
export const Button = ({ text, textStyle, style, disabled, ...rest }: ButtonProps) => (
  <Touchable
    {...rest}
    feedback="shade"
    disabled={disabled}
    style={[styles.button, disabled && styles.disabled, style]}
  >
    <PhoneText style={[styles.label, textStyle]}>{text}</PhoneText>
  </Touchable>
);

interface IconButtonProps extends Omit<TouchableProps, 'children' | 'aria-label' | 'style'> {
  Icon: IconView;
  /** Names the button for those who can't see its icon. */
  label: string;
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** An icon of 24 points with room to hit around it, which takes none in the layout. */
export const IconButton = ({ Icon, label, color, style, ...rest }: IconButtonProps) => (
  <Touchable {...rest} aria-label={label} style={[styles.icon, style]}>
    <Icon color={color} />
  </Touchable>
);

interface TextLinkProps {
  text: string;
  style?: StyleProp<TextStyle>;
  onPress: () => void;
}

/** A text that can be pressed, also in the middle of a paragraph. */
export const TextLink = ({ text, style, onPress }: TextLinkProps) => (
  <PhoneText
    role="link"
    {...pressedByKey(onPress)}
    onPress={useTap(onPress)}
    style={[styles.link, style]}
  >
    {text}
  </PhoneText>
);

const styles = StyleSheet.create({
  button: {
    minHeight: 48,
    paddingVertical: space.xxs,
    paddingHorizontal: space.l,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.blue,
  },
  disabled: { backgroundColor: colors.faint },
  label: { ...textStyles.label, fontWeight: '500', textAlign: 'center', color: colors.white },
  icon: { padding: space.s, margin: -space.s },
  link: { color: colors.blue, textDecorationLine: 'underline' },
});
