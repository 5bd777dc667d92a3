export { rootSagas } from './root-sagas';
export { plimThrottle } from './taking';
export type { ThrottledAction } from './wrapped-actions';
