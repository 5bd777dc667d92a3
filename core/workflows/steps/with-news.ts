import { cancel, fork, type SagaGenerator, take } from 'typed-redux-saga';
import type { AppAction } from '../../store/actions';
import type { AppState } from '../../store/state';
import { readState } from './state';

/**
 * Waits for a list, and notes which changes of these types are made meanwhile to the one on the
 * screen. The reply may be older than they are, so that whoever shows it has to make them again.
 */
export function* withNews<Reply>(
  request: SagaGenerator<Reply>,
  types: AppAction['type'][],
  isOnScreen: (state: AppState) => boolean,
): SagaGenerator<{ reply: Reply; news: AppAction[] }> {
  const news: AppAction[] = [];
  const listener = yield* fork(function* () {
    while (true) {
      const change = yield* take<AppAction>(types);
      if (isOnScreen(yield* readState())) news.push(change);
    }
  });
  try {
    return { reply: yield* request, news };
  } finally {
    yield* cancel(listener);
  }
}
