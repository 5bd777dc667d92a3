/*
 * Binds the shared `BegunSignIn` to the sign-in time that `StorageManager` keeps.
 */
import { BegunSignIn } from '#common/sign-in/begun-sign-in';
import { StorageManager } from './storage-manager';

export const begunSignIn = new BegunSignIn({
  read: StorageManager.getBegunSignInTime,
  write: StorageManager.saveBegunSignInTime,
});
