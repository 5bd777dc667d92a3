import { type AppState, type BoardInfo, getListedBoard } from '#core';

/** The records of boards, in the order of the identifiers. The open one need not be in the list. */
export const getKnownBoards = (state: AppState, boardIds: readonly string[]): BoardInfo[] =>
  [...new Set(boardIds)].flatMap((boardId) => {
    const { activeBoard } = state.channel;
    return getListedBoard(state, boardId) ?? (activeBoard.boardId === boardId ? activeBoard : []);
  });
