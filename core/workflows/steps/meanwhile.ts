import type { Task } from 'redux-saga';
import { cancel, type SagaGenerator } from 'typed-redux-saga';
import { tidily } from './tidily';

/** Waits for a request. The task that `begin` gives goes on until then, and no longer. */
export const meanwhile = <Reply>(begin: SagaGenerator<Task>, request: SagaGenerator<Reply>) =>
  tidily(function* () {
    const task = yield* begin;
    try {
      return yield* request;
    } finally {
      yield* cancel(task);
    }
  });
