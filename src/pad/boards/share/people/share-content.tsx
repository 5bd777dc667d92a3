/*
 * Builds the content of the share dialog, once for the open board and once for a folder. Both
 * variants prepare the people, the remembered addresses and a way to send, then hand them to one
 * common section with the address field and the list below it. The section holds what has been
 * entered; on sending, it passes this up, and after a success the variant clears the field through
 * its ref. While the field has the focus the list offers suggestions, otherwise it shows who takes
 * part.
 */
import { useEffect, useRef, useState } from 'react';
import { FlatList, StyleSheet, View, type ViewProps } from 'react-native';
import {
  BoardPermissions,
  BoardShareTypes,
  type ChannelInfo,
  ChannelPermissions,
  FolderShareTypes,
  getUserOrMock,
  makeReader,
  useActiveBoardPermission,
  useIsActiveWorkspace,
} from '#core';
import { useActiveBoard, useAuthState } from '../../../accessors';
import { T } from '../../../i18n';
import {
  fixedColors,
  keepingFocus,
  LoadingSpinner,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
  useListKeys,
  WHITE,
} from '../../../kit';
import { useLeaveFolder } from '../../actions/leave-folder';
import { confirmShareRemoval } from '../../notices';
import { EmailFlowInput, type EmailFlowInputHandle, type Entered } from '../email-field';
import type { LoadTeamUsers } from '../email-field/check-address';
import { type CollaboratorUser, searchSuggestions, suggestionsOf } from './collaborators';
import { useFolderCollaborators } from './folder-people';
import { FolderPeopleItem } from './folder-people-item';
import { useCanvasSendHelper, useFolderSendHelper } from './invite';
import { ParticipantItem, SUGGESTION } from './participant-item';
import { PermissionDropdown } from './permission-dropdown';
import { useRecentEmails } from './recent-emails';
import type { SharedPeople } from './shared-people';

/**
 * Made once at module level: a hook made anew on each drawing would be a different one every time.
 */
const useProfile = makeReader(getUserOrMock);

interface BoardShareContentProps {
  people: SharedPeople;
  /** There are new people to ask for. */
  onInvited: () => void;
}

/** Invites people to the open board by their addresses, and shows who takes part. */
export function BoardShareContent({ people, onInvited }: BoardShareContentProps) {
  // Held here and not in the section, because the field is cleared from the callback that follows
  // a successful sending.
  const field = useRef<EmailFlowInputHandle>(null);
  const recent = useRecentEmails();
  const [permission, setPermission] = useState<BoardPermissions>(BoardPermissions.READ);
  const { activeBoard } = useActiveBoard();
  const mayOnlyRead = useActiveBoardPermission() === BoardPermissions.READ;
  // Somebody who can only read a publicly viewable board, and doesn't own it, can't hand out more.
  // The permission then stays at its initial "read", as the locked dropdown is the only thing that
  // sets it.
  const isFixed =
    !activeBoard.isOwner && activeBoard.shareType === BoardShareTypes.PUBLIC_VIEW && mayOnlyRead;

  const { onCanvasLinkSend, canvasLinkSending } = useCanvasSendHelper({
    onInvited: recent.onInvited,
    // Runs only after the request has succeeded, so a failed invitation stays in the field to be
    // tried again.
    onSent(entered) {
      onInvited();
      // Gets only what was sent. With a chip and the unfinished text "ann@", the text is passed as
      // empty and isn't counted as sent.
      field.current?.clear(entered);
    },
  });
  return (
    <PeopleSection
      field={field}
      people={people}
      recent={recent}
      permission={permission}
      onPermissionChanged={setPermission}
      isPermissionFixed={isFixed}
      isSending={canvasLinkSending}
      onSend={(invitation) => onCanvasLinkSend(invitation, permission)}
    />
  );
}

interface FolderShareContentProps {
  folder: ChannelInfo;
  onRequestClose: () => void;
}

/** Invites people to a folder by their addresses, and shows who takes part. */
export function FolderShareContent({ folder, onRequestClose }: FolderShareContentProps) {
  const field = useRef<EmailFlowInputHandle>(null);
  // The member list is split off because it is needed only for checking and inviting; the rest has
  // the form the section expects.
  const { loadTeamUsers, ...people } = useFolderCollaborators(folder.channelId);
  const recent = useRecentEmails();
  const isWorkspace = useIsActiveWorkspace();
  const { userId } = useAuthState();
  const { shareType, isCreator, sharePermission } = folder;
  const isOpenToTeam = shareType === FolderShareTypes.TEAM_EDIT;
  // A folder open to its team starts with "write", so that an invitation by default gives no less
  // than the team has.
  const [permission, setPermission] = useState<BoardPermissions>(isOpenToTeam ? 'write' : 'read');
  // The initial state counts only for the first drawing. When the share type changes later, this
  // sets the matching default again and replaces a choice made by hand.
  useEffect(() => setPermission(isOpenToTeam ? 'write' : 'read'), [isOpenToTeam]);
  // Reads the user's own row, so it is false as long as the list has no such row, for example
  // while it is still empty.
  const isMember = people.collaboratorUsers.some(
    (row) => row.userId === userId && row.isTeamMember,
  );
  // Any one of three is enough: having made the folder, being a team member while the team may
  // edit, or having the right to write in it. Otherwise the dropdown is shown but locked.
  const maySet =
    isCreator || (isOpenToTeam && isMember) || sharePermission === ChannelPermissions.WRITE;

  // Only in a workspace must the addresses belong to team members, so elsewhere the field gets
  // nothing to test them with.
  const testedBy = isWorkspace ? loadTeamUsers : undefined;
  // Sending spares these people when it sets rights. Without the list, inviting an existing editor
  // with "read" would take their right to edit away.
  const editorIds = people.collaboratorUsers
    .filter((row) => row.permission === 'write')
    .map((row) => row.userId);
  // Being undefined is itself the sign of a personal folder: the sending then skips both the
  // member check and the setting of rights.
  const workspace = isWorkspace ? { loadTeamUsers, editorIds } : undefined;
  const { onFolderLinkSend, folderLinkSending } = useFolderSendHelper(folder.channelId, workspace, {
    onInvited: recent.onInvited,
    // The dialog closes only if clear returns something truthy. If it doesn't, or the field is
    // already gone, the dialog stays open.
    onSent: (entered) => field.current?.clear(entered) && onRequestClose(),
  });
  return (
    <PeopleSection
      field={field}
      folder={folder}
      people={people}
      recent={recent}
      loadTeamUsers={testedBy}
      permission={isWorkspace ? permission : undefined}
      onPermissionChanged={setPermission}
      isPermissionFixed={!maySet}
      isSending={folderLinkSending}
      onSend={(invitation) => onFolderLinkSend(invitation, permission)}
    />
  );
}

/**
 * What the board and the folder variant have to supply. A missing folder means that the open board
 * is shared.
 */
interface PeopleSectionProps {
  field: React.RefObject<EmailFlowInputHandle | null>;
  folder?: ChannelInfo;
  people: SharedPeople;
  recent: ReturnType<typeof useRecentEmails>;
  loadTeamUsers?: LoadTeamUsers;
  /** Of those who are invited; none where all have the same. */
  permission?: BoardPermissions;
  onPermissionChanged: (permission: BoardPermissions) => void;
  isPermissionFixed: boolean;
  isSending: boolean;
  onSend: (invitation: Entered) => void;
}

/**
 * Joins the field, the permission, the send button and the list. It knows neither requests nor
 * share types, which stay with the two variants above.
 */
function PeopleSection(props: PeopleSectionProps) {
  const { field, folder, people, recent, permission, isSending } = props;
  const { themeColors } = useAppThemeDesign();
  // Chips and typed text arrive through separate callbacks. Each updates from the latest known
  // value, so two reports in a row can't overwrite one another's half.
  const [invitation, setInvitation] = useState<Entered>({ emails: [], text: '' });
  const [isFocused, setFocused] = useState(false);
  // Looks for the rows by the same id that the suggestions carry as their testID. The list also
  // stays on suggestions while the keyboard is in it, though the field has lost the focus by then.
  const keys = useListKeys(SUGGESTION);
  // Typed text alone doesn't enable the button; at least one chip is needed. Once there is one, a
  // complete address still in the text is sent along with it.
  const hasNoChip = invitation.emails.length === 0;
  return (
    <View style={styles.section}>
      <ThemedText value={T('share-modal-input-info')} style={styles.title} />
      <View style={styles.invitation}>
        <View
          style={[
            styles.field,
            { borderColor: isFocused ? themeColors.plim_blue : themeColors.border_2 },
          ]}
        >
          <EmailFlowInput
            ref={field}
            label={T('share-modal-input-placeholder')}
            placeHolder={hasNoChip ? T('share-modal-input-placeholder') : undefined}
            users={people.teamUsers}
            showUserName
            currentUser={useProfile()}
            isFolderSharing={folder !== undefined}
            loadTeamUsers={props.loadTeamUsers}
            onDataChange={(emails) => setInvitation((known) => ({ ...known, emails }))}
            onInputTextChange={(text) => setInvitation((known) => ({ ...known, text }))}
            onFocus={() => setFocused(true)}
            onBlur={() => setFocused(false)}
            onKey={keys.onFieldKey}
          />
          {permission && (
            <View style={styles.permission}>
              <PermissionDropdown
                activePermission={permission}
                label={(text) => T('share-modal-permission-of-invited', { permission: text })}
                disable={props.isPermissionFixed}
                onPermissionChanged={props.onPermissionChanged}
              />
            </View>
          )}
        </View>
        <Touchable
          aria-label={T('share-modal-share')}
          feedback="shade"
          disabled={hasNoChip || isSending}
          onPress={() => props.onSend(invitation)}
          style={[styles.send, hasNoChip && styles.unready]}
        >
          {isSending ? (
            <LoadingSpinner width={20} />
          ) : (
            <ThemedText value={T('share-modal-share')} style={styles.sendText} />
          )}
        </Touchable>
      </View>
      <PeopleList
        folder={folder}
        people={people}
        recent={recent}
        invitation={invitation}
        isSuggestList={isFocused || keys.isInList}
        listProps={keys.listProps}
        onSuggestionPress={({ email }) => {
          // The focus goes back to the field after adding, so the suggestions stay open and
          // several can be picked in a row.
          field.current?.add(email);
          field.current?.focus();
        }}
        onSuggestionGone={() => field.current?.focus()}
      />
    </View>
  );
}

/**
 * The list gets the entered addresses as well as the text, since both narrow down what is
 * suggested.
 */
interface PeopleListProps extends Pick<PeopleSectionProps, 'folder' | 'people' | 'recent'> {
  invitation: Entered;
  isSuggestList: boolean;
  listProps: ViewProps;
  onSuggestionPress: (suggestion: CollaboratorUser) => void;
  onSuggestionGone: () => void;
}

/** Who takes part; while an address is being entered, whom the user has invited before. */
function PeopleList(props: PeopleListProps) {
  const { folder, people, recent, invitation, isSuggestList } = props;
  const { collaboratorUsers, teamUsers, folderCollaborator } = people;
  const { themeColors } = useAppThemeDesign();
  const { activeBoard } = useActiveBoard();
  const { userId: myId } = useAuthState();
  const leaveFolder = useLeaveFolder();
  // The height of the participant list as last measured, lent to the suggestions. If participants
  // took 180, the suggestions get 180 too; before the first measurement it is 0, and the minimum
  // of 116 in the styles applies.
  const [height, setHeight] = useState(0);
  // One FlatList serves both contents and would keep its scroll position when they are exchanged,
  // hence the handle to move it.
  const list = useRef<FlatList<CollaboratorUser>>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another list begins at its top
  useEffect(() => list.current?.scrollToOffset({ offset: 0 }), [isSuggestList]);

  const suggestions = suggestionsOf(recent.recentUserEmails, teamUsers, collaboratorUsers, myId);
  // The filter applies to suggestions only; participants are shown in full whatever is typed.
  const rows = isSuggestList
    ? searchSuggestions(suggestions, invitation.text, invitation.emails)
    : collaboratorUsers;
  // The user's own row decides. If it is missing or says "read", this is false, and the rows of
  // others stay locked unless the user is the creator.
  const selfCanEdit = collaboratorUsers.some(
    (row) => row.userId === myId && row.permission === BoardPermissions.WRITE,
  );
  // The part that each confirmation has in common, whether for removing or leaving: what is
  // shared, and whether it is a folder.
  const shared = folder
    ? ({ from: folder, isFolderSharing: true } as const)
    : ({ from: activeBoard } as const);

  // Nothing is removed before the user confirms. One's own id leads to the question about oneself;
  // an id that is no longer among the participants leads to no question at all.
  const askToRemove = (userId: string) => {
    const onConfirm = () => people.onRemoveCollaborator(userId);
    const user = collaboratorUsers.find((row) => row.userId === userId);
    if (userId === myId) confirmShareRemoval({ ...shared, isSelf: true, onConfirm });
    else if (user) confirmShareRemoval({ ...shared, user, onConfirm });
  };
  // Does nothing for a board, where giving up one's own place goes through askToRemove.
  const askToLeave = () => {
    if (!folder) return;
    const onConfirm = () => leaveFolder(folder);
    confirmShareRemoval({ ...shared, isSelf: true, onConfirm });
  };
  const title = isSuggestList ? 'share-modal-content-recent' : 'share-modal-content-participant';
  return (
    <View
      {...props.listProps}
      // The suggestions are there only while the field has the focus.
      {...(isSuggestList && keepingFocus)}
      onLayout={({ nativeEvent }) => {
        // Measured only while participants are shown. The suggestions are given this height, so
        // measuring them would feed the borrowed value back.
        if (!isSuggestList) setHeight(nativeEvent.layout.height);
      }}
      // They take no other room, so that what is pressed next doesn't move away under the finger.
      style={[styles.lists, isSuggestList && { height }]}
    >
      <FlatList
        ref={list}
        data={rows}
        keyExtractor={({ userId, displayName }, index) => (userId || displayName) + index}
        keyboardShouldPersistTaps="handled"
        style={styles.list}
        contentContainerStyle={styles.rows}
        ListHeaderComponent={
          <>
            {rows.length > 0 && (
              <ThemedText
                value={T(title)}
                style={[textStyles.small, { color: themeColors.fill_2 }]}
              />
            )}
            {folderCollaborator && !isSuggestList && (
              <FolderPeopleItem shareFolder={folderCollaborator} />
            )}
          </>
        }
        ListEmptyComponent={
          people.isUnknown && !isSuggestList ? (
            <ThemedText
              aria-live="polite"
              value={T('share-modal-people-unknown')}
              style={[textStyles.note, { color: themeColors.fill_2 }]}
            />
          ) : null
        }
        renderItem={({ item }) => (
          <ParticipantItem
            item={item}
            folder={folder}
            isSuggestList={isSuggestList}
            selfCanEdit={selfCanEdit}
            onItemPress={props.onSuggestionPress}
            onDeleteRecentEmail={(email) => {
              // The pressed button disappears together with its row, so the focus is put back into
              // the field, which keeps the suggestions open.
              recent.onDeleteRecentEmail(email);
              props.onSuggestionGone();
            }}
            onRemoveCollaborator={askToRemove}
            onLeaveFolder={askToLeave}
            onPermissionChanged={people.onPermissionChanged}
          />
        )}
      />
    </View>
  );
}

/**
 * The list stays between 116 and 200 high and scrolls beyond that, so the dialog doesn't grow with
 * the number of people.
 */
const styles = StyleSheet.create({
  section: { marginHorizontal: space.l, marginTop: space.m, gap: space.s },
  title: { ...textStyles.label, fontWeight: '500' },
  invitation: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: space.s },
  field: {
    flex: 1,
    minWidth: 260,
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: space.xxs,
    borderWidth: 1,
    borderRadius: radius.s,
  },
  permission: { marginHorizontal: space.xs },
  send: {
    width: 80,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.s,
    backgroundColor: fixedColors.mainOnCanvas,
  },
  unready: { opacity: 0.2 },
  sendText: { ...textStyles.label, fontWeight: '500', color: WHITE },
  lists: { minHeight: 116, maxHeight: 200 },
  /** Leaves room for the mark of what the keyboard is on. */
  list: { flexGrow: 0, marginHorizontal: -space.xxs },
  rows: { paddingHorizontal: space.xxs },
});
