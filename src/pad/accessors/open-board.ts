import { actions, type BoardInfo, getApi, makePerformer, type Performing } from '#core';

export function openBoard({ dispatch }: Performing, board: BoardInfo): void {
  dispatch(actions.channel.setActiveBoard(board));
  // The canvas gets to show the board before the home uncovers it.
  setTimeout(() => dispatch(actions.ui.setHomeVisible(false)), 1);
}

export const useOnOpenBoard = makePerformer(openBoard);

interface BoardToOpen {
  boardId: string;
  /** Told the service's reason, or the error of the request. */
  onError?: (reason: unknown) => void;
}

export const useOnOpenBoardId = makePerformer(
  async (store, { boardId, onError }: BoardToOpen): Promise<void> => {
    try {
      const { board, state } = await getApi().openBoardByIdWithoutRelation(boardId);
      if (board) openBoard(store, board);
      else onError?.(state);
    } catch (error) {
      onError?.(error);
    }
  },
);
