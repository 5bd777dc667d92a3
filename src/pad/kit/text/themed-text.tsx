import { createContext, type ReactNode, type Ref, use } from 'react';
import { type StyleProp, Text, type TextProps, type TextStyle } from 'react-native';
import { useTextStyle } from './text-style';

export interface ThemedTextProps extends Omit<TextProps, 'style'> {
  ref?: Ref<Text>;
  style?: StyleProp<TextStyle>;
  /** Drawn before the children. */
  value?: ReactNode;
  ignoreDarkMode?: boolean;
}

const InParagraph = createContext(false);

/** The text element of the tablet's interface. One inside another goes on in the other's style. */
export function ThemedText({ style, value, ignoreDarkMode, children, ...rest }: ThemedTextProps) {
  const textStyle = useTextStyle(style, { ignoreDarkMode, isInParagraph: use(InParagraph) });
  return (
    <Text {...rest} style={[shrinking, textStyle]}>
      <InParagraph value={true}>
        {value}
        {children}
      </InParagraph>
    </Text>
  );
}

const shrinking = { flexShrink: 1 } as const;
