/*
 * Draws one row of the share lists: picture, name, address and, at the end, what can be done about
 * this person. The same row serves participants and suggestions; only a suggestion can be pressed
 * as a whole, and only a participant can carry the conflict mark. participantControl picks the
 * kind of control from the situation, and Control turns that into a view. Nothing is changed here:
 * each press goes to a callback of the props, and the owner of the list asks and acts.
 */
import { StyleSheet, View } from 'react-native';
import { type ChannelInfo, FolderShareTypes, useIsActiveWorkspace } from '#core';
import { useActiveBoard, useAuthState, useEffectFlag } from '../../../accessors';
import { T } from '../../../i18n';
import {
  AvatarView,
  Dropdown,
  DropdownArrow,
  fixedColors,
  IconButton,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../../kit';
import { CloseDynamicSvg, ConflictSvg, PersonSvg } from '../../../kit/icons';
import { cutName } from '../cut-name';
import type { CollaboratorUser, Permissions } from './collaborators';
import { participantControl } from './participant-control';
import { PermissionDropdown } from './permission-dropdown';

/** By this the keyboard finds the addresses that are offered. */
export const SUGGESTION = 'share-suggestion';

export interface ParticipantItemProps {
  item: CollaboratorUser;
  folder?: ChannelInfo;
  /**
   * True for addresses on offer, false for people who already take part. It decides whether the
   * row can be pressed and which controls are possible.
   */
  isSuggestList: boolean;
  /** The user may decide over others. */
  selfCanEdit: boolean;
  onItemPress: (item: CollaboratorUser) => void;
  onDeleteRecentEmail: (email: string) => void;
  onRemoveCollaborator: (userId: string) => void;
  /**
   * Takes no user id, unlike removal, because it concerns the user's own place in the folder.
   */
  onLeaveFolder: () => void;
  onPermissionChanged: (userId: string, permission: Permissions) => void;
}

/** Somebody who takes part, or might. */
export function ParticipantItem(props: ParticipantItemProps) {
  const { item, isSuggestList, onItemPress } = props;
  const { themeColors } = useAppThemeDesign();
  // Somebody known by address alone has an empty displayName. The address then moves up to the
  // first line, and the second line is left out so it doesn't appear twice.
  const name = item.displayName || item.email;
  // Built once, since the same content goes into a pressable frame for suggestions and a plain one
  // for participants.
  const person = (
    <>
      {item.avatar ? (
        <AvatarView avatar={item.avatar} style={styles.avatar} />
      ) : (
        <View
          style={[styles.avatar, styles.unknown, { backgroundColor: themeColors.background_2 }]}
        >
          <PersonSvg fill={themeColors.fill_2} width={18} />
        </View>
      )}
      <View style={styles.texts}>
        <ThemedText value={name} numberOfLines={1} style={textStyles.note} />
        {item.displayName !== '' && item.email !== '' && (
          <ThemedText
            value={item.email}
            numberOfLines={1}
            style={[textStyles.small, { color: themeColors.fill_2 }]}
          />
        )}
      </View>
    </>
  );
  return (
    <View style={styles.row}>
      {isSuggestList ? (
        <Touchable
          testID={SUGGESTION}
          feedback="tint"
          onPress={() => onItemPress(item)}
          style={styles.person}
        >
          {person}
        </Touchable>
      ) : (
        <View style={styles.person}>{person}</View>
      )}
      {!isSuggestList && <ConflictMark item={item} folder={props.folder} />}
      <Control {...props} name={name} />
    </View>
  );
}

/**
 * Gathers the facts about the row, the user and what is shared, then draws the control they lead
 * to. A folder takes precedence over the open board: when one is given, its creator counts and not
 * the board's.
 */
function Control({ name, ...props }: ParticipantItemProps & { name: string }) {
  const { item, folder, isSuggestList, selfCanEdit } = props;
  const { themeColors } = useAppThemeDesign();
  const { activeBoard } = useActiveBoard();
  const isMe = useAuthState().userId === item.userId;
  const isWorkspace = useIsActiveWorkspace();
  // The comparison with true makes a missing isCreator count as false.
  const isCreator = folder ? folder.isCreator === true : activeBoard.isCreator;
  const situation = {
    row: item,
    folder,
    isWorkspace,
    isSuggestion: isSuggestList,
    isMe,
    isCreator,
  };
  const remove = () => props.onRemoveCollaborator(item.userId);

  switch (participantControl(situation)) {
    case 'nothing':
      return null;
    case 'owner':
      return (
        <ThemedText
          value={T('share-modal-content-owner')}
          style={[textStyles.note, { color: themeColors.fill_2 }]}
        />
      );
    // Deletes by email, not by user id, because a remembered address may have no user behind it
    // and then has an empty id.
    case 'forget':
      return (
        <IconButton
          Icon={CloseDynamicSvg}
          label={T('share-modal-forget', { name })}
          fill={themeColors.fill_2}
          width={16}
          onPress={() => props.onDeleteRecentEmail(item.email)}
        />
      );
    case 'remove':
      return <RowAction text={T('share-modal-remove')} onPress={remove} />;
    case 'leave':
      return <RowAction text={T('default-leave')} onPress={props.onLeaveFolder} />;
    // A user who is neither creator nor editor sees the rights of others greyed out, but can still
    // open their own row to leave. On a board, canEdit follows selfCanEdit alone; in a folder the
    // creator has it too, as do rows of team members when the whole team may edit.
    case 'permission': {
      const isOpenToRow = folder?.shareType === FolderShareTypes.TEAM_EDIT && item.isTeamMember;
      return (
        <PermissionDropdown
          activePermission={item.permission}
          label={(permission) => T('share-modal-permission-of', { name, permission })}
          showAction
          isOwner={isCreator}
          isMe={isMe}
          canEdit={selfCanEdit || (folder !== undefined && (isCreator || isOpenToRow))}
          disable={!isMe && !isCreator && !selfCanEdit}
          onPermissionChanged={(permission) => {
            // The dropdown reports removal as the permission "none", which must not be sent on as
            // a right. In one's own row of a folder it means leaving; in other rows, and in one's
            // own row of a board, it means removal.
            if (permission !== 'none') props.onPermissionChanged(item.userId, permission);
            else if (isMe && folder) props.onLeaveFolder();
            else remove();
          }}
        />
      );
    }
  }
}

/**
 * A plain text to press, for the cases where there is no right to choose and so no dropdown.
 */
function RowAction({ text, onPress }: { text: string; onPress: () => void }) {
  const { themeColors, isDark } = useAppThemeDesign();
  const color = isDark ? themeColors.fill_13 : fixedColors.application;
  return (
    <Touchable onPress={onPress}>
      <ThemedText value={text} style={[textStyles.note, { color }]} />
    </Touchable>
  );
}

/** Where people may do more than their row says. */
function ConflictMark({ item, folder }: Pick<ParticipantItemProps, 'item' | 'folder'>) {
  // Both hooks have to run before the early returns below, as React needs the same hooks in the
  // same order on each drawing.
  const { activeBoard } = useActiveBoard();
  const effectFlag = useEffectFlag();
  // A share type that isn't set counts as private, which opens nothing.
  const shareType = (folder ?? activeBoard).shareType ?? 'private';
  const isOpen =
    (shareType === 'team_edit' && item.isTeamMember) ||
    shareType === 'public_edit' ||
    shareType === 'anon_edit';
  // The mark makes sense only on a row that says "read": creators and writers have no wider right
  // to be warned about.
  if (item.isCreator || item.permission !== 'read') return null;
  // Two reasons are enough on their own: the share type opens editing to this person, or the
  // person edits through a shared folder. With "team_edit" a reader from the team gets the mark,
  // while a reader from outside gets it only as a folder editor.
  if (!isOpen && !item.isSharedFolderEditor) return null;
  const name = cutName(item.displayName, 14);
  return (
    <Dropdown
      position="bottom"
      role="note"
      effectFlag={effectFlag}
      additionView={<DropdownArrow />}
      trigger={
        <IconButton
          Icon={ConflictSvg}
          label={T('share-conflict-mark', { name })}
          fill={fixedColors.star}
          width={20}
        />
      }
    >
      <ThemedText
        value={T('share-conflict-tips', { type: isOpen ? shareType : 'folder', name })}
        style={styles.tip}
      />
    </Dropdown>
  );
}

/**
 * The texts take the free width, so a long name is cut to one line and doesn't push the control
 * out of the row.
 */
const styles = StyleSheet.create({
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: space.s },
  person: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    paddingVertical: space.xxs,
    borderRadius: radius.s,
  },
  avatar: { width: 32 },
  unknown: {
    aspectRatio: 1,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { flex: 1, gap: space.hair },
  tip: { maxWidth: 260, marginHorizontal: space.m, ...textStyles.note, color: fixedColors.onDark },
});
