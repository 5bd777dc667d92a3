import type { ChannelInfo } from '../../model/channels/channel-info';
import { channel } from '../../store/actions/channel';
import type { GuestSocketProps } from '../session/guest-socket-props';

/** Takes up folders as the service has them now, whether they were listed before or not. */
export function showFolders(folders: ChannelInfo[], dispatch: GuestSocketProps['dispatch']): void {
  dispatch(channel.addChannels(folders));
  // Of a known folder's list the user may have chosen order and view; those are not the service's.
  for (const { sort, viewType, ...folder } of folders) dispatch(channel.updateChannel(folder));
}
