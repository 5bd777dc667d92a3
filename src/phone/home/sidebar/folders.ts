import {
  type ChannelInfo,
  ChannelPermissions,
  isFolderChannel,
  isSmartChannels,
  type TeamInfo,
} from '#core';

/** The folders that the user may see in a workspace, or their own in the personal space. */
export function foldersOf(
  channels: readonly ChannelInfo[],
  { isWorkspace, teamId }: Pick<TeamInfo, 'isWorkspace' | 'teamId'>,
  userId: string,
): ChannelInfo[] {
  const isVisible = ({ isCreator, sharePermission, creator, shareType }: ChannelInfo) =>
    isCreator ||
    (sharePermission && sharePermission !== ChannelPermissions.NONE) ||
    creator === userId ||
    shareType !== 'private';
  return channels.filter((channel) => {
    if (isSmartChannels(channel)) return false;
    if (isWorkspace) return channel.teamId === teamId && isVisible(channel);
    return !channel.teamId && isFolderChannel(channel);
  });
}
