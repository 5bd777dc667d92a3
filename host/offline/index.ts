import type { OfflineModule } from '#native/offline';
import type { FileStore } from '../files/file-store';
import { note } from '../log';
import { BoardDatabase } from './board-database';
import { boardFileOperations } from './board-files';
import { boardOperations } from './boards';
import { channelOperations } from './channels';
import { folderOperations } from './folders';
import { pageOperations } from './pages';
import { removeExpired } from './trash';

/** The boards that a device keeps, in a database of the browser. */
export function offlineModule(device: string, files: FileStore): OfflineModule {
  const database = new BoardDatabase(`${device}/boards`);
  return {
    ...channelOperations(database),
    ...folderOperations(database),
    ...boardOperations(database),
    ...pageOperations(database),
    ...boardFileOperations(database, files),

    insertUsers: (given) => database.change(async ({ users }) => users.put(given)),
    setCurrentUserId(userId) {
      database.currentUser = userId;
      database.change(removeExpired).catch(note('OfflineModule'));
    },
    // The canvas takes no content from the service yet, so neither makes a difference.
    setCurrentBoardSource() {},
    async setNetStatus() {},
  };
}
