/*
 * Turns folder messages from the live connection into saga actions, one dispatch at most per
 * message. The base class subscribes the names in the listener table and calls a listener only
 * while props are set. The folder id comes from the enclosing event, the details from the message
 * itself. Nothing is kept here between events.
 */
import type { ChannelPermissions, FolderShareTypes } from '../../model/channels/channel-info';
import { UserTypes } from '../../model/people/user-profile';
import { trigger } from '../../store/actions/trigger';
import { LiveEventHandler, type LiveListeners } from './live-event-handler';

/** Changes of the folders that the user may see, and of who else may see them. */
export class FolderEventHandler extends LiveEventHandler {
  protected readonly listeners: LiveListeners = {
    /** A field that is empty has not changed. */
    update_folder: ({ dispatch }, update, folderEvent) => {
      const name = update.getFolderName();
      // Counted in seconds, while Date takes milliseconds: 90 becomes 90000, or 00:01:30 after the
      // epoch.
      const seconds = update.getLastEditAt();
      const shareType = update.getShareType() as FolderShareTypes | '';
      // Spreading '' or 0 adds no key, so a message with just a new name sends { name } and cannot
      // blank the other fields.
      dispatch(
        trigger.sagaOnUpdateFolder(folderEvent.getFolderId(), {
          ...(name && { name }),
          ...(seconds && { lastEditAt: new Date(seconds * 1000).toISOString() }),
          ...(shareType && { shareType }),
        }),
      );
    },
    add_boards_to_folder: ({ dispatch }, added, folderEvent) =>
      dispatch(trigger.sagaOnAddBoardsToFolder(folderEvent.getFolderId(), added.getBoardIdsList())),
    delete_boards_from_folder: ({ dispatch }, deleted, folderEvent) =>
      dispatch(
        trigger.sagaOnDeleteBoardsFromFolder(folderEvent.getFolderId(), deleted.getBoardIdsList()),
      ),

    share_folder_to_user: ({ dispatch }, sharedFolder, folderEvent) => {
      const user = sharedFolder.getUser();
      // Without a user there is no id to share with, so the message is dropped.
      if (!user) return;
      dispatch(
        trigger.sagaOnShareFolderToUser(folderEvent.getFolderId(), {
          userId: user.getUserId(),
          avatarUrl: user.getAvatarUrl(),
          displayName: user.getDisplayName(),
          email: user.getEmail(),
          permission: user.getPerm() as ChannelPermissions,
          userType: UserTypes.NORMAL,
          isCreator: false,
        }),
      );
    },
    unshare_folder_from_user: ({ dispatch }, unsharedFolder, folderEvent) =>
      dispatch(
        trigger.sagaOnUnshareFolderFromUser(folderEvent.getFolderId(), unsharedFolder.getUserId()),
      ),
  };
}
