import { type ChannelInfo, ChannelPermissions } from '#core';
import { type FolderRecord, offlineModule } from '#native/offline';
import { dataToFolder } from '../database/records';
import type { Fetcher } from './fetcher';

export const FoldersFetcher: Fetcher<ChannelInfo, FolderRecord> = {
  name: 'FoldersFetcher',
  answersAfterSaving: () => true,

  toData: (folder, { userId, source }, place) => ({
    folderId: folder.channelId,
    folderName: folder.name,
    source,
    creatorId: folder.isCreator ? userId : undefined,
    isFolderDeleted: !folder.visible,
    isStarred: folder.isStarred ?? false,
    lastEditAt: String(folder.lastEditAt ?? ''),
    order: place,
    teamId: folder.teamId ?? '',
    shareType: folder.shareType ?? '',
    sharePermission: folder.sharePermission ?? ChannelPermissions.WRITE,
  }),
  idOf: ({ folderId }) => folderId,

  toResponse: (folders, userId) =>
    folders
      .toSorted((a, b) => (a.order ?? 0) - (b.order ?? 0))
      .map((folder) => dataToFolder(userId, folder))
      .filter(({ visible }) => visible),

  save: async (listed, gone) =>
    Promise.all([
      gone.length > 0 && offlineModule.deleteFolders(gone.map(({ folderId }) => folderId)),
      listed.length > 0 && offlineModule.insertFolders('', listed),
    ]),
};
