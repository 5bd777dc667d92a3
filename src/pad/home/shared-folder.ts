import { type ChannelInfo, isFolderChannel } from '#core';

/** Somebody else's personal folder; those of workspaces are everybody's anyway. */
export const isSharedByOthers = (folder?: ChannelInfo): boolean =>
  folder !== undefined && isFolderChannel(folder) && !folder.isCreator && !folder.teamId;
