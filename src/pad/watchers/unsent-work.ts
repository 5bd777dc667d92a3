import { useEffect } from 'react';
import {
  type DriveSource,
  EventBus,
  getApi,
  hasUnsentChanges,
  isDriveSource,
  Log,
  makePerformer,
  useActiveBoardId,
  useConnectedApps,
} from '#core';
import { useAuthState, useIsPlimApiValid } from '../accessors';
import { useSendLooks } from '../boards/settings/board-look';
import { findDrive, registerDrive } from '../boards/sources/register-drive';
import { setUpDrive } from '../boards/sources/set-up-drive';
import { OfflineModule } from '../data/database';
import { StorageManager } from '../data/settings';

/** The network may count as valid while the service can't be reached. */
const PAUSE = 30_000;

const useSendRest = makePerformer(async ({ getState }, provider: DriveSource): Promise<void> => {
  const currentUser = () => getState().auth.result?.user.userId;
  const userId = currentUser();
  if (!userId || findDrive(provider, userId)) return;
  try {
    const boards = await new OfflineModule({ userId, source: provider }).listAllBoards(true);
    const looks = Object.values(await StorageManager.getUnsentLooks(userId));
    const isAnyLeft =
      boards.some(hasUnsentChanges) || looks.some(({ source }) => source === provider);
    if (!isAnyLeft) return;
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
  const sendLooks = useSendLooks();
  useEffect(() => {
    if (!isPlimApiValid) return;
    for (const { name, email } of connectedApps) {
      if (!isDriveSource(name)) continue;
      EventBus.default.emit('drive_account_told', { provider: name, account: email });
      void sendRest(name).then(() => sendLooks(true));
    }
  }, [connectedApps, isPlimApiValid, sendRest, sendLooks]);
}

/** Sends looks of boards that got no answer, whether or not their boards are open. */
export function useUnsentLookWatcher(): void {
  const { userId } = useAuthState();
  const boardId = useActiveBoardId();
  const { isPlimApiValid } = useIsPlimApiValid();
  const sendLooks = useSendLooks();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each user has looks, and a board shows its own.
  useEffect(() => {
    void sendLooks(isPlimApiValid);
    if (!isPlimApiValid) return;
    const timer = setInterval(() => void sendLooks(true), PAUSE);
    return () => clearInterval(timer);
  }, [userId, boardId, isPlimApiValid, sendLooks]);
}
