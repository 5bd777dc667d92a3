/*
 * Offers a button that reports an empty text to the owner of an input and then puts the focus back
 * into that input.
 */
import type { RefObject } from 'react';
import { type StyleProp, StyleSheet, type TextInput, type ViewStyle } from 'react-native';
import { T } from '../../i18n';
import { ClearSvg } from '../icons';
import { IconButton } from '../press/icon-button';
import { useAppThemeDesign } from '../theme';

interface ClearButtonProps {
  /** Keeps the focus, to be written in again. */
  input: RefObject<TextInput | null>;
  onChangeText: (text: string) => void;
  style?: StyleProp<ViewStyle>;
}

/** Empties the input that it stands in. */
export function ClearButton({ input, onChangeText, style }: ClearButtonProps) {
  const { themeColors } = useAppThemeDesign();
  return (
    <IconButton
      Icon={ClearSvg}
      label={T('default-clear')}
      fill={themeColors.fill_4}
      width={20}
      onPress={() => {
        // This goes to the owner's handler, not through the input's own; the owner must pass the
        // empty value back for the text to vanish.
        onChangeText('');
        input.current?.focus();
      }}
      style={[styles.button, style]}
    />
  );
}

/**
 * Larger than the icon's width of 20, which leaves more room to press.
 */
const styles = StyleSheet.create({ button: { width: 32, height: 32, padding: 0 } });
