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
  // Of the service's boards, too, it keeps what was listed last.
  for (const source of [Sources.LOCAL, Sources.PLIM]) {
    const offlineModule = new OfflineModule({ userId, source });
    addLocalOrDriveApi(source, new LocalApi({ userId, offlineModule }));
  }
}
