/*
 * Looks channels up by identifier in the state's list. The active channel is whichever one
 * activeChannelId names, so it is undefined, or the mock record, while the list lacks that
 * identifier.
 */
import { mockChannel } from '../../model/channels/channel-info';
import type { ChannelState, ListedChannel } from '../slices/channel/state';

interface WithChannels {
  channel: Pick<ChannelState, 'channels' | 'activeChannelId'>;
}

export const getChannel = ({ channel }: WithChannels, id: string): ListedChannel | undefined =>
  channel.channels.find(({ channelId }) => channelId === id);

export const getActiveChannel = (state: WithChannels): ListedChannel | undefined =>
  getChannel(state, state.channel.activeChannelId);

export const getActiveChannelOrMock = (state: WithChannels): ListedChannel =>
  getActiveChannel(state) ?? mockChannel;
