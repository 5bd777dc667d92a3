/*
 * Reports on imports, on the migration of the local cache and on offline work. Unlike reporters
 * with a picking function, several here spread the caller's object, so each field it holds at run
 * time is passed on.
 */
import type { ImportProvider } from '../../../model/drives/providers';
import type { ErrorMessage, ImportVia, OfflineEventAction } from '../event-values';
import { report, reportAndLog } from './report';

interface ImportedFile {
  provider?: ImportProvider;
  via?: ImportVia;
  fileId?: string;
  fileType?: string;
  fileSize?: number;
  boardId?: string;
  pageId?: string;
  /** Of a PDF, with the size of its first page. */
  pageCount?: number;
  coverWidth?: number;
  coverHeight?: number;
}

interface FailedImport {
  fileId?: string;
  errorMessage: ErrorMessage;
}

const reportImport = (properties: object) => report('Import', properties);
/**
 * Differs from `reportImport` only in the log entry; the event sent is the same.
 */
const reportImportAloud = (properties: object) =>
  reportAndLog('importReporter', 'Import', properties);

export const importReporter = {
  openFile: (file: ImportedFile) => reportImportAloud({ action: 'OPEN_FILE', ...file }),
  replaceImage: (file: ImportedFile) => reportImport({ action: 'REPLACE_IMAGE', ...file }),
  // Takes just the id, and `isSucceed` is set here, so an outcome cannot contradict its action.
  openFileOk: ({ fileId }: { fileId: string }) =>
    reportImportAloud({ action: 'OPEN_FILE_OK', fileId, isSucceed: true }),
  openFileError: ({ fileId, errorMessage }: FailedImport) =>
    reportImport({ action: 'OPEN_FILE_ERROR', fileId, isSucceed: false, errorMessage }),
  openDirError: ({ fileId, errorMessage }: FailedImport) =>
    reportImportAloud({ action: 'OPEN_DIR_ERROR', fileId, isSucceed: false, errorMessage }),
};

/**
 * `action` comes last, so a field of that name in `properties` cannot replace it. Spreading
 * undefined adds nothing, so the properties may be left out.
 */
const reportMigration = (action: string, properties?: object) =>
  reportAndLog('localCacheMigrationReporter', 'LocalCacheMigration', { ...properties, action });

export const localCacheMigrationReporter = {
  success: (properties?: object) => reportMigration('SUCCESS', properties),
  failed: (properties?: object) => reportMigration('FAILED', properties),
};

export const offlineReporter = {
  report: (properties: { action: OfflineEventAction } & Record<string, unknown>) =>
    report('Offline', properties),
};
