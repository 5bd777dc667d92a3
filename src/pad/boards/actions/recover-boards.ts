/*
 * Resolves identifiers to known boards and asks for their return from the trash, with a toast for
 * progress and words for failure only. Unknown identifiers are skipped, and if none remain nothing
 * is asked or shown.
 */
import { askFor } from '#common/ask-for';
import { actions, type Performing } from '#core';
import { T } from '../../i18n';
import { showDriveToast } from '../sources/toast-if-drive';
import { getKnownBoards } from './known-boards';
import { makeMenuAction } from './menu-action';

/** Brings boards back from the trash. */
export function recoverBoards(store: Performing, boardIds: string[]): void {
  const boards = getKnownBoards(store.getState(), boardIds);
  if (boards.length === 0) return;
  const count = boards.length;
  showDriveToast(store, T(count === 1 ? 'toast-undeleting-board' : 'toast-undeleting-boards'));
  askFor(store, actions.channel.sagaUndeleteBoards(boards), {
    failed: T('toast-undeleting-failed', { count }),
  });
}

export const useOnRecoverBoardsClick = makeMenuAction(recoverBoards);
