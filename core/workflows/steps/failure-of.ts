import type { SagaGenerator } from 'typed-redux-saga';

/** Hands back the error with which a request fails, in place of throwing it. */
export function* failureOf(request: SagaGenerator<unknown>) {
  try {
    yield* request;
    return undefined;
  } catch (error) {
    return { error };
  }
}
