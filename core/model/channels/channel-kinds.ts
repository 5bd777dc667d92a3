/*
 * Tells what kind of channel an identifier or a channel stands for. Most checks are built at load
 * time by two factories: `oneOf` tests membership in a fixed set, `startingWith` tests a prefix.
 * They are function declarations and therefore hoisted, which lets the constants call them from
 * above. Folders are recognised by `type` instead, and smart channels by either. A missing
 * identifier matches none of the built checks.
 */
import type { ChannelInfo } from './channel-info';
import { type SmartChannelId, SmartChannelIds } from './smart-channels';

/** Entries of the side list that are no channels of the service. */
export const CustomChannelIds = { ALL_FOLDERS: 'all_folders', PROFILE: 'profile' } as const;

export const isSearchChannel = oneOf(SmartChannelIds.SEARCH);
export const isAllBoardsChannel = oneOf(SmartChannelIds.ALL_BOARDS);
export const isPrivateBoardsChannel = oneOf(SmartChannelIds.PRIVATE_BOARDS);
export const isRecentChannel = oneOf(SmartChannelIds.RECENT);
export const isSharedChannel = oneOf(SmartChannelIds.SHARED_WITH_ME);
export const isStarredChannel = oneOf(SmartChannelIds.STARRED_BOARDS);
export const isTrashChannel = oneOf(SmartChannelIds.DELETED_BOARDS);
export const isTemplatesChannel = oneOf(SmartChannelIds.TEMPLATES);
export const isTeamBoardsChannel = oneOf(SmartChannelIds.TEAM_BOARDS);

export const isAllFolderChannel = oneOf(CustomChannelIds.ALL_FOLDERS);
export const isProfileChannel = oneOf(CustomChannelIds.PROFILE);
export const isCustomChannel = oneOf(...Object.values(CustomChannelIds));

export const isSlackChannel = startingWith('slack.');
export const isSlackTeam = isSlackChannel;
export const isPlimChannel = startingWith('plim.');

/** Smart channels from whose list the user may delete boards. */
export const isDeletableSmartChannel = oneOf(
  SmartChannelIds.PRIVATE_BOARDS,
  SmartChannelIds.SHARED_WITH_ME,
  SmartChannelIds.STARRED_BOARDS,
  SmartChannelIds.ALL_BOARDS,
  SmartChannelIds.DELETED_BOARDS,
  SmartChannelIds.TEMPLATES,
);

const isOpenToAll = oneOf(
  SmartChannelIds.SHARED_WITH_ME,
  SmartChannelIds.ALL_BOARDS,
  SmartChannelIds.STARRED_BOARDS,
  SmartChannelIds.TEMPLATES,
  SmartChannelIds.SEARCH,
);

/** Only signed-in users see the boards of these. */
export function isAuthRequireChannel(channelId?: string): boolean {
  // Open channels are the listed exception, so an unknown, empty or missing identifier needs a
  // signed-in user too.
  return !isOpenToAll(channelId);
}

export const isSmartChannelId = oneOf(...Object.values(SmartChannelIds));

/**
 * This overload comes first so that a plain identifier is narrowed to SmartChannelId; a channel
 * object gets just a boolean.
 */
export function isSmartChannels(channelId?: string): channelId is SmartChannelId;
export function isSmartChannels(channel?: string | Pick<ChannelInfo, 'type'>): boolean;
export function isSmartChannels(channel?: string | Pick<ChannelInfo, 'type'>): boolean {
  // An object is judged by its type alone: one of type 'smart_channel' passes even if its
  // identifier is not in the list.
  return typeof channel === 'string'
    ? isSmartChannelId(channel)
    : channel?.type === 'smart_channel';
}

/** Personal folders and folders of a team alike. */
export function isFolderChannel(channel?: Pick<ChannelInfo, 'type'>): boolean {
  return channel?.type.includes('folder') === true;
}

function oneOf<Id extends string>(...ids: Id[]): (channelId?: string) => channelId is Id {
  const known: ReadonlySet<string> = new Set(ids);
  // The set is built once for each check and kept in this closure.
  return (channelId): channelId is Id => channelId !== undefined && known.has(channelId);
}

function startingWith(prefix: string): (id?: string) => boolean {
  return (id) => id?.startsWith(prefix) === true;
}
