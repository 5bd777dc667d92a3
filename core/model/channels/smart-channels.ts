/*
 * Defines the fixed set of smart channels: their identifiers, the types drawn from these, and one
 * channel record for each key. The records are built while the module loads, so SmartChannelIds
 * has to stand above them, whereas the `smartChannel` helper is hoisted and may follow. The Record
 * type demands an entry for each identifier, so a new key without a record does not compile.
 */
import type { SortTypes } from '../boards/sort-types';
import type { ChannelInfo } from './channel-info';

/** Lists that are computed rather than filled by hand. */
export const SmartChannelIds = {
  SEARCH: 'smart.SEARCH',
  ALL_BOARDS: 'smart.ALL_BOARDS',
  PRIVATE_BOARDS: 'smart.PRIVATE_BOARDS',
  RECENT: 'smart.RECENT',
  SHARED_WITH_ME: 'smart.SHARED_WITH_ME',
  STARRED_BOARDS: 'smart.STARRED_BOARDS',
  DELETED_BOARDS: 'smart.DELETED_BOARDS',
  TEMPLATES: 'smart.TEMPLATES',
  TEAM_BOARDS: 'smart.TEAM_BOARDS',
} as const;
export type SmartChannelId = (typeof SmartChannelIds)[keyof typeof SmartChannelIds];

/**
 * Narrows both fields, so code that holds a SmartChannel can use its identifier as a key of
 * translations without a check.
 */
export interface SmartChannel extends ChannelInfo {
  channelId: SmartChannelId;
  type: 'smart_channel';
}

/** The names are those shown where a translation is missing; the order is that of the side list. */
export const SmartChannels: Record<keyof typeof SmartChannelIds, SmartChannel> = {
  ALL_BOARDS: smartChannel('ALL_BOARDS', 'All Boards', 'LASTMODIFIED'),
  DELETED_BOARDS: smartChannel('DELETED_BOARDS', 'Trash', 'EXPIRE', { visible: true }),
  TEMPLATES: smartChannel('TEMPLATES', 'Template', 'A2Z', { visible: true }),
  STARRED_BOARDS: smartChannel('STARRED_BOARDS', 'Favorite', 'LASTVIEW'),
  SHARED_WITH_ME: smartChannel('SHARED_WITH_ME', 'Shared With Me', 'LASTMODIFIED'),
  TEAM_BOARDS: smartChannel('TEAM_BOARDS', 'Team Boards', 'LASTVIEW'),
  RECENT: smartChannel('RECENT', 'Recent', 'LASTVIEW'),
  PRIVATE_BOARDS: smartChannel('PRIVATE_BOARDS', 'Private', 'LASTMODIFIED'),
  SEARCH: smartChannel('SEARCH', 'Search', 'NONE'),
};

/**
 * Hidden unless the last argument says otherwise: 'RECENT' gives the identifier 'smart.RECENT'
 * with `visible` false.
 */
function smartChannel(
  key: keyof typeof SmartChannelIds,
  name: string,
  sort: SortTypes,
  { visible } = { visible: false },
): SmartChannel {
  const channelId = SmartChannelIds[key];
  return { channelId, name, visible, type: 'smart_channel', sort, viewType: 'grid' };
}

/** Shown to a user who has chosen no channel, or whose channel is gone. */
export const DEFAULT_ACTIVE_CHANNEL = SmartChannels.PRIVATE_BOARDS;

/**
 * Frozen, and all its fields are plain values, so no part of it can change.
 */
export const TemplateMockToChannel: Readonly<ChannelInfo> = Object.freeze<ChannelInfo>({
  channelId: SmartChannelIds.TEMPLATES,
  name: 'Templates',
  visible: true,
  type: 'smart_channel',
});

/**
 * Has the same identifier as SmartChannels.TEMPLATES, so checks by identifier treat both alike,
 * but it sets neither `visible` nor `sort`.
 */
export const TemplateChannel: Readonly<ChannelInfo> = Object.freeze<ChannelInfo>({
  channelId: SmartChannelIds.TEMPLATES,
  name: '',
  type: 'smart_channel',
});
