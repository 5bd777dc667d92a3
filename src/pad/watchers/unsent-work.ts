import { useEffect } from 'react';
import {
  type DriveSource,
  getApi,
  hasUnsentChanges,
  isDriveSource,
  Log,
  makePerformer,
  useConnectedApps,
} from '#core';
import { useIsPlimApiValid } from '../accessors';
import { findDrive, registerDrive } from '../boards/sources/register-drive';
import { setUpDrive } from '../boards/sources/set-up-drive';
import { OfflineModule } from '../data/database';

const useSendRest = makePerformer(async ({ getState }, provider: DriveSource): Promise<void> => {
  const currentUser = () => getState().auth.result?.user.userId;
  const userId = currentUser();
  if (!userId || findDrive(provider, userId)) return;
  try {
    const boards = await new OfflineModule({ userId, source: provider }).listAllBoards(true);
    if (!boards.some(hasUnsentChanges)) return;
    // Nobody who has only just started the tablet is asked for consent: this fails without one.
    await getApi().getAppOAuthToken(provider);
    const netDrive = await setUpDrive(provider);
    if (currentUser() === userId) await registerDrive(netDrive, userId).listFolders();
  } catch (error) {
    Log.info('What was drawn waits until its drive is opened: ', error);
  }
});

/** What the tablet had not yet saved to a drive when it was last closed goes up without being opened. */
export function useUnsentWorkWatcher(): void {
  const { connectedApps } = useConnectedApps();
  const { isPlimApiValid } = useIsPlimApiValid();
  const sendRest = useSendRest();
  useEffect(() => {
    if (!isPlimApiValid) return;
    for (const { name } of connectedApps) if (isDriveSource(name)) void sendRest(name);
  }, [connectedApps, isPlimApiValid, sendRest]);
}
