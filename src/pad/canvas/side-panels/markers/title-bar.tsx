/*
 * Puts a title and a close button on the header bar that the side panels share; the title takes
 * the room that the button leaves and is cut to one line.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { T } from '../../../i18n';
import { space, ThemedText, textStyles, useAppThemeDesign } from '../../../kit';
import { CloseDynamicSvg } from '../../../kit/icons';
import { HeaderBar, HeaderButton } from '../header/header-bar';

interface TitleBarProps {
  title: string;
  /**
   * Comes after the bar's own style, so its values win, including over the padding on the right.
   */
  style?: StyleProp<ViewStyle>;
  onClose(): void;
}

export function TitleBar({ title, style, onClose }: TitleBarProps) {
  const { themeColors } = useAppThemeDesign();
  return (
    <HeaderBar style={[styles.bar, style]}>
      <ThemedText
        role="heading"
        value={title}
        numberOfLines={1}
        style={[styles.title, { color: themeColors.fill_1 }]}
      />
      <HeaderButton Icon={CloseDynamicSvg} label={T('default-close')} onPress={onClose} />
    </HeaderBar>
  );
}

const styles = StyleSheet.create({
  /** The icon, not the room around it, stands at the margin. */
  bar: { paddingRight: space.xxs },
  title: { flex: 1, ...textStyles.label, fontWeight: '500' },
});
