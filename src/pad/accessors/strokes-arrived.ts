import { delay, duringSignIn } from '#core';
import { offlineModule } from '#native/offline';
import { reconnectSocket } from './account/recovery';

/** Milliseconds that the last strokes may take to the service. */
const PATIENCE = 10_000;
const PAUSE = 250;

/**
 * Connects again where the session has stopped, and answers whether the service has come to know all
 * that the user has drawn on a board. `onWait` is called if that takes time.
 */
export async function strokesArrived(boardId: string, onWait?: () => void): Promise<boolean> {
  for (let waited = 0; await offlineModule.hasUnsentSteps?.(boardId); waited += PAUSE) {
    if (waited >= PATIENCE) return false;
    if (waited === 0) onWait?.();
    reconnectSocket();
    await delay(PAUSE);
  }
  return true;
}

/** For what the service makes of a board: nobody is to get that without their last strokes. */
export async function ensureStrokesArrived(boardId: string): Promise<void> {
  if (!(await strokesArrived(boardId))) throw new Error('The service lacks the last strokes.');
}

/** The same for what the service is to copy: nothing is copied for a user who has signed out meanwhile. */
export const canBeCopied = (boardId: string, onWait?: () => void): Promise<boolean> =>
  duringSignIn(() => strokesArrived(boardId, onWait)).catch(() => false);
