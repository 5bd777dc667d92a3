/*
 * Joins the groups of operations into one module over a shared database, and adds the few that
 * concern the user. Signing in sets the current user at once and then starts two pieces of upkeep:
 * unsent steps are adopted, and what has expired in the trash is removed.
 */
import type { OfflineModule } from '#native/offline';
import type { FileStore } from '../files/file-store';
import { note } from '../log';
import { adoptUnsentSteps } from './adoption';
import type { BoardDatabase } from './board-database';
import { boardFileOperations } from './board-files';
import { boardOperations } from './boards';
import { channelOperations } from './channels';
import { folderOperations } from './folders';
import { pageOperations } from './pages';
import { removeExpired } from './trash';

/** The boards that a device keeps. */
export function offlineModule(database: BoardDatabase, files: FileStore): OfflineModule {
  return {
    ...channelOperations(database),
    ...folderOperations(database),
    ...boardOperations(database),
    ...pageOperations(database),
    ...boardFileOperations(database, files),

    insertUsers: (given) => database.change(async ({ users }) => users.put(given)),
    setCurrentUserId(userId) {
      database.currentUser = userId;
      // Neither change is awaited: the caller goes on at once, and a failure ends up in this
      // handler.
      const noteFailure = note('OfflineModule');
      database.change((tables) => adoptUnsentSteps(tables, userId)).catch(noteFailure);
      database.change(removeExpired).catch(noteFailure);
    },
    // The canvas is told of both by other ways.
    setCurrentBoardSource() {},
    async setNetStatus() {},
  };
}
