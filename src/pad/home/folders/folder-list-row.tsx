/*
 * Draws one folder of the list as a row of fixed height: a surface that opens the folder when
 * pressed, the icon and name, and, where the columns leave room, a star, the members, the time of
 * the last edit and a menu. The row gets an id and looks the folder up itself, so it draws nothing
 * once the folder is gone. If the members aren't known, it asks for them and shows them when the
 * folder has them.
 */
import { format } from 'date-fns/format';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  type ChannelInfo,
  useChannelById,
  useFetchFolderUsers,
  useIsActiveWorkspaceWritable,
  useSetActiveChannelId,
} from '#core';
import { useToggleFolderStar } from '../../boards/actions/star-folder';
import { T } from '../../i18n';
import {
  MoveGuard,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import { FolderDynamicSvg, SharedFolderDynamicSvg } from '../../kit/icons';
import { RowLabel } from '../row-label';
import { isSharedByOthers } from '../shared-folder';
import { StarToggle } from '../star-toggle';
import { columnStyles, useFolderColumns } from './columns';
import { FolderItemDropdown } from './folder-item-dropdown';

/**
 * The list computes the position of each row from this number instead of measuring, so a row must
 * be drawn exactly this high, border included.
 */
export const FOLDER_ROW_HEIGHT = 60;

/**
 * Kept apart from `Row`, whose hooks need a folder that exists; an early return between those
 * hooks would break their order.
 */
export function FolderListRow({ folderId }: { folderId: string }) {
  const folder = useChannelById(folderId);
  return folder ? <Row folder={folder} /> : null;
}

function Row({ folder }: { folder: ChannelInfo }) {
  const { themeColors } = useAppThemeDesign();
  // The members are drawn inside the star's cell and the time inside the menu's cell. That works
  // because `useFolderColumns` grants `hasMember` only where `hasStar` holds, and `hasTime` only
  // where `hasMenu` does.
  const { hasStar, hasMember, hasTime, hasMenu } = useFolderColumns();
  const setActiveChannelId = useSetActiveChannelId();
  const toggleStar = useToggleFolderStar();
  const isWritable = useIsActiveWorkspaceWritable();
  const members = useMemberText(folder);
  const { channelId, name, isStarred = false } = folder;
  const Icon = isSharedByOthers(folder) ? SharedFolderDynamicSvg : FolderDynamicSvg;
  const muted = [textStyles.note, { color: themeColors.fill_2 }];
  return (
    <View style={[styles.row, { borderBottomColor: themeColors.background_10 }]}>
      <Touchable
        feedback="tint"
        aria-label={name}
        onPress={() => setActiveChannelId(channelId)}
        style={styles.button}
      />
      <RowLabel style={[columnStyles.equal, styles.cell]}>
        <Icon fill={themeColors.fill_2} />
        <ThemedText value={name} numberOfLines={1} style={textStyles.label} />
      </RowLabel>
      {hasStar && (
        <View style={[hasMember && columnStyles.equal, styles.cell, styles.mixed]}>
          <StarToggle
            isStarred={isStarred}
            name={name}
            onPress={() => toggleStar(folder)}
            style={styles.star}
          />
          {hasMember && (
            <RowLabel>
              <ThemedText value={members} numberOfLines={1} style={muted} />
            </RowLabel>
          )}
        </View>
      )}
      {hasMenu && (
        <View style={[hasTime && columnStyles.last, styles.cell, styles.mixed, styles.last]}>
          {hasTime && (
            <RowLabel>
              <ThemedText value={timeOf(folder)} numberOfLines={1} style={muted} />
            </RowLabel>
          )}
          {isWritable && <FolderItemDropdown folder={folder} />}
        </View>
      )}
      <MoveGuard id={channelId} />
    </View>
  );
}

/** Who may open the folder. The service is asked once; it may know of nobody. */
function useMemberText({ channelId, users }: ChannelInfo): string {
  const fetchUsers = useFetchFolderUsers();
  // Holds an id rather than a flag: another folder is still asked for, while an empty answer for
  // the same one doesn't lead to a second request.
  const askedFor = useRef('');
  // An empty list counts as unknown, just like a missing one.
  const isUnknown = !users?.length;
  useEffect(() => {
    if (!isUnknown || askedFor.current === channelId) return;
    // Noted before the request goes out, so that the effect, should it run again while the answer
    // is pending, doesn't ask twice.
    askedFor.current = channelId;
    fetchUsers(channelId);
  }, [fetchUsers, channelId, isUnknown]);
  if (!users?.length) return '';
  // A single member gets a fixed label instead of a name; two named Ann and Bob give 'Ann, Bob'.
  if (users.length === 1) return T('home-folder-list-member-me');
  return users.map(({ displayName }) => displayName).join(', ');
}

/** The device keeps milliseconds as decimal text. */
const dateOf = (time: string | number) => new Date(/^\d+$/.test(`${time}`) ? Number(time) : time);

/**
 * Gives empty text for a folder without an edit time or with one that can't be read; `format`
 * would throw on an invalid date. The text '1700000000000' consists of digits and is made a number
 * first, since `Date` doesn't read such a string as milliseconds, while an ISO string is parsed as
 * it stands.
 */
function timeOf({ lastEditAt }: ChannelInfo): string {
  const date = lastEditAt ? dateOf(lastEditAt) : undefined;
  return date && !Number.isNaN(date.getTime()) ? format(date, 'yyyy MMM dd HH:mm') : '';
}

/**
 * `box-none` in `mixed` lets a press between the star and the texts fall through to the button
 * behind, while the star and the menu still receive their own.
 */
const styles = StyleSheet.create({
  row: {
    height: FOLDER_ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
  },
  /** The whole row; what can be pressed in it lies above. */
  button: { ...StyleSheet.absoluteFill, borderRadius: radius.s },
  cell: { paddingHorizontal: space.xs },
  mixed: { flexDirection: 'row', alignItems: 'center', gap: space.s, pointerEvents: 'box-none' },
  star: {
    width: 44,
    aspectRatio: 1,
    marginLeft: -space.s,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
  },
  last: { justifyContent: 'flex-end' },
});
