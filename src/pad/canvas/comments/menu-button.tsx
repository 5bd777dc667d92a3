/*
 * Draws the trigger of a dropdown as an icon button whose background is filled while aria-expanded
 * is true. The caller's props go over the defaults, but the icon and the style come after them and
 * so cannot be replaced.
 */
import { StyleSheet } from 'react-native';
import { T } from '../../i18n';
import { IconButton, type IconButtonProps, useAppThemeDesign } from '../../kit';
import { MoreDynamicSvg } from '../../kit/icons';

export type MenuButtonProps = Partial<Omit<IconButtonProps, 'Icon' | 'style'>>;

/** Opens the menu around it, which tells it whether it is open. */
export function MenuButton(props: MenuButtonProps) {
  const { themeColors } = useAppThemeDesign();
  const isOpen = props['aria-expanded'] === true;
  return (
    <IconButton
      label={T('comment-action', { id: 'menu' })}
      width={20}
      hitSlop={11}
      fill={themeColors.fill_1}
      {...props}
      Icon={MoreDynamicSvg}
      style={[styles.button, isOpen && { backgroundColor: themeColors.background_7 }]}
    />
  );
}

/**
 * The button is 24 high and wide, and with the hitSlop of 11 on each side it takes touches on 24 +
 * 11 + 11 = 46.
 */
const styles = StyleSheet.create({ button: { width: 24, height: 24, padding: 0 } });
