import type { ChannelInfo } from './channel-info';
import { isSlackChannel, isSmartChannelId } from './channel-kinds';
import type { SmartChannelId } from './smart-channels';

export type SmartChannelNames =
  ((channelId: SmartChannelId) => string) | Readonly<Record<SmartChannelId, string>>;

/** The text to show for a channel; `names` translates those of the smart channels. */
export function getChannelDisplayName(
  { channelId, name }: Pick<ChannelInfo, 'channelId' | 'name'>,
  names?: SmartChannelNames,
): string {
  if (isSlackChannel(channelId)) return `# ${name}`;
  if (!names || !isSmartChannelId(channelId)) return name;
  return typeof names === 'function' ? names(channelId) : names[channelId];
}
