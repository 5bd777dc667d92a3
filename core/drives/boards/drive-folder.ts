/*
 * Wraps one folder record of a drive's list in an object whose name and deleted mark can change,
 * and turns it back into a plain record or into a channel.
 */
import type { ChannelInfo } from '../../model/channels/channel-info';
import type { FolderEntry } from './index-data';

export class DriveFolder {
  readonly userId: FolderEntry['userId'];
  readonly folderId: FolderEntry['folderId'];
  folderName: FolderEntry['folderName'];
  isDeleted: FolderEntry['isDeleted'];
  readonly source: FolderEntry['source'];
  readonly order: FolderEntry['order'];

  constructor({ userId, folderId, folderName, isDeleted, source, order }: FolderEntry) {
    this.userId = userId;
    this.folderId = folderId;
    this.folderName = folderName;
    this.isDeleted = isDeleted;
    this.source = source;
    this.order = order;
  }

  /**
   * Keys keep the order of the record type: lists are compared as JSON text, where another order
   * would count as a change.
   */
  toData(): FolderEntry {
    const { userId, folderId, folderName, isDeleted, source, order } = this;
    return { userId, folderId, folderName, isDeleted, source, order };
  }

  toChannel(): ChannelInfo {
    return {
      channelId: this.folderId,
      name: this.folderName,
      type: 'folder',
      visible: !this.isDeleted,
      isCreator: true,
      permission: 'write',
    };
  }
}
