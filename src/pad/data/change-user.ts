import { addLocalOrDriveApi, LocalApi, resetLocalOrDriveApi, Sources } from '#core';
import { dataController } from './data-center';
import { OfflineModule } from './database';

/**
 * Makes the device's boards those of the user. Nothing may be listed for them before: it would be
 * kept, and answered, as somebody else's.
 */
export function changeUser(userId: string): void {
  resetLocalOrDriveApi();
  dataController.onUserIdChanged(userId);
  const offlineModule = new OfflineModule({ userId, source: Sources.LOCAL });
  addLocalOrDriveApi(Sources.LOCAL, new LocalApi({ userId, offlineModule }));
}
