import type { SagaGenerator } from 'typed-redux-saga';
import { forkOnSlowRequest } from '../../store/slow-request';
import { meanwhile } from './meanwhile';

/** Waits for a request and tells the user when it takes long. */
export const withSlowNotice = <Reply>(request: SagaGenerator<Reply>) =>
  meanwhile(forkOnSlowRequest(), request);
