/*
 * Works out what the user may do with a board or channel, purely from records already in the
 * state. A board's right is the strongest of three grants: its share type, the folder that holds
 * it and a permission given to the user. Folder rights come from the channel rules, which are also
 * usable alone.
 */
import type { BoardInfo } from '../model/boards/board-info';
import { BoardPermissions } from '../model/boards/sharing';
import { type ChannelInfo, ChannelPermissions } from '../model/channels/channel-info';
import { isFolderChannel, isSmartChannels } from '../model/channels/channel-kinds';
import type { TeamInfo } from '../model/people/team-info';
import { UserTypes } from '../model/people/user-profile';
import type { AppState } from './state';

/** What the user may do with a board. Several grants can apply; the strongest counts. */
export function getBoardPermission(
  board: BoardInfo | null | undefined,
  teams: readonly TeamInfo[],
  channels: readonly ChannelInfo[],
  userType?: UserTypes,
): BoardPermissions {
  if (!board) return BoardPermissions.NONE;
  // Must precede the check for owners: a deleted board is read-only even for them.
  if (board.isDeleted) return BoardPermissions.READ;
  if (board.isOwner || board.isCreator) return BoardPermissions.WRITE;
  const grants = [
    getShareTypePermission(board, teams, userType),
    getFolderPermission(board, channels),
    board.sharedPermission,
  ];
  // An absent sharedPermission is undefined and matches neither test. A "team_view" board in a
  // "team_edit" folder yields read and write, hence write.
  if (grants.includes(BoardPermissions.WRITE)) return BoardPermissions.WRITE;
  return grants.includes(BoardPermissions.READ) ? BoardPermissions.READ : BoardPermissions.NONE;
}

export function getShareTypePermission(
  { shareType, teamId }: Pick<BoardInfo, 'shareType' | 'teamId'>,
  teams: readonly TeamInfo[],
  userType: UserTypes = UserTypes.NORMAL,
): BoardPermissions {
  const isInTeam = teams.some((team) => team.teamId === teamId);
  switch (shareType) {
    case 'anon_edit':
      return BoardPermissions.WRITE;
    case 'public_edit':
      // Guests only read here, while "anon_edit" above lets them write as well.
      return userType === UserTypes.GUEST ? BoardPermissions.READ : BoardPermissions.WRITE;
    case 'public_view':
      return BoardPermissions.READ;
    case 'team_edit':
      return isInTeam ? BoardPermissions.WRITE : BoardPermissions.NONE;
    case 'team_view':
      return isInTeam ? BoardPermissions.READ : BoardPermissions.NONE;
    default:
      return BoardPermissions.NONE;
  }
}

/** What the folder that holds the board allows. */
export function getFolderPermission(
  { folderId }: Pick<BoardInfo, 'folderId'>,
  channels: readonly ChannelInfo[],
): BoardPermissions {
  // Needed because getChannelPermission grants writing for a smart identifier without consulting
  // the list; here a folder that isn't listed must give nothing.
  const isListed = channels.some(({ channelId }) => channelId === folderId);
  return folderId && isListed ? getChannelPermission(channels, folderId) : BoardPermissions.NONE;
}

export function getChannelPermission(
  channels: readonly ChannelInfo[],
  id: string,
): ChannelPermissions {
  if (isSmartChannels(id)) return ChannelPermissions.WRITE;
  const channel = channels.find(({ channelId }) => channelId === id);
  if (!channel) return ChannelPermissions.NONE;
  // Decided before the share type, so the creator of a private folder can write without a share of
  // their own.
  if (channel.isCreator || !isFolderChannel(channel) || !channel.teamId) {
    return ChannelPermissions.WRITE;
  }
  const sharePermission = channel.sharePermission || ChannelPermissions.NONE;
  switch (channel.shareType) {
    case 'private':
      return sharePermission;
    case 'team_view':
      // Reading is the least that a member gets here; a personal "write" is kept.
      return sharePermission === ChannelPermissions.NONE
        ? ChannelPermissions.READ
        : sharePermission;
    case 'team_edit':
      return ChannelPermissions.WRITE;
    // With no known share type, even a personal sharePermission counts for nothing.
    default:
      return ChannelPermissions.NONE;
  }
}

export function getActiveBoardPermission({
  channel,
  team,
  auth,
}: Pick<AppState, 'channel' | 'team' | 'auth'>): BoardPermissions {
  const { activeBoard, channels } = channel;
  // Without a sign-in result the user type is undefined, and the rules treat the user as a normal
  // one.
  return getBoardPermission(activeBoard, team.teams, channels, auth.result?.user.userType);
}
