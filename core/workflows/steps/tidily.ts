import { call, type SagaGenerator } from 'typed-redux-saga';

/**
 * Carries out steps that tidy up by further steps. When a workflow is canceled, those would bring it
 * back to life if they were its own.
 */
export const tidily = <Result>(steps: () => SagaGenerator<Result>): SagaGenerator<Result> =>
  call(steps);
