import type { StyleProp, TextStyle } from 'react-native';
import { focusRing, pressedByKey, useTap } from '#common/kit';
import { ThemedText } from '../text/themed-text';
import { useAppThemeDesign } from '../theme';

export interface TextLinkProps {
  value: string;
  style?: StyleProp<TextStyle>;
  onPress: () => void;
}

/** A text that can be pressed, also in the middle of a paragraph. */
export function TextLink({ value, style, onPress }: TextLinkProps) {
  const { themeColors } = useAppThemeDesign();
  return (
    <ThemedText
      role="link"
      {...pressedByKey(onPress)}
      value={value}
      onPress={useTap(onPress)}
      style={[focusRing(themeColors.fill_13), underlined, { color: themeColors.fill_13 }, style]}
    />
  );
}

/** Among other words, the colour alone is too little to tell a link by. */
const underlined = { textDecorationLine: 'underline' } as const;
