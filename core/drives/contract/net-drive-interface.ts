import type { AnyBlob } from '../../base/files/any-blob';
import type { DriveModes, OauthPlatform } from '../../model/drives/constants';
import type { EntryDrive, LFile } from '../../model/drives/drive';
import type { Dir, RFile } from '../../model/drives/entries';
import type { ProviderType } from '../../model/drives/providers';
import type { KnownFile, Saving, UploadedFile, WriteCondition } from './upload-session';

/** Browses files of the device where a drive is expected. */
export interface LocalDriveAdapter {
  queryRoots(drive: EntryDrive): Promise<(Dir | RFile)[]>;
  queryChildren(
    drive: EntryDrive,
    dirId: string,
    mimeTypeFilter: readonly string[],
  ): Promise<(Dir | RFile)[]>;
  openFile(file: RFile): Promise<AnyBlob>;
}

/** What a drive is set up for. */
export interface NetDriveSetupConfig {
  provider: ProviderType;
  /** The files that are listed; folders always are. */
  mimeTypeFilter?: readonly string[];
  driveMode?: DriveModes;
  /** Searched for in the whole drive when its root is listed. */
  keyword?: string;
  /** Where the page that asks for consent is shown. */
  platform?: OauthPlatform;
  localDriveAdapter?: LocalDriveAdapter;
  /** "edit" refuses a consent that only allows reading. */
  requestPerm?: string;
}

/** A change of a file: another name, or another content when there is a blob. */
export type FileChange = Pick<LFile, 'name'> & Partial<LFile> & WriteCondition;

/** What every drive offers, whoever keeps the files. */
export interface NetDriveInterface extends EntryDrive {
  readonly setupConfig: NetDriveSetupConfig;
  readonly mimeTypeFilter?: readonly string[];
  readonly driveMode: DriveModes;
  readonly keyword?: string;
  /** The views that the drive offers for browsing. */
  readonly collections: readonly DriveModes[];
  readonly token: Promise<string>;
  readonly rootDir: Dir;
  /** The address of the account whose files these are, where that is known. */
  readonly account?: string;

  cloneWithNewConfig(config: NetDriveSetupConfig): NetDriveInterface;
  /** To be awaited before the first listing. */
  init(): Promise<boolean>;
  /** A new folder or file. */
  savefile(parentId: string, file: LFile & Saving): Promise<Dir | RFile>;
  /**
   * Rejects with "conflict_file" when the new name is taken, where a drive knows such a thing, or when
   * the file is no longer as the change expects it.
   */
  updatefile(fileId: string, change: FileChange, parentId?: string): Promise<UploadedFile>;
  /** Yields the identifier of the copy. */
  copyfile(parentId: string, fileId: string, name: string): Promise<string>;
  /** Rejects with "conflict_file" when the file is no longer as it is known, if that is told. */
  deletefile(fileId: string, known?: KnownFile): Promise<unknown>;
}

export const CONFLICT_FILE = 'conflict_file';

export const FOLDER_TYPE = 'application/dir';
