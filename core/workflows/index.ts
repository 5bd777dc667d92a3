export type { ThrottledAction } from './forwarding';
export { rootSagas } from './root-sagas';
export { plimThrottle } from './watcher';
