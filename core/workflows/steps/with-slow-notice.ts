import { cancel, type SagaGenerator } from 'typed-redux-saga';
import { forkOnSlowRequest } from '../../store/slow-request';
import { tidily } from './tidily';

/** Waits for a request and tells the user when it takes long. */
export const withSlowNotice = <Reply>(request: SagaGenerator<Reply>) =>
  tidily(function* () {
    const notice = yield* forkOnSlowRequest();
    try {
      return yield* request;
    } finally {
      yield* cancel(notice);
    }
  });
