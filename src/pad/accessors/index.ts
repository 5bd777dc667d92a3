/** Through these the tablet's views read and change the state. */

export * from './account/auth-state';
export { useAuthIpadUser, useGetDeviceTokenAndId } from './account/device-user';
export { useRecoverHandler } from './account/recovery';
export { authenticate, fetchTeams } from './account/sign-in';
export { useSignOut } from './account/sign-out';
export { useUpdateAppVersionState } from './app-version';
export * from './links/link-tokens';
export { useLinkedBoards } from './links/linked-boards';
export * from './open-board';
export { useToastRequestError } from './request-failures';
export * from './state/boards';
export * from './state/canvas';
export * from './state/interface';
