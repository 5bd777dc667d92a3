/*
 * Makes folder records for a drive's list, finds the private one and turns records into channels.
 * The private folder is known by its name alone, so lists already stored depend on that name
 * staying the same.
 */
import { genDriveUUID } from '../../api/sources/identifiers';
import type { ChannelInfo } from '../../model/channels/channel-info';
import type { ProviderType } from '../../model/drives/providers';
import type { DriveFolder, IndexData } from './index-data';

const PRIVATE_FOLDER = 'plim_private_folder';

interface Owner {
  userId: string;
  provider: ProviderType;
}

export const makeFolder = (
  { userId, provider }: Owner,
  folderName: string,
  isDeleted = false,
): DriveFolder => ({
  userId,
  folderId: genDriveUUID(provider),
  folderName,
  isDeleted,
  source: provider as DriveFolder['source'],
  order: 0,
});

/**
 * Being marked as deleted, the private folder becomes a channel with visible false; the default
 * one is visible.
 */
export const firstFolders = (owner: Owner): DriveFolder[] => [
  makeFolder(owner, PRIVATE_FOLDER, true),
  makeFolder(owner, 'Default Folder'),
];

/** Boards that are in no folder that people see. */
export function privateFolderOf({ folders }: Pick<IndexData, 'folders'>): string {
  const folder = folders.find(({ folderName }) => folderName === PRIVATE_FOLDER);
  if (folder) return folder.folderId;
  // A list that is not read yet has no folders, so asking too early ends here too.
  throw new Error(`Cannot find private folder from folder list: ${folders.length}`);
}

export const toChannel = ({ folderId, folderName, isDeleted }: DriveFolder): ChannelInfo => ({
  channelId: folderId,
  name: folderName,
  type: 'folder',
  visible: !isDeleted,
  isCreator: true,
  permission: 'write',
});
