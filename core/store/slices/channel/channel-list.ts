/*
 * Reduces the actions on the channels of the side list and on which one is active. Except for the
 * search, switching swaps the shown boards: the old list goes into cachedBoards under the old id,
 * and the list cached for the new channel comes out, with current stars and in its own order. The
 * star, user and loading cases of folders pass through changeFolder, which ignores channels that
 * aren't folders.
 */
import { AsyncStates } from '../../../model/async-states';
import type { BoardInfo } from '../../../model/boards/board-info';
import {
  isCustomChannel,
  isFolderChannel,
  isSearchChannel,
  isSmartChannels,
  isStarredChannel,
} from '../../../model/channels/channel-kinds';
import { folderSorts } from '../../../model/channels/folder-sorts';
import { DEFAULT_ACTIVE_CHANNEL, SmartChannels } from '../../../model/channels/smart-channels';
import { sortChannels } from '../../../model/channels/sort-channels';
import { removeItems, updateItems } from '../../lists';
import { change, type SliceCases } from '../../slice';
import { withStars } from './board-list';
import { type ChannelState, inActiveOrder, type ListedChannel } from './state';

const isListed = (channels: ListedChannel[], id: string) =>
  channels.some(({ channelId }) => channelId === id);

function changeChannel(
  state: ChannelState,
  id: string,
  fields: Partial<ListedChannel>,
): ChannelState {
  const channels = updateItems(state.channels, (channel) =>
    channel.channelId === id ? change(channel, fields) : channel,
  );
  return change(state, { channels });
}

/**
 * An unlisted id or a smart channel leaves the state alone.
 */
function changeFolder(
  state: ChannelState,
  id: string,
  fields: Partial<ListedChannel>,
): ChannelState {
  const channel = state.channels.find(({ channelId }) => channelId === id);
  return isFolderChannel(channel) ? changeChannel(state, id, fields) : state;
}

export const channelListCases: SliceCases<ChannelState> = {
  SET_CHANNELS: (state, { channels: given, activeChannelId }) => {
    // Smart channels come from the constant alone; one that arrives in the list is dropped, so
    // that it can't appear twice.
    const folders = given.filter(({ channelId }) => !isSmartChannels(channelId));
    const channels = sortChannels([...Object.values(SmartChannels), ...folders]);
    // A custom channel can be made active without being listed, yet isn't kept when a list
    // arrives; like an unknown or empty id, it gives way to the default.
    const keepsActive = !isCustomChannel(activeChannelId) && isListed(channels, activeChannelId);
    return change(state, {
      channels,
      activeChannelId: keepsActive ? activeChannelId : DEFAULT_ACTIVE_CHANNEL.channelId,
      channelsState: AsyncStates.DONE,
      cachedBoards: new Map(),
    });
  },
  ADD_CHANNELS: (state, { channels }) => {
    // A channel already listed is skipped, not updated, even if its fields differ.
    const added = channels.filter(({ channelId }) => !isListed(state.channels, channelId));
    if (added.length === 0) return state;
    return change(state, { channels: sortChannels([...state.channels, ...added]) });
  },
  DELETE_CHANNELS: (state, { channelIds }) => {
    // removeItems hands back the same array when nothing matched, which the next line relies on.
    const channels = removeItems(state.channels, ({ channelId }) => channelIds.includes(channelId));
    if (channels === state.channels) return state;
    // What the remaining channels showed may have stood in a deleted one.
    const cachedBoards = new Map(
      [...state.cachedBoards].filter(([channelId]) => !isListed(state.channels, channelId)),
    );
    if (!channelIds.includes(state.activeChannelId)) {
      return change(state, { channels, cachedBoards });
    }
    // The shown boards belonged to a deleted channel, so the default's take their place. They are
    // read from the old state, since the filter above may have dropped them from the new cache.
    const activeChannelId = DEFAULT_ACTIVE_CHANNEL.channelId;
    const boards = state.cachedBoards.get(activeChannelId) ?? [];
    return change(state, { channels, cachedBoards, activeChannelId, boards });
  },
  UPDATE_CHANNEL: (state, { channel }) => changeChannel(state, channel.channelId, channel),
  // Matches by identity, so the action must carry the objects held in the state. With S, F, G
  // held, giving G, F makes S, G, F.
  UPDATE_CHANNELS_ORDER: (state, { channels: last }) =>
    change(state, {
      channels: [...state.channels.filter((channel) => !last.includes(channel)), ...last],
    }),
  SET_CHANNELS_VISIBLE: (state, { channelIds, visible }) =>
    change(state, {
      channels: updateItems(state.channels, (channel) =>
        channelIds.includes(channel.channelId) ? change(channel, { visible }) : channel,
      ),
    }),
  SET_CHANNELS_PENDING: (state) => change(state, { channelsState: AsyncStates.PENDING }),
  SET_CHANNELS_IDLE: (state) =>
    change(state, { channels: [], activeChannelId: '', cachedBoards: new Map() }),

  SET_ACTIVE_CHANNEL_ID: (state, { channelId }) => {
    const isKnown = isListed(state.channels, channelId) || isCustomChannel(channelId);
    if (channelId === state.activeChannelId || !isKnown) return state;
    const next = change(state, { activeChannelId: channelId });
    // The search goes on from the boards that are on the screen.
    if (isSearchChannel(channelId)) return next;
    // Stars may have changed since the list was cached, so they are set anew; in the starred
    // channel, boards without one then drop out.
    const boards = withStars(state.cachedBoards.get(channelId) ?? [], state.starredBoardIds);
    const isLeftOut = ({ isStarred }: BoardInfo) => isStarredChannel(channelId) && !isStarred;
    // The order comes from next, where the new channel is active, while the boards and the id that
    // get cached are those of the state being left.
    return change(next, {
      boards: inActiveOrder(next, removeItems(boards, isLeftOut)),
      cachedBoards: new Map(state.cachedBoards).set(state.activeChannelId, state.boards),
    });
  },
  SET_VIEW_TYPE: (state, { viewType }) => changeChannel(state, state.activeChannelId, { viewType }),

  SET_FOLDER_STAR: (state, { folderId, star }) =>
    changeFolder(state, folderId, { isStarred: star }),
  SET_FOLDER_USERS: (state, { folderId, users }) => changeFolder(state, folderId, { users }),
  SET_FOLDER_PENDING: (state, { folderId }) =>
    changeFolder(state, folderId, { asyncState: AsyncStates.PENDING }),
  SET_FOLDER_DONE: (state, { folderId }) =>
    changeFolder(state, folderId, { asyncState: AsyncStates.DONE }),
  UPDATE_FOLDER_SHARE_TYPE: (state, { folderId, shareType }) =>
    changeChannel(state, folderId, { shareType }),
  SET_FOLDER_SORT: (state, { sortId }) =>
    change(state, { folderSort: folderSorts.find(({ id }) => id === sortId) ?? folderSorts[0] }),
};
