export * from './constants';
export { DriveRequestError } from './drive-request-error';
export { Dir, RFile, RImageFile } from './entries';
export { OneDriveDir, OneDriveRFile, OneDriveRImageFile } from './onedrive-entries';
