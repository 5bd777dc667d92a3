/*
 * Wraps the platform's text so that base style and dark mode colour come from useTextStyle.
 */
import type { ReactNode, Ref } from 'react';
import { type StyleProp, Text, type TextProps, type TextStyle } from 'react-native';
import { useTextStyle } from './text-style';

export interface ThemedTextProps extends Omit<TextProps, 'style'> {
  ref?: Ref<Text>;
  style?: StyleProp<TextStyle>;
  /** Drawn before the children. */
  value?: ReactNode;
  ignoreDarkMode?: boolean;
}

/** The text element of the tablet's interface. */
export function ThemedText({ style, value, ignoreDarkMode, children, ...rest }: ThemedTextProps) {
  return (
    <Text {...rest} style={[shrinking, useTextStyle(style, ignoreDarkMode)]}>
      {value}
      {children}
    </Text>
  );
}

/**
 * First in the list, so a caller's style can override it; it lets long text give way in a row.
 */
const shrinking = { flexShrink: 1 } as const;
