import { actions, type BoardInfo, getApi, makePerformer } from '#core';

interface BoardToOpen {
  boardId: string;
  /** An answer that nobody waits for any more changes nothing. */
  isWanted?: () => boolean;
  /** Called before the board becomes the active one. */
  onSuccess?: (board: BoardInfo) => void;
  /** Told the service's reason, or the error of the request. */
  onError?: (reason: unknown) => void;
}

/** The callback makes a board the active one if the service lets the user see it. */
export const useOnOpenBoardId = makePerformer(
  async ({ dispatch }, { boardId, isWanted, onSuccess, onError }: BoardToOpen): Promise<void> => {
    try {
      const { board, state } = await getApi().openBoardByIdWithoutRelation(boardId);
      if (isWanted?.() === false) return;
      if (!board) {
        onError?.(state);
        return;
      }
      onSuccess?.(board);
      dispatch(actions.channel.setActiveBoard(board));
    } catch (error) {
      if (isWanted?.() !== false) onError?.(error);
    }
  },
);
