import type { ApiAccess } from '../../api/api-access';
import { apiAccess } from '../../api/current-api';
import { untilAnswered } from '../../base/async/until-answered';
import { isPlimSource } from '../../model/boards/sources';
import { ChannelPermissions, FolderShareTypes } from '../../model/channels/channel-info';
import type { AppAction } from '../../store/actions';
import { channel } from '../../store/actions/channel';
import type { GuestSocketProps } from '../session/guest-socket-props';
import { isForUser } from './is-for-user';
import { LiveEventHandler, type LiveListeners } from './live-event-handler';
import { showFolders } from './show-folders';

interface FolderRequest {
  folderIds: string[];
  /** Something was told of them since, of which the answer may not know. */
  isOutdated: boolean;
}

/** Folders that enter or leave the user's list. */
export class UserEventHandler extends LiveEventHandler {
  private readonly access: ApiAccess;
  private requests: FolderRequest[] = [];

  constructor(access = apiAccess) {
    super();
    this.access = access;
  }

  protected readonly listeners: LiveListeners = {
    user_add_folders: (props, addFolders, _userEvent, envelope) => {
      if (!isForUser(props, envelope)) return;
      void this.addFolders(addFolders.getFolderIdsList());
    },
    user_delete_folders: (props, deleteFolders, _userEvent, envelope) => {
      if (!isForUser(props, envelope)) return;
      const folderIds = deleteFolders.getFolderIdsList();
      this.giveUp(folderIds);
      props.dispatch(channel.sagaOnFoldersDeleted(folderIds));
      for (const folderId of folderIds) props.dispatch(() => this.withoutShare(folderId));
    },
    team_delete_folder: (_props, deleted) => this.giveUp([deleted.getFolderId()]),
    // What was told before this connection may have got lost.
    welcome: () => {
      for (const request of this.requests) request.isOutdated = true;
    },
    update_folder: (_props, _update, event) => this.expectNews(event.getFolderId()),
    user_folder_action: (_props, action) => this.expectNews(action.getFolderId()),
  };

  override updateProps(props?: GuestSocketProps): void {
    if (!props) this.requests = [];
    super.updateProps(props);
  }

  /** An answer that is still on its way would bring them back. */
  private giveUp(folderIds: readonly string[]): void {
    for (const request of this.requests) {
      request.folderIds = request.folderIds.filter((id) => !folderIds.includes(id));
    }
  }

  private expectNews(folderId: string): void {
    for (const request of this.requests) {
      if (request.folderIds.includes(folderId)) request.isOutdated = true;
    }
  }

  /** A folder that a workspace can see may stay visible without the share. */
  private withoutShare(channelId: string): AppAction {
    const known = this.props?.channels.find((folder) => folder.channelId === channelId);
    return known?.shareType && known.shareType !== FolderShareTypes.PRIVATE
      ? channel.updateChannel({ channelId, sharePermission: ChannelPermissions.NONE })
      : channel.deleteChannels([channelId]);
  }

  private async addFolders(folderIds: string[]): Promise<void> {
    const request: FolderRequest = { folderIds, isOutdated: false };
    this.requests.push(request);
    const isWanted = () => this.requests.includes(request) && request.folderIds.length > 0;
    const ask = () => {
      request.isOutdated = false;
      return this.access.getApi().getFolders({ folderIds: request.folderIds });
    };
    let answer = await untilAnswered(ask, isWanted);
    while (answer && request.isOutdated) answer = await untilAnswered(ask, isWanted);

    this.requests = this.requests.filter((open) => open !== request);
    const wanted = answer?.folders.filter(({ channelId }) => request.folderIds.includes(channelId));
    const show = () => (isPlimSource(this.props?.source) ? showFolders(wanted ?? []) : undefined);
    if (wanted) this.props?.dispatch(show);
  }
}
