/** Through these the phone's pages read and change the state. */

export { isOldAppInstalled, useUpdateVersionStateWithAppVersion } from './app-version';
export { PhoneEventNames } from './events';
export { useExportBoard2PDF } from './export-pdf';
export { useOnOpenBoardId } from './open-board';
export { getSocketProps, useAllState } from './socket-props';
export { noteSignIns, useStartLogin, useTryLogin } from './start-login';
export * from './state';
export { createThreadProto } from './thread-proto';
export * from './threads';
