/*
 * Keeps the folders of a user in the device's tables. The operations each run within a single read
 * or change of the database, and offlineModule merges them with those for boards and pages.
 * Deleting a folder also moves boards, so both tables are written in the same change.
 */
import type { OfflineModule } from '#native/offline';
import type { BoardDatabase } from './board-database';
import { isInSpace } from './smart-channels';
import { toTrash } from './trash';

export const folderOperations = (database: BoardDatabase) =>
  ({
    listFolders: (userId, teamId, sources) =>
      database.read(async ({ folders }) => {
        const inSpace = isInSpace(teamId);
        const listed = (await folders.all()).filter(
          (folder) => sources.includes(folder.source) && inSpace(folder),
        );
        return listed.sort((a, b) => (a.order ?? 0) - (b.order ?? 0));
      }, userId),

    insertFolders: (userId, given) =>
      database.change(async ({ folders }) => {
        folders.put(given);
        return given;
      }, userId),

    /** Boards of the device go to the trash with their folder; the service cares for its own. */
    deleteFolders: (folderIds) =>
      database.change(async ({ folders, boards }) => {
        folders.delete(folderIds);
        const orphans = (await boards.all()).filter(
          ({ source, folderId = '' }) => source !== 'plim' && folderIds.includes(folderId),
        );
        // Clearing the folder keeps a board that is restored later from naming a folder that is
        // gone.
        boards.put(orphans.map((board) => ({ ...toTrash(board), folderId: '' })));
      }),

    renameFolder: (folderId, folderName) =>
      database.change(({ folders }) =>
        folders.update([folderId], (folder) => ({ ...folder, folderName })),
      ),

    // With b and a given in this order, b gets 0 and a gets 1; folders that are not named keep
    // their number.
    reorderFolders: (userId, _source, folderIds) =>
      database.change(
        ({ folders }) =>
          folders.update(folderIds, (folder) => ({
            ...folder,
            order: folderIds.indexOf(folder.folderId),
          })),
        userId,
      ),
  }) satisfies Partial<OfflineModule>;
