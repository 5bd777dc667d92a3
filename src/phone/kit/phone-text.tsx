/*
 * Gives texts the phone's font, colour and size, and by a context tells those nested within that
 * they are nested.
 */
import { createContext, type ReactNode, use } from 'react';
import { type StyleProp, StyleSheet, Text, type TextProps, type TextStyle } from 'react-native';
import { FONT_FAMILY } from '#common/kit';
import { colors, textStyles } from './theme';

export interface PhoneTextProps extends Omit<TextProps, 'style'> {
  style?: StyleProp<TextStyle>;
  children?: ReactNode;
}

const InParagraph = createContext(false);

/** The text element of the phone's interface. One inside another goes on in the other's style. */
export function PhoneText({ style, children, ...rest }: PhoneTextProps) {
  // The base style is left out when nested, else it would override what the outer text sets.
  const isInParagraph = use(InParagraph);
  return (
    <Text {...rest} style={[!isInParagraph && styles.text, style]}>
      <InParagraph value={true}>{children}</InParagraph>
    </Text>
  );
}

const styles = StyleSheet.create({
  text: { ...textStyles.label, color: colors.text, fontFamily: FONT_FAMILY, flexShrink: 1 },
});
