/*
 * Toggles the star of a board and words the outcome by the state before the toggle: a board with
 * `isStarred` true gets `toast-unstar` on success and `toast-unstar-failed` otherwise.
 */
import { askFor } from '#common/ask-for';
import { actions, type BoardInfo, makePerformer, type Performing } from '#core';
import { orFullDrive } from '../../account/drives/full-drive';
import { T } from '../../i18n';
import { truncate } from '../../kit';

/** Gives the board a star, or takes it away. */
export function starBoard(store: Performing, board: BoardInfo): void {
  const boardName = truncate(board.boardName || T('default-untitled'));
  const { isStarred } = board;
  askFor(store, actions.channel.sagaToggleStarOfBoard(board), {
    done: T(isStarred ? 'toast-unstar' : 'toast-star', { boardName }),
    failed: orFullDrive(T(isStarred ? 'toast-unstar-failed' : 'toast-star-failed', { boardName })),
  });
}

export const useOnStarBoardPress = makePerformer(starBoard);
