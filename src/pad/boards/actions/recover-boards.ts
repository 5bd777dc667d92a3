import { actions, type Performing } from '#core';
import { T } from '../../i18n';
import { showToast } from '../../kit';
import { showDriveToast } from '../sources/toast-if-drive';
import { getKnownBoards } from './known-boards';
import { makeMenuAction } from './menu-action';

/** Brings boards back from the trash. */
export function recoverBoards(store: Performing, boardIds: string[]): void {
  const boards = getKnownBoards(store.getState(), boardIds);
  if (boards.length === 0) return;
  const count = boards.length;
  showDriveToast(store, T(count === 1 ? 'toast-undeleting-board' : 'toast-undeleting-boards'));
  store.dispatch(
    actions.channel.sagaUndeleteBoards(boards, ({ errMsg }) => {
      if (errMsg !== 'success') showToast(T('toast-undeleting-failed', { count }));
    }),
  );
}

export const useOnRecoverBoardsClick = makeMenuAction(recoverBoards);
