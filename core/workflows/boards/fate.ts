import type { SagaGenerator } from 'typed-redux-saga';
import type { BoardInfo } from '../../model/boards/board-info';
import { fateReports, isGoneBy } from '../../store/fate-reports';
import { failureOf } from '../steps/failure-of';
import { withNews } from '../steps/with-news';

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
