import { groupBy } from '../../base/group-by';
import type { BoardInfo } from '../../model/boards/board-info';

export interface TeamBoards {
  teamId?: string;
  boards: BoardInfo[];
}

/** The service takes boards of one team at a time. The groups stand in the order of their first board. */
export const groupBoardsByTeam = (boards: readonly BoardInfo[]): TeamBoards[] =>
  [...groupBy(boards, ({ teamId }) => teamId)].map(([teamId, boards]) => ({ teamId, boards }));

export const idsOf = (boards: readonly BoardInfo[]) => boards.map(({ boardId }) => boardId);
