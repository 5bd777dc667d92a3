import { createContext, type ReactNode, use } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { focusRing } from '#common/kit';
import { CheckSvg, type IconView } from '../icons';
import { Touchable } from '../press/touchable';
import { ThemedText } from '../text/themed-text';
import { fixedColors, space, textStyles } from '../theme';

/** Closes the menu around a view. */
export const CloseMenu = createContext(() => {});

export interface DropdownItemProps {
  /** Tests of the running application find the row by it. */
  id?: string;
  textLabel: string;
  /** Is done once the menu has been closed. */
  onChoose?: () => unknown;
  /** In place of it: leaves the menu open unless it answers `true`. */
  onPress?: () => boolean | undefined;
  isActive?: boolean;
  isDisabled?: boolean;
  isDestructive?: boolean;
  IconType?: IconView;
  IconStyle?: StyleProp<ViewStyle>;
  /** A ready view in place of `IconType`. */
  icon?: ReactNode;
  /** At the end of the row. */
  rightNode?: ReactNode;
  maxWidth?: number;
  /** Explains the action, in small text under the label. */
  helpInfo?: string;
  isPaddingHorizontal?: boolean;
}

/** A row of a menu, which is dark in both themes. */
export function DropdownItem({
  id,
  textLabel,
  onChoose,
  onPress,
  isActive = false,
  isDisabled,
  isDestructive,
  IconType,
  IconStyle,
  icon,
  rightNode,
  maxWidth,
  helpInfo,
  isPaddingHorizontal = true,
}: DropdownItemProps) {
  const close = use(CloseMenu);
  const choose = () => {
    close();
    return onChoose?.();
  };
  const color = isDestructive ? fixedColors.destructive : fixedColors.onDark;
  return (
    <Touchable
      role="menuitem"
      testID={id}
      feedback="tint"
      aria-current={isActive || undefined}
      disabled={isDisabled}
      onPress={onChoose ? choose : onPress}
      style={[
        styles.item,
        // Inside the row: the menu has no room around it.
        focusRing(fixedColors.focusOnDark, -2),
        isPaddingHorizontal && styles.padded,
        isDisabled && styles.disabled,
        { maxWidth },
      ]}
    >
      {icon ?? (IconType && <IconType fill={color} width={20} style={IconStyle} />)}
      <View style={styles.texts}>
        <ThemedText value={textLabel} numberOfLines={1} style={[styles.label, { color }]} />
        {helpInfo && <ThemedText value={helpInfo} style={styles.help} />}
      </View>
      {rightNode}
      {isActive && <CheckSvg fill={color} width={18} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  item: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: space.s },
  padded: { paddingHorizontal: space.m },
  disabled: { opacity: 0.4 },
  texts: { flexGrow: 1, flexShrink: 1, paddingVertical: space.xs },
  label: textStyles.note,
  help: {
    maxWidth: 240,
    marginTop: space.hair,
    ...textStyles.small,
    color: fixedColors.onDarkMuted,
  },
});
