/*
 * Offers three kinds of access to a new folder in a menu, behind a trigger that spells out the
 * present one. It holds no choice of its own: the parent passes the active permission in and gets
 * the chosen one back through the callback. Both the trigger and the items take their texts from
 * the permission value.
 */
import { StyleSheet } from 'react-native';
import { FolderShareTypes, useActiveTeam } from '#core';
import { useEffectFlag } from '../../accessors';
import { T } from '../../i18n';
import {
  Dropdown,
  DropdownItem,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import { ArrowDownSmallDynamicSvg } from '../../kit/icons';

export interface FolderPermissionDropdownProps {
  /**
   * It marks the active item and words the trigger, so the parent must store what
   * onPermissionChanged reports, or the menu seems not to react.
   */
  activePermission: FolderShareTypes;
  onPermissionChanged: (permission: FolderShareTypes) => void;
}

/**
 * The order is that of the menu, from the widest access to the narrowest.
 */
const choices = [
  { id: 'edit', permission: FolderShareTypes.TEAM_EDIT },
  { id: 'view', permission: FolderShareTypes.TEAM_VIEW },
  { id: 'limit', permission: FolderShareTypes.PRIVATE },
] as const;

/** Who of the workspace may use a new folder. */
export function FolderPermissionDropdown({
  activePermission,
  onPermissionChanged,
}: FolderPermissionDropdownProps) {
  const { themeColors } = useAppThemeDesign();
  // The name of the team goes into the trigger: TEAM_EDIT in a team named Studio reads "Everyone
  // in Studio can edit".
  const { name } = useActiveTeam();
  return (
    <Dropdown
      position="bottom-right"
      offset={below}
      effectFlag={useEffectFlag()}
      showAfterKeyboardHide
      trigger={
        <Touchable style={styles.trigger}>
          <ThemedText
            value={T('modal-create-folder-limit-title', { type: activePermission, name })}
            numberOfLines={1}
            ellipsizeMode="middle"
            style={styles.label}
          />
          <ArrowDownSmallDynamicSvg fill={themeColors.fill_1} />
        </Touchable>
      }
    >
      {choices.map(({ id, permission }) => (
        <DropdownItem
          key={id}
          id={id}
          textLabel={T('modal-create-folder-limit-name', { type: permission })}
          isActive={permission === activePermission}
          onChoose={() => onPermissionChanged(permission)}
        />
      ))}
    </Dropdown>
  );
}

/**
 * Outside the component, so that the dropdown gets the same object at each rendering.
 */
const below = { x: 0, y: space.xxs };

const styles = StyleSheet.create({
  trigger: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: space.xxs },
  label: { maxWidth: 280, ...textStyles.label, fontWeight: '500' },
});
