/*
 * Provides the two controls that can stand at the end of a row: a button for a single action and a
 * menu for a choice. Both take the name of their row and put it into their accessible label, since
 * the visible text alone would not tell which row it belongs to. Neither keeps the chosen value; a
 * choice goes to the callback of its item, and the new value comes back as `activeItemId`.
 */
import { StyleSheet } from 'react-native';
import { useIsHomeVisible } from '#core';
import {
  Dropdown,
  DropdownItem,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import { ArrowDownSmallDynamicSvg } from '../../kit/icons';

export interface RowAction {
  label: string;
  onPress: () => void;
}

export interface RowMenu {
  /**
   * Has to be the `id` of one of the items, or the row shows no menu.
   */
  activeItemId: string;
  /** Choosing one closes the menu when its answer is `true`. */
  items: readonly { id: string; label: string; onPress: (id: string) => boolean }[];
}

interface RowButtonProps extends RowAction {
  /** Of what it is done with. */
  name: string;
  /**
   * Changes only the colour of the label, to red.
   */
  isDestructive?: boolean;
}

/** The one thing that can be done with what a row stands for. */
export function RowButton({ label, name, onPress, isDestructive }: RowButtonProps) {
  const { themeColors } = useAppThemeDesign();
  // "Leave" in the row "Design" is announced as "Leave: Design". Where both texts are the same, it
  // is said once.
  return (
    <Touchable
      feedback="shade"
      aria-label={label === name ? name : `${label}: ${name}`}
      onPress={onPress}
      style={[styles.button, { backgroundColor: themeColors.background_11 }]}
    >
      <ThemedText
        value={label}
        numberOfLines={1}
        style={[
          styles.strong,
          { color: isDestructive ? themeColors.status_red : themeColors.fill_13 },
        ]}
      />
    </Touchable>
  );
}

/** What a row is set to, with the other choices; nothing for a value that is none of them. */
export function RowDropdown({ activeItemId, items, name }: RowMenu & { name: string }) {
  const { themeColors } = useAppThemeDesign();
  const isHomeVisible = useIsHomeVisible();
  // The label on the trigger comes from the item itself, so it follows when the items are
  // translated anew.
  const active = items.find(({ id }) => id === activeItemId);
  if (!active) return null;
  return (
    <Dropdown
      position="bottom-left"
      offset={below}
      effectFlag={isHomeVisible}
      trigger={
        <Touchable
          feedback="shade"
          aria-label={`${name}: ${active.label}`}
          style={[styles.button, { backgroundColor: themeColors.background_2 }]}
        >
          <ThemedText value={active.label} numberOfLines={1} style={textStyles.label} />
          <ArrowDownSmallDynamicSvg fill={themeColors.fill_1} />
        </Touchable>
      }
    >
      {items.map(({ id, label, onPress }) => (
        <DropdownItem
          key={id}
          id={id}
          textLabel={label}
          isActive={id === activeItemId}
          onPress={() => onPress(id)}
        />
      ))}
    </Dropdown>
  );
}

/**
 * Made once outside the component, so each render passes the same object.
 */
const below = { x: 0, y: space.xxs };

const styles = StyleSheet.create({
  button: {
    flexShrink: 0,
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xxs,
    paddingHorizontal: space.m,
    borderRadius: radius.s,
  },
  strong: { ...textStyles.label, fontWeight: '500' },
});
