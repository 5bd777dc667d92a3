/** Through these the tablet's views read and change the state. */

export { useConnectedApps, useIsDarkMode } from '#core';
export { useAppThemeDesign, useThemeDesign } from '../components/theme';
export * from './account/auth-state';
export { useAuthIpadUser, useGetDeviceTokenAndId } from './account/device-user';
export { useRecoverHandler } from './account/recovery';
export { authenticate, fetchTeams } from './account/sign-in';
export { useSignOut } from './account/sign-out';
export { useUpdateAppVersionState } from './app-version';
export * from './link-tokens';
export { useLinkedBoards } from './linked-boards';
export * from './open-board';
export * from './pointer';
export { useToastRequestError } from './request-failures';
export * from './state/boards';
export * from './state/canvas';
export * from './state/interface';
export * from './state/window';
export { useBusEvent } from './use-bus-event';
