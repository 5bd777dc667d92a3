import { cancel, type SagaGenerator } from 'typed-redux-saga';
import { forkOnSlowRequest } from '../../store/slow-request';

/** Waits for a request and tells the user when it takes long. */
export function* withSlowNotice<Reply>(request: SagaGenerator<Reply>): SagaGenerator<Reply> {
  const notice = yield* forkOnSlowRequest();
  try {
    return yield* request;
  } finally {
    yield* cancel(notice);
  }
}
