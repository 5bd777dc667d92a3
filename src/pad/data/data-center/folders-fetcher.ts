/*
 * Translates folders between a source's list and the device's records, and carries a new list over
 * to the device. A source's answer passes through the records as well, so online and offline lists
 * are sorted and filtered alike. Saving comes before answering here, unlike lists that are kept in
 * the background.
 */
import { type ChannelInfo, ChannelPermissions, isDriveSource } from '#core';
import { type FolderRecord, offlineModule } from '#native/offline';
import { dataToFolder } from '../database/records';
import type { Fetcher } from './fetcher';

/**
 * A drive's list always names its folders: one that is missing there belongs to another account, whose
 * boards may still wait on the device.
 */
async function removeFolders(gone: readonly FolderRecord[]): Promise<void> {
  // Folders that are marked already are not written again.
  const hidden = gone
    .filter(({ source, isFolderDeleted }) => isDriveSource(source) && !isFolderDeleted)
    .map((folder) => ({ ...folder, isFolderDeleted: true }));
  const deleted = gone.filter(({ source }) => !isDriveSource(source));
  if (hidden.length > 0) await offlineModule.insertFolders('', hidden);
  if (deleted.length > 0)
    await offlineModule.deleteFolders(deleted.map(({ folderId }) => folderId));
}

export const FoldersFetcher: Fetcher<ChannelInfo, FolderRecord> = {
  name: 'FoldersFetcher',
  answersAfterSaving: () => true,

  // A folder without `visible` becomes a deleted record, so callers with incomplete data have to
  // set it first, as the news of updated folders does.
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

  // Sorts by the place stored in `toData`, on a copy of the records. Folders that aren't visible
  // are dropped, even from the source's own answer.
  toResponse: (folders, userId) =>
    folders
      .toSorted((a, b) => (a.order ?? 0) - (b.order ?? 0))
      .map((folder) => dataToFolder(userId, folder))
      .filter(({ visible }) => visible),

  // Both can run at once, because `fetchList` counts as gone only records whose identifier is not
  // in the list.
  save: async (listed, gone) =>
    Promise.all([
      removeFolders(gone),
      listed.length > 0 && offlineModule.insertFolders('', listed),
    ]),
};
