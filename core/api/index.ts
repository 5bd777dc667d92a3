export * from './analytics';
export { ApiAccess, type ApiMode } from './api-access';
export * from './current-api';
export type { ServiceClient } from './dispatch/api-dispatcher';
export { ApiDispatcher } from './dispatch/api-dispatcher';
export { answerDataCenterRequests } from './dispatch/data-center';
export { makePage } from './make-page';
export type { OperationName, Operations } from './operations';
export type { AppOAuthToken } from './operations/accounts/connected-apps';
export type { BoardUpdate } from './operations/boards/board-changes';
export type { BoardCreation, PdfBoardCreation } from './operations/boards/board-creation';
export type { PreparedFile } from './operations/boards/board-files';
export type { OpenedBoard } from './operations/boards/board-opening';
export type { BoardFolderInfo } from './operations/boards/board-sharing';
export type { PdfMeta } from './operations/files';
export { orMade } from './or-made';
export { PlimApi } from './plim-api';
export type { BoardList } from './records/board';
export type { UploadFile } from './request/body';
export {
  type ApiOptions,
  type ApiState,
  DEFAULT_REQUEST_TIMEOUT,
  type Reply,
} from './request/request-frame';
export { buildUrl } from './request/url';
export type { LocalOrDriveApi } from './sources/board-source';
export type { DeviceBoardStore } from './sources/device-board-store';
export {
  genDriveUUID,
  genOfflineUUID,
  getDefaultFolderId,
  getPrivateFolderId,
} from './sources/identifiers';
export { LocalApi } from './sources/local-api';
export { OfflineApi } from './sources/offline-api';
