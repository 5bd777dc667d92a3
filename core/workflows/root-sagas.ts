import type { SagaGenerator } from 'typed-redux-saga';
import { watchers } from './table';

/** Each store runs this once, as soon as it is built. */
export function* rootSagas(): SagaGenerator<void> {
  for (const [type, watch] of Object.entries(watchers)) {
    yield* (watch as (type: string) => SagaGenerator<unknown>)(type);
  }
}
