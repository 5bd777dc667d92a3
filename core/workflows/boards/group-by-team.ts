import type { BoardInfo } from '../../model/boards/board-info';

export interface TeamBoards {
  teamId?: string;
  boards: BoardInfo[];
}

/** The service takes boards of one team at a time. The groups stand in the order of their first board. */
export function groupBoardsByTeam(boards: readonly BoardInfo[]): TeamBoards[] {
  const groups = new Map<string | undefined, BoardInfo[]>();
  for (const board of boards) {
    const group = groups.get(board.teamId);
    if (group) group.push(board);
    else groups.set(board.teamId, [board]);
  }
  return [...groups].map(([teamId, boards]) => ({ teamId, boards }));
}

export const idsOf = (boards: readonly BoardInfo[]) => boards.map(({ boardId }) => boardId);
