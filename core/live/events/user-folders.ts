import type { ApiAccess } from '../../api/api-access';
import { isPlimSource } from '../../model/boards/sources';
import { ChannelPermissions, FolderShareTypes } from '../../model/channels/channel-info';
import type { AppAction } from '../../store/actions';
import { channel } from '../../store/actions/channel';
import type { GuestSocketHandler } from '../session/guest-socket-handler';
import { showNewest } from '../show-newest';
import { isForUser } from './is-for-user';
import { LiveEventHandler, type LiveListeners } from './live-event-handler';
import { showFolders } from './show-folders';

/** Folders that enter or leave the user's list. */
export class UserEventHandler extends LiveEventHandler {
  private readonly session: GuestSocketHandler;
  private readonly access: ApiAccess;
  /**
   * Told of and not shown yet. One question is about all of them: were there one for each, every answer
   * that is shown would make the others ask again.
   */
  private readonly awaited = new Set<string>();

  constructor(session: GuestSocketHandler, access: ApiAccess) {
    super();
    this.session = session;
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
      props.dispatch(channel.sagaOnFoldersDeleted(folderIds));
      for (const folderId of folderIds) props.dispatch(() => this.withoutShare(folderId));
    },
  };

  /** A folder that a workspace can see may stay visible without the share. */
  private withoutShare(channelId: string): AppAction {
    const known = this.props?.channels.find((folder) => folder.channelId === channelId);
    return known?.shareType && known.shareType !== FolderShareTypes.PRIVATE
      ? channel.updateChannel({ channelId, sharePermission: ChannelPermissions.NONE })
      : channel.deleteChannels([channelId]);
  }

  private async addFolders(folderIds: string[]): Promise<void> {
    const isAsking = this.awaited.size > 0;
    for (const folderId of folderIds) this.awaited.add(folderId);
    // The answer under way is out of date by this news, and is asked for again with these.
    if (isAsking) return;
    const { userId } = this.props ?? {};
    try {
      await showNewest(
        {
          ask: () => this.access.getApi().getFolders({ folderIds: [...this.awaited] }),
          isWanted: () => this.props?.userId === userId,
          news: () => this.session.folderNews,
          show: ({ folders }) => (isPlimSource(this.props?.source) ? showFolders(folders) : []),
        },
        (make) => this.props?.dispatch(make),
      );
    } finally {
      this.awaited.clear();
    }
  }
}
