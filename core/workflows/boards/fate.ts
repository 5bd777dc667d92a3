import type { SagaGenerator } from 'typed-redux-saga';
import type { BoardInfo } from '../../model/boards/board-info';
import type { ActionOf } from '../../store/actions';
import type { UserBoardActions } from '../../store/vocabulary/session';
import { failureOf } from '../steps/failure-of';
import { withNews } from '../steps/with-news';

/** What the live session tells of boards that go to the trash, come back, or are gone. */
export const fateReports = [
  'SAGA_ON_USER_BOARD_UPDATE',
  'SAGA_ON_TEAM_DELETE_BOARD',
  'SAGA_ON_TEAM_UNDELETE_BOARD',
  'SAGA_ON_TEAM_HARD_DELETE_BOARD',
] as const;
type FateReport = ActionOf<(typeof fateReports)[number]>;

const deletions: UserBoardActions[] = ['softDelete', 'hard_delete', 'delete_template', 'unshared'];

/** Whether the report says that the board is gone, or that it is back; others say nothing of it. */
export function isGoneBy(report: FateReport, boardId: string): boolean | undefined {
  const reported = 'board' in report ? report.board.boardId : report.boardId;
  if (reported !== boardId) return undefined;
  if (report.type !== 'SAGA_ON_USER_BOARD_UPDATE') {
    return report.type !== 'SAGA_ON_TEAM_UNDELETE_BOARD';
  }
  if (deletions.includes(report.action)) return true;
  return report.action === 'recover' ? false : undefined;
}

/**
 * Carries out what decides over boards. Gives those of which the live session has not told meanwhile:
 * its news is newer than the answer, and stands for one that got lost.
 */
export function* decideOver(
  boards: BoardInfo[],
  isDeletion: boolean,
  request: SagaGenerator<unknown>,
) {
  const { reply: failure, news } = yield* withNews(failureOf(request), fateReports, () => true);
  const untold = boards.filter(({ boardId }) =>
    news.every((report) => isGoneBy(report, boardId) === undefined),
  );
  const isDone = boards.every(({ boardId }) =>
    news.some((report) => isGoneBy(report, boardId) === isDeletion),
  );
  if (failure && !isDone) throw failure.error;
  return untold;
}
