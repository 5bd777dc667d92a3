/*
 * Picks the channels that count as folders of the active team. Smart channels drop out first, then
 * those of other teams, then those whose permission is NONE.
 */
import { memoizeLast } from '../../base/memoize-last';
import { type ChannelInfo, ChannelPermissions } from '../../model/channels/channel-info';
import { isSmartChannels } from '../../model/channels/channel-kinds';
import { getChannelPermission } from '../../store/permissions';
import { getActiveWorkspaceId } from '../../store/selectors';
import type { AppState } from '../../store/state';

export const foldersOf = (channels: ChannelInfo[]): ChannelInfo[] =>
  channels.filter((channel) => !isSmartChannels(channel));

/**
 * Without a workspace only channels that have no team match: `undefined` accepts an empty `teamId`
 * and refuses 't1'.
 */
export const isIn = (workspaceId: string | undefined, { teamId }: ChannelInfo): boolean =>
  workspaceId ? teamId === workspaceId : !teamId;

export const mayOpen = (channels: ChannelInfo[], { channelId }: ChannelInfo): boolean =>
  getChannelPermission(channels, channelId) !== ChannelPermissions.NONE;

/**
 * Permissions are looked up in the whole list, not in the filtered one.
 */
const openFolders = memoizeLast((channels: ChannelInfo[], workspaceId: string | undefined) =>
  foldersOf(channels).filter((folder) => isIn(workspaceId, folder) && mayOpen(channels, folder)),
);

/** The folders of the active team that the user may open. */
export const activeTeamFolders = (state: Pick<AppState, 'channel' | 'team'>): ChannelInfo[] =>
  openFolders(state.channel.channels, getActiveWorkspaceId(state));
