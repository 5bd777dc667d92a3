/*
 * Draws a button with a line of text on a coloured ground and leaves presses to Touchable. The
 * kind picks the ground and the text colour, and also how a disabled button looks.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { ThemedText } from '../text/themed-text';
import { fixedColors, radius, textStyles, useAppThemeDesign, WHITE } from '../theme';
import { Touchable, type TouchableProps } from './touchable';

export interface ButtonProps extends Omit<TouchableProps, 'children' | 'feedback' | 'style'> {
  text: string;
  /** A view has one main button; the quiet ones stand beside it. */
  kind?: 'main' | 'quiet' | 'destructive';
  style?: StyleProp<ViewStyle>;
}

export function Button({ text, kind = 'main', style, disabled, ...rest }: ButtonProps) {
  const { themeColors } = useAppThemeDesign();
  // Looked up at each render, because the main and quiet colours follow the theme.
  const { ground, color } = {
    main: { ground: themeColors.background_12, color: WHITE },
    quiet: { ground: themeColors.background_11, color: themeColors.fill_13 },
    destructive: { ground: fixedColors.destructive, color: WHITE },
  }[kind];
  // The caller's style comes last and so wins over the button's own. When disabled, main and quiet
  // fade as a whole to 0.2, while a destructive button keeps its full ground and only its text
  // fades to 0.4.
  return (
    <Touchable
      {...rest}
      feedback="shade"
      disabled={disabled}
      style={[
        styles.button,
        { backgroundColor: ground },
        disabled && kind !== 'destructive' && styles.disabled,
        style,
      ]}
    >
      <ThemedText
        value={text}
        numberOfLines={1}
        style={[
          styles.text,
          kind !== 'quiet' && styles.strong,
          disabled && kind === 'destructive' && styles.disabledText,
          { color },
        ]}
      />
    </Touchable>
  );
}

/**
 * Room on each side of the text, so the button grows with its words unless the caller sets a
 * width.
 */
const SIDES = 20;

const styles = StyleSheet.create({
  button: {
    height: 40,
    paddingHorizontal: SIDES,
    borderRadius: radius.s,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disabled: { opacity: 0.2 },
  /** What destroys something stays red, and is still seen to rest. */
  disabledText: { opacity: 0.4 },
  text: textStyles.label,
  strong: { fontWeight: '500' },
});
