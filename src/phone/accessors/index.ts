/** Through these the phone's pages read and change the state. */

export { PhoneEventNames } from './events';
export { useOnOpenBoardId } from './open-board';
export { useStartLogin } from './start-login';
export * from './state';
export * from './threads';
