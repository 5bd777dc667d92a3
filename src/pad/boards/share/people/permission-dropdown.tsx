/*
 * Shows a right as a small button and opens a menu to change it, for a participant as well as for
 * people about to be invited. It keeps no choice of its own: the active permission comes in as a
 * prop, and a choice goes out through onPermissionChanged. The flags decide which entries are
 * offered, in which order, and whether the last one says remove or leave.
 */
import { StyleSheet } from 'react-native';
import { BoardPermissions, useActiveBoardPermission } from '#core';
import { useEffectFlag } from '../../../accessors';
import { T } from '../../../i18n';
import {
  Dropdown,
  DropdownItem,
  DropdownLine,
  fixedColors,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../../kit';
import { ArrowDownSmallDynamicSvg } from '../../../kit/icons';
import type { Permissions } from './collaborators';

const { READ, WRITE, NONE } = BoardPermissions;

export interface PermissionDropdownProps {
  activePermission: Permissions;
  /** "none" takes the right away, or gives it up. */
  onPermissionChanged: (permission: typeof READ | typeof WRITE | typeof NONE) => void;
  /** Says whose right it is, for those who don't see what stands beside it. */
  label: (permission: string) => string;
  /**
   * True when left out, so a caller that passes no flags gets a menu with both rights.
   */
  isOwner?: boolean;
  canEdit?: boolean;
  disable?: boolean;
  /** Also offers to remove people, or to leave. */
  showAction?: boolean;
  /** Another rule lets everyone edit. */
  viewDisabled?: boolean;
  isMe?: boolean;
}

/** What somebody may do: look, or draw as well. */
export function PermissionDropdown({
  activePermission,
  onPermissionChanged,
  label,
  isOwner = true,
  canEdit = true,
  disable = false,
  showAction = false,
  viewDisabled = false,
  isMe = false,
}: PermissionDropdownProps) {
  const { themeColors } = useAppThemeDesign();
  const mayWrite = useActiveBoardPermission() === WRITE;
  const isWriter = activePermission === WRITE;
  // Everything other than the right to write reads as "can view", so the button has a text for
  // each value.
  const text = T(isWriter ? 'share-modal-can-edit' : 'share-modal-can-view');

  // With viewDisabled the entry stays visible but can't be chosen, and the tip under the menu
  // explains it.
  const view = (
    <DropdownItem
      key="view"
      id="view"
      textLabel={T('share-modal-can-view')}
      isActive={!isWriter}
      isDisabled={viewDisabled}
      onChoose={() => onPermissionChanged(READ)}
    />
  );
  const edit = (
    <DropdownItem
      key="edit"
      id="edit"
      textLabel={T('share-modal-can-edit')}
      isActive={isWriter}
      onChoose={() => onPermissionChanged(WRITE)}
    />
  );
  // Editing is left out only if none of the four holds. A current writer always sees the entry, as
  // otherwise the menu would show no active choice.
  const isEditOffered = isOwner || canEdit || mayWrite || isWriter;
  // Only the wording depends on this, since both entries report "none". An editor who isn't the
  // owner reads "remove" on the row of another and "leave" on their own.
  const isRemoval = isOwner || (canEdit && !isMe);
  return (
    <Dropdown
      position="bottom-left"
      offset={below}
      effectFlag={useEffectFlag()}
      disabled={disable}
      showAfterKeyboardHide
      trigger={
        <Touchable aria-label={label(text)} style={styles.trigger}>
          <ThemedText
            value={text}
            style={[styles.text, disable && { color: themeColors.fill_2 }]}
          />
          {!disable && <ArrowDownSmallDynamicSvg fill={themeColors.fill_1} />}
        </Touchable>
      }
    >
      {isEditOffered && viewDisabled ? [edit, view] : [view, isEditOffered && edit]}
      {isEditOffered && viewDisabled && <DropdownLine />}
      {isEditOffered && viewDisabled && (
        <ThemedText value={T('share-modal-view-disabled-tip')} style={styles.tip} />
      )}
      {showAction && <DropdownLine />}
      {showAction && (
        <DropdownItem
          id={isRemoval ? 'remove' : 'leave'}
          textLabel={T(isRemoval ? 'share-modal-remove' : 'share-modal-leave')}
          isDestructive
          onChoose={() => onPermissionChanged(NONE)}
        />
      )}
    </Dropdown>
  );
}

/**
 * Kept outside the component, so each drawing passes the same object.
 */
const below = { x: 0, y: space.xxs };

const styles = StyleSheet.create({
  trigger: { flexShrink: 0, flexDirection: 'row', alignItems: 'center', gap: space.xxs },
  text: textStyles.note,
  tip: {
    maxWidth: 240,
    marginHorizontal: space.m,
    marginBottom: space.xs,
    ...textStyles.small,
    color: fixedColors.onDarkMuted,
  },
});
