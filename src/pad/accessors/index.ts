/** Through these the tablet's views read and change the state. */

export * from '#common/links/parse-accessible-link';
export * from '#common/links/use-incoming-links';
export * from './account/auth-state';
export {
  type DeviceRegistration,
  useAuthIpadUser,
  useGetDeviceTokenAndId,
} from './account/device-user';
export { useRecoverHandler } from './account/recovery';
export { returnHere } from './account/return-here';
export { authenticate, fetchTeams } from './account/sign-in';
export { useSignOut } from './account/sign-out';
export { useUpdateAppVersionState } from './app-version';
export { useAtRest, whenAtRest } from './at-rest';
export * from './events';
export { exactFuzzyMatchReg, fuzzyMatchReg } from './fuzzy-match';
export * from './links/initial-data';
export * from './links/link-tokens';
export { useLinkedBoards } from './links/linked-boards';
export * from './links/open-site-page';
export * from './open-board';
export * from './outside-touches';
export * from './preference';
export * from './request-failures';
export * from './session-settled';
export * from './state/boards';
export * from './state/canvas';
export * from './state/canvas-modes';
export * from './state/interface';
export { canBeCopied, ensureStrokesArrived, strokesArrived } from './strokes-arrived';
export * from './user-agent';
