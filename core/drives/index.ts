export { accountOfCopy, hasUnsentChanges } from './boards/device-copy';
export { DriveApi } from './boards/drive-api';
export type { DriveSyncState } from './boards/events';
export { Box } from './box';
export {
  buildNetFileCompare,
  isNetDriveEqual,
  isNetDriveReuseable,
  type NetFileField,
} from './comparisons';
export type {
  LocalDriveAdapter,
  NetDriveInterface,
  NetDriveSetupConfig,
} from './contract/net-drive-interface';
export { findFullDrive, isRefused } from './contract/refusals';
export { Dropbox } from './dropbox';
export {
  DriveMimeTypeFilter,
  ImageReplaceMimeTypeFilter,
  RezirereMimeTypeFilter,
} from './file-types/filters';
export { GoogleDrive } from './google';
export { GoogleSearch } from './image-search/google-search';
export { LocalDrive } from './local/local-drive';
export { netDriveApi } from './net-drive-api';
export { OneDrive } from './onedrive';
export { MockNetDrive } from './sample/mock-net-drive';
