export type { ThrottledAction } from './forwarding';
export { rootSagas } from './root-sagas';
export { whenDisconnected } from './sources';
export { plimThrottle } from './watcher';
export { errorOf, isTriedAgain } from './workflow';
