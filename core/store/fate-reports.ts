import type { ActionOf } from './actions';
import type { UserBoardActions } from './vocabulary/session';

/** What the live session tells of boards that go to the trash, come back, or are gone. */
export const fateReports = [
  'SAGA_ON_USER_BOARD_UPDATE',
  'SAGA_ON_TEAM_DELETE_BOARD',
  'SAGA_ON_TEAM_UNDELETE_BOARD',
  'SAGA_ON_TEAM_HARD_DELETE_BOARD',
] as const;
export type FateReport = ActionOf<(typeof fateReports)[number]>;

const deletions: UserBoardActions[] = ['softDelete', 'hard_delete', 'delete_template', 'unshared'];

export const reportedBoard = (report: FateReport): string =>
  'board' in report ? report.board.boardId : report.boardId;

/** Whether the report says that the board is gone, or that it is back; others say nothing of it. */
export function isGoneBy(report: FateReport, boardId: string): boolean | undefined {
  if (reportedBoard(report) !== boardId) return undefined;
  if (report.type !== 'SAGA_ON_USER_BOARD_UPDATE') {
    return report.type !== 'SAGA_ON_TEAM_UNDELETE_BOARD';
  }
  if (deletions.includes(report.action)) return true;
  return report.action === 'recover' ? false : undefined;
}
