/*
 * Shows who may open the link of a board or find a folder, and lets those with the right change
 * it. Both sections turn the stored share type into a `LinkSharing`, pass it through
 * `useLinkSharing`, which shows a choice at once, and draw the outcome with the same
 * `LinkSharingSection`. A choice travels back through a performer that translates it into a share
 * type and dispatches the matching saga action. That translation lives in `link-access`, so access
 * and permission are the only terms used for display.
 */
import { StyleSheet, View } from 'react-native';
import { askFor } from '#common/ask-for';
import {
  actions,
  type BoardInfo,
  BoardPermissions,
  type ChannelInfo,
  ChannelPermissions,
  FolderShareTypes,
  makePerformer,
  type Performing,
  type UserChange,
  useActiveBoardPermission,
  useChannelPermission,
} from '#core';
import { useActiveBoard, useAuthState } from '../../../accessors';
import { TeamIcon } from '../../../account/team-icon';
import { T } from '../../../i18n';
import { radius, space, ThemedText, textStyles, useAppThemeDesign } from '../../../kit';
import { LinkOpenSvg, PrivateDynamicSvg } from '../../../kit/icons';
import { cutName } from '../cut-name';
import { PermissionDropdown } from '../people/permission-dropdown';
import type { JoinCodeInfo } from '../share-data';
import {
  boardChange,
  boardSharing,
  folderShareType,
  folderSharing,
  type LinkSharing,
  ShareTypeIds,
} from './link-access';
import { LinkAccessDropdown } from './link-access-dropdown';
import { CopyLinkButton, ShareCodeButton, ShareToAppsButton } from './link-buttons';
import { useLinkSharing } from './use-link-sharing';
import { useSharingTeam } from './use-sharing-team';

/**
 * Narrows `share` to the two changes that are made here, so that another action doesn't compile.
 */
type SharingChange = Extract<
  UserChange,
  { type: 'SAGA_UPDATE_BOARD' | 'SAGA_UPDATE_FOLDER_SHARE_TYPE' }
>;

/** Goes on until the change has ended. */
const share = (store: Performing, change: SharingChange) =>
  new Promise<void>((resolve) =>
    askFor(store, change, { failed: T('share-modal-update-failed') }, () => resolve()),
  );

/** The change is made to the link as it is when its turn has come. */
const useChangeBoard = makePerformer(
  (store, asked: BoardInfo, next: LinkSharing, folderType?: FolderShareTypes) => {
    const { activeBoard } = store.getState().channel;
    // The store is read again because an earlier change may have altered the board since `asked`
    // was captured. If another board is open by now, the captured one is the best that is known,
    // and the change still goes to the board it was meant for.
    const board = activeBoard.boardId === asked.boardId ? activeBoard : asked;
    const { boardId, boardType, limitShareByDomain = false } = board;
    const before = boardSharing(board, folderType);
    // The share type alone can't tell a domain link from a public one: both are `public_view` for
    // reading. Going from domain to public therefore yields `public_view` with limit `off`, and
    // the way back yields `public_view` with `on`. Where the limit needs no change, `limit` is
    // undefined.
    const { shareType, limit } = boardChange(next, before, limitShareByDomain);
    const fields = { boardType, shareType, limitShareByDomain: limit };
    return share(store, actions.channel.sagaUpdateBoard(boardId, fields));
  },
);

interface BoardQuickShareProps {
  /** How the folder is shared in which the board lies. */
  folderType?: FolderShareTypes;
  lastRequestCodeInfo: JoinCodeInfo | null;
}

/** Who may open the link of the open board, and the ways to hand it on. */
export function BoardQuickShare({ folderType, lastRequestCodeInfo }: BoardQuickShareProps) {
  const changeBoard = useChangeBoard();
  const { activeBoard: board } = useActiveBoard();
  const mayWrite = useActiveBoardPermission() === BoardPermissions.WRITE;
  const { name: teamName } = useSharingTeam(false);
  const { limitShareByDomainDisplay = '' } = useAuthState().user;
  // Without a known folder nothing is restricted; a folder that is shared with the team in either
  // way restricts the choices.
  const restricted = folderType !== undefined && folderType !== FolderShareTypes.PRIVATE;

  // The folder counts here too: a private board in a `TEAM_VIEW` folder shows as team with read.
  const stored = boardSharing(board, folderType);
  const [sharing, change] = useLinkSharing(board.boardId, stored, (next) =>
    changeBoard(board, next, folderType),
  );
  // The domain text comes from the signed-in user's own account, so it fits the board only if that
  // user owns it. Others get a general wording.
  const domain = board.isOwner
    ? limitShareByDomainDisplay
    : T('share-modal-limit-by-domain-default');
  // Follows the shown access rather than the stored one, so the sentence changes together with the
  // dropdown.
  const name = sharing.access === ShareTypeIds.DOMAIN ? domain : teamName;
  // Viewing is disabled in a `TEAM_EDIT` folder because `boardSharing` reports a `TEAM_VIEW` board
  // there as team with write; the choice would not last.
  return (
    <LinkSharingSection
      sharing={sharing}
      onChange={change}
      info={T('share-modal-limit-tips', { type: sharing.access, name })}
      isFolderSharing={false}
      restricted={restricted}
      isAccessFixed={!board.isOwner && !mayWrite}
      isPermissionFixed={!board.isOwner && !mayWrite}
      viewDisabled={folderType === FolderShareTypes.TEAM_EDIT}
    >
      <View style={styles.actions}>
        <ShareCodeButton lastRequestCodeInfo={lastRequestCodeInfo} />
        <CopyLinkButton />
        <ShareToAppsButton />
      </View>
    </LinkSharingSection>
  );
}

/**
 * Unlike for a board, nothing has to be read again: the new share type follows from `next` alone,
 * and any access but team becomes private.
 */
const useChangeFolder = makePerformer((store, folderId: string, next: LinkSharing) =>
  share(store, actions.channel.sagaUpdateFolderShareType(folderId, folderShareType(next))),
);

/** Who of a workspace finds the folder. */
export function FolderQuickShare({ folder }: { folder: ChannelInfo }) {
  const changeFolder = useChangeFolder();
  const permission = useChannelPermission(folder.channelId);
  const { name } = useSharingTeam(true);
  const stored = folderSharing(folder.shareType);
  const [sharing, change] = useLinkSharing(folder.channelId, stored, (next) =>
    changeFolder(folder.channelId, next),
  );
  // The two locks differ: access can be changed with `WRITE` only, while the permission is locked
  // for `READ` only.
  return (
    <LinkSharingSection
      sharing={sharing}
      onChange={change}
      info={T('share-modal-folder-limit-tips', {
        type: sharing.access === ShareTypeIds.TEAM ? 'team' : 'private',
        name: cutName(name, 20),
      })}
      isFolderSharing
      isAccessFixed={permission !== ChannelPermissions.WRITE}
      isPermissionFixed={permission === ChannelPermissions.READ}
    />
  );
}

interface LinkSharingSectionProps {
  sharing: LinkSharing;
  onChange: (sharing: LinkSharing) => void;
  info: string;
  isFolderSharing: boolean;
  /**
   * Left out for folders, where it counts as false.
   */
  restricted?: boolean;
  isAccessFixed: boolean;
  isPermissionFixed: boolean;
  viewDisabled?: boolean;
  children?: React.ReactNode;
}

/**
 * Another access starts with read, so a link that the team could edit doesn't become editable for
 * the public by one choice: team with write turns into public with read. The permission is hidden
 * for private, where read and write are stored as the same share type.
 */
function LinkSharingSection({ sharing, onChange, info, ...props }: LinkSharingSectionProps) {
  const { themeColors } = useAppThemeDesign();
  const { access, permission } = sharing;
  return (
    <View style={[styles.section, { borderTopColor: themeColors.border_3 }]}>
      <ThemedText value={T('share-modal-quick-share')} style={styles.title} />
      <View style={styles.row}>
        <AccessIcon access={access} isFolderSharing={props.isFolderSharing} />
        <View style={styles.texts}>
          <LinkAccessDropdown
            isFolderSharing={props.isFolderSharing}
            activeShareType={access}
            restricted={props.restricted ?? false}
            disable={props.isAccessFixed}
            onAccessChanged={(chosen) =>
              onChange({ access: chosen, permission: BoardPermissions.READ })
            }
          />
          <ThemedText
            value={info}
            numberOfLines={2}
            ellipsizeMode="middle"
            style={[textStyles.small, { color: themeColors.fill_2 }]}
          />
        </View>
        {access !== ShareTypeIds.PRIVATE && (
          <PermissionDropdown
            activePermission={permission}
            label={(text) => T('share-modal-permission-of-link', { permission: text })}
            disable={props.isPermissionFixed}
            viewDisabled={props.viewDisabled}
            onPermissionChanged={(chosen) => {
              // The dropdown can also report `none`, which a link can't have; the check drops it
              // and narrows the type.
              if (chosen !== 'none') onChange({ access, permission: chosen });
            }}
          />
        )}
      </View>
      {props.children}
    </View>
  );
}

interface AccessIconProps {
  access: ShareTypeIds;
  isFolderSharing: boolean;
}

/**
 * The team is read before the branch, since hooks must run in the same order on each render.
 * Domain has the same icon as private.
 */
function AccessIcon({ access, isFolderSharing }: AccessIconProps) {
  const team = useSharingTeam(isFolderSharing);
  const { themeColors } = useAppThemeDesign();
  if (access === ShareTypeIds.TEAM) return <TeamIcon team={team} style={styles.team} />;
  const Icon = access === ShareTypeIds.PUBLIC ? LinkOpenSvg : PrivateDynamicSvg;
  return <Icon fill={themeColors.fill_2} width={28} />;
}

/**
 * `flex: 1` gives the texts the width that icon and permission leave, so a long sentence is cut
 * instead of pushing them out. `team` is as wide as the other icons, which keeps the texts in
 * place when the access changes.
 */
const styles = StyleSheet.create({
  section: {
    marginHorizontal: space.l,
    marginTop: space.m,
    paddingTop: space.m,
    gap: space.s,
    borderTopWidth: 1,
  },
  title: { ...textStyles.label, fontWeight: '500' },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.s },
  texts: { flex: 1, alignItems: 'flex-start', gap: space.hair },
  team: { width: 28, borderRadius: radius.round },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: space.s, marginTop: space.xxs },
});
