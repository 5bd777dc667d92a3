export { getCachePlimFilePath } from '#core';
export { getSavePlimFilePath, getValidFileName, rootDir } from './board-file-paths';
export { ImpOfflineModule as OfflineModule } from './imp-offline-module';
export { dataToBoard, dataToChannel, dataToFolder, dataToPage } from './records';
