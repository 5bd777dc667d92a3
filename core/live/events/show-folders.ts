import type { ChannelInfo } from '../../model/channels/channel-info';
import type { AppAction } from '../../store/actions';
import { channel } from '../../store/actions/channel';

/** Takes up folders as the service has them now, whether they were listed before or not. */
export const showFolders = (folders: ChannelInfo[]): AppAction[] => [
  channel.addChannels(folders),
  // Of a known folder's list the user may have chosen order and view; those are not the service's.
  ...folders.map(({ sort, viewType, ...folder }) => channel.updateChannel(folder)),
];
