import type { ApiAccess } from '../../api/api-access';
import { apiAccess } from '../../api/current-api';
import { ChannelPermissions, FolderShareTypes } from '../../model/channels/channel-info';
import { channel } from '../../store/actions/channel';
import { isForUser } from './is-for-user';
import { LiveEventHandler, type LiveListeners } from './live-event-handler';
import { showFolders } from './show-folders';

/** Folders that enter or leave the user's list. */
export class UserEventHandler extends LiveEventHandler {
  private readonly access: ApiAccess;

  constructor(access = apiAccess) {
    super();
    this.access = access;
  }

  protected readonly listeners: LiveListeners = {
    user_add_folders: (props, addFolders, _userEvent, envelope) => {
      if (!isForUser(props, envelope)) return;
      this.addFolders(addFolders.getFolderIdsList()).catch(() => {
        // The folders come with the next listing.
      });
    },
    user_delete_folders: (props, deleteFolders, _userEvent, envelope) => {
      if (!isForUser(props, envelope)) return;
      const { channels, dispatch } = props;
      const folderIds = deleteFolders.getFolderIdsList();
      dispatch(channel.sagaOnFoldersDeleted(folderIds));
      for (const { channelId, shareType } of channels) {
        if (!folderIds.includes(channelId)) continue;
        // A folder that a workspace can see may stay visible without the share.
        const isOpenToTeam = shareType && shareType !== FolderShareTypes.PRIVATE;
        dispatch(
          isOpenToTeam
            ? channel.updateChannel({ channelId, sharePermission: ChannelPermissions.NONE })
            : channel.deleteChannels([channelId]),
        );
      }
    },
  };

  private async addFolders(folderIds: string[]): Promise<void> {
    const { folders } = await this.access.getApi().getFolders({ folderIds });
    if (this.props) showFolders(folders, this.props.dispatch);
  }
}
