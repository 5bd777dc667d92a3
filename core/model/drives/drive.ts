import type { AnyBlob } from '../../base/files/any-blob';
import type { Dir, RFile } from './entries';
import type { ProviderType } from './providers';

export interface DirOpenOptions {
  noNeedThumbnail?: boolean;
  /** Entries wanted per page; a drive may give another number. */
  pageSize?: number;
  /** Continues a listing; the first page has none. */
  pageToken?: string;
}

export interface DirPage {
  files: (Dir | RFile)[];
  /** Empty or absent on the last page. */
  pageToken?: string;
}

/** What the entries of a drive ask of it. */
export interface EntryDrive {
  readonly provider: ProviderType;
  opendir(dir: Dir, options?: DirOpenOptions): Promise<DirPage>;
  openfile(file: RFile): Promise<AnyBlob>;
  /** Whether the file is read as a PDF that the drive makes of it. */
  canOpenAsPDF(file: RFile): boolean;
  openAsPDF(file: RFile): Promise<AnyBlob>;
}

/** A file with its content, picked on the device or about to be written to a drive. */
export interface LFile {
  id: string;
  name: string;
  contentType: string;
  blob: AnyBlob;
}

export interface OpenedNetFile extends LFile {
  provider: ProviderType;
}
