import { cancel, fork, type SagaGenerator, take, takeEvery } from 'typed-redux-saga';
import { boardNews, folderNews, tellDevice, tellDeviceOfFolders } from './live-events/tell-device';
import { watchers } from './table';

/**
 * Each store runs this once, as soon as it is built. What was begun for a user ends with the sign-in;
 * the callers hear that it is lost.
 */
export function* rootSagas(): SagaGenerator<void> {
  while (true) {
    const watching = yield* fork(watchAll);
    yield* take('SET_AUTH_IDLE');
    yield* cancel(watching);
  }
}

function* watchAll(): SagaGenerator<void> {
  for (const [type, watch] of Object.entries(watchers)) {
    yield* (watch as (type: string) => SagaGenerator<unknown>)(type);
  }
  yield* takeEvery([...boardNews], tellDevice);
  yield* takeEvery([...folderNews], tellDeviceOfFolders);
}
