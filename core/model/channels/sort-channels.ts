import { stringComparison } from '../../base/ordering';
import type { ChannelInfo } from './channel-info';
import { isSmartChannelId } from './channel-kinds';

/** Smart channels first, then folders, both as they came; then the channels of teams by name. */
export function sortChannels<Channel extends ChannelInfo>(channels: readonly Channel[]): Channel[] {
  const name = (channel: Channel) => (group(channel) === 2 ? channel.name.toLowerCase() : '');
  return [...channels].sort(
    (first, second) => group(first) - group(second) || stringComparison(name(first), name(second)),
  );
}

function group({ channelId, type }: ChannelInfo): 0 | 1 | 2 {
  if (isSmartChannelId(channelId)) return 0;
  return type === 'channel' ? 2 : 1;
}
