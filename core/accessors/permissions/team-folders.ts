import { type ChannelInfo, ChannelPermissions } from '../../model/channels/channel-info';
import { isSmartChannels } from '../../model/channels/channel-kinds';
import { getChannelPermission } from '../../store/permissions';
import type { AppState } from '../../store/state';
import { activeTeamOf } from '../picks';
import { remembered } from '../remembered';

/** The workspace whose folders are shown; while there is none, those of no team are. */
export function activeWorkspaceId(state: Pick<AppState, 'team'>): string | undefined {
  const { isWorkspace, teamId } = activeTeamOf(state);
  return isWorkspace ? teamId : undefined;
}

export const foldersOf = (channels: ChannelInfo[]): ChannelInfo[] =>
  channels.filter((channel) => !isSmartChannels(channel));

export const isIn = (workspaceId: string | undefined, { teamId }: ChannelInfo): boolean =>
  workspaceId ? teamId === workspaceId : !teamId;

export const mayOpen = (channels: ChannelInfo[], { channelId }: ChannelInfo): boolean =>
  getChannelPermission(channels, channelId) !== ChannelPermissions.NONE;

const openFolders = remembered((channels: ChannelInfo[], workspaceId: string | undefined) =>
  foldersOf(channels).filter((folder) => isIn(workspaceId, folder) && mayOpen(channels, folder)),
);

/** The folders of the active team that the user may open. */
export const activeTeamFolders = (state: Pick<AppState, 'channel' | 'team'>): ChannelInfo[] =>
  openFolders(state.channel.channels, activeWorkspaceId(state));
