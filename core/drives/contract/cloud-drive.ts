/*
 * Handles the part of a cloud drive that does not depend on its provider: a subclass hands over
 * its client and traits, and implements the calls that list, read and write. Saving and updating
 * choose between folder and file, or content and name, and pass the work to protected hooks.
 * Uploads, replacements, renames and deletions run through one wrapper that turns the client's
 * conflict errors into CONFLICT_FILE. Entries built here carry the drive itself as their api.
 */
import type { TokenSource } from '../../base/async/token-source';
import type { AnyBlob } from '../../base/files/any-blob';
import {
  DEFAULT_IMAGE_HEIGHT,
  DEFAULT_IMAGE_WIDTH,
  type DriveModes,
  defaultDriveMode,
  defaultMimeTypeFilter,
} from '../../model/drives/constants';
import type { DirOpenOptions, DirPage, LFile } from '../../model/drives/drive';
import { Dir, type FileFields, RFile, RImageFile } from '../../model/drives/entries';
import type { ProviderApp } from '../../model/drives/providers';
import {
  CONFLICT_FILE,
  type FileChange,
  FOLDER_TYPE,
  type NetDriveInterface,
  type NetDriveSetupConfig,
} from './net-drive-interface';
import type { TokenAuthedRequester } from './token-authed-requester';
import {
  ensureStored,
  type KnownFile,
  type Saving,
  type StoredFile,
  type UploadedFile,
} from './upload-session';

export const PDF_TYPE = 'application/pdf';

interface DriveTraits {
  provider: ProviderApp;
  rootId: string;
  collections?: readonly DriveModes[];
  /** The documents that the provider turns into PDF files: they are listed wherever those are. */
  pdfTypes?: readonly string[];
  /** Where folders have a type that must be asked for like any other. */
  folderType?: string;
}

/** What the clients of all providers do alike. */
type DriveClient = TokenAuthedRequester & {
  fileDelete(fileId: string, known?: KnownFile): Promise<void>;
};

/**
 * The constructor that cloneWithNewConfig relies on: a concrete drive must take the token source
 * and the configuration in this order.
 */
type DriveClass<Client extends DriveClient> = new (
  tokenSrc: TokenSource,
  config: NetDriveSetupConfig,
) => CloudDrive<Client>;

/** What the drives of all providers have in common; how to talk to one is its own affair. */
export abstract class CloudDrive<Client extends DriveClient = DriveClient>
  implements NetDriveInterface
{
  readonly client: Client;
  readonly setupConfig: NetDriveSetupConfig;
  readonly mimeTypeFilter: readonly string[];
  readonly driveMode: DriveModes;
  readonly keyword: string;
  /**
   * Not readonly, because cloneWithNewConfig overwrites it on the clone.
   */
  collections: readonly DriveModes[];
  private readonly traits: DriveTraits;

  constructor(client: Client, config: NetDriveSetupConfig, traits: DriveTraits) {
    const { mimeTypeFilter = defaultMimeTypeFilter, driveMode, keyword } = config;
    const { collections = [], pdfTypes = [], folderType } = traits;
    this.client = client;
    this.setupConfig = config;
    // With the filter [PDF_TYPE], pdfTypes ['a'] and folderType 'f' this gives [PDF_TYPE, 'f',
    // 'a']. Without PDF_TYPE in the filter, 'a' stays out, but 'f' is still added.
    this.mimeTypeFilter = [
      ...mimeTypeFilter,
      ...(folderType ? [folderType] : []),
      ...(mimeTypeFilter.includes(PDF_TYPE) ? pdfTypes : []),
    ];
    this.driveMode = driveMode ?? defaultDriveMode;
    this.keyword = keyword ?? '';
    this.collections = collections;
    this.traits = traits;
  }

  get provider(): ProviderApp {
    return this.traits.provider;
  }

  get token(): Promise<string> {
    return this.client.token;
  }

  get account(): string | undefined {
    return this.client.tokenSrc.account;
  }

  get rootDir(): Dir {
    return this.dir(this.traits.rootId, '');
  }

  cloneWithNewConfig(config: NetDriveSetupConfig): CloudDrive<Client> {
    // The constructor of the running instance makes the clone the same concrete drive. The cast
    // hides a differing constructor signature from the compiler. The configuration is replaced,
    // not merged, so a keyword left out becomes ''.
    const clone = new (this.constructor as DriveClass<Client>)(this.client.tokenSrc, config);
    // Taken from the instance and not from the traits, so that a list assigned after construction
    // survives cloning.
    clone.collections = this.collections;
    return clone;
  }

  async init(): Promise<boolean> {
    return true;
  }

  canOpenAsPDF({ contentType }: Pick<RFile, 'contentType'>): boolean {
    return this.traits.pdfTypes?.includes(contentType) === true;
  }

  /**
   * A folder needs no file blob, since it branches off before ensureStored. Errors of createFolder
   * pass through unchanged, as only the file branch is wrapped in tellConflict.
   */
  async savefile(parentId: string, file: LFile & Saving): Promise<Dir | RFile> {
    const { name, contentType } = file;
    if (contentType === FOLDER_TYPE) {
      return this.dir(await this.createFolder(parentId, name, file), name);
    }
    // Throws a TypeError before any request when the content lies in memory.
    const stored = ensureStored(file);
    const uploaded = await this.tellConflict(this.uploadNew(parentId, stored));
    const { size } = stored.blob;
    // Identifier and revision come from the drive; name, type and size are those that were sent.
    // The time of change is not asked for and stays 0.
    return new RFile({ api: this, ...uploaded, name, contentType, size, lastModifiedAt: 0 });
  }

  /**
   * The blob decides: { name: 'b' } ends in rename, while the same with a blob ends in replace,
   * even if the blob has no bytes. The empty id and type only complete the StoredFile; the file to
   * write is named by fileId.
   */
  async updatefile(fileId: string, change: FileChange, parentId?: string): Promise<UploadedFile> {
    const { id = '', contentType = '', blob } = change;
    return this.tellConflict(
      blob
        ? this.replace(fileId, ensureStored({ ...change, id, contentType, blob }), parentId)
        : this.rename(fileId, change, parentId),
    );
  }

  deletefile(fileId: string, known?: KnownFile): Promise<void> {
    return this.tellConflict(this.client.fileDelete(fileId, known));
  }

  abstract opendir(dir: Dir, options?: DirOpenOptions): Promise<DirPage>;
  abstract openfile(file: RFile): Promise<AnyBlob>;
  abstract openAsPDF(file: RFile): Promise<AnyBlob>;
  abstract copyfile(parentId: string, fileId: string, name: string): Promise<string>;

  /** Yields the identifier of the folder. */
  protected abstract createFolder(parentId: string, name: string, saving: Saving): Promise<string>;
  protected abstract uploadNew(parentId: string, file: StoredFile): Promise<UploadedFile>;
  protected abstract replace(
    id: string,
    file: StoredFile,
    parentId?: string,
  ): Promise<UploadedFile>;
  protected abstract rename(
    id: string,
    change: FileChange,
    parentId?: string,
  ): Promise<UploadedFile>;

  /**
   * Takes work that has already begun. It rejects with the bare string, not an Error, so callers
   * must compare the value.
   */
  private async tellConflict<Result>(writing: Promise<Result>): Promise<Result> {
    try {
      // Without await here, a rejection would leave the method past the catch.
      return await writing;
    } catch (error) {
      throw this.client.isConflict(error) ? CONFLICT_FILE : error;
    }
  }

  protected isRoot({ id }: Pick<Dir, 'id'>): boolean {
    return id === this.traits.rootId;
  }

  /**
   * The fields are spread before api, id and name, so they can't replace these.
   */
  protected dir(id: string, name: string, fields: { lastModifiedAt?: number } = {}): Dir {
    return new Dir({ lastModifiedAt: 0, ...fields, api: this, id, name });
  }

  /** A listed file; pictures whose size nobody tells get a usual one. */
  protected file(fields: Omit<FileFields, 'api'>, size?: { width?: number; height?: number }) {
    if (!fields.contentType.startsWith('image')) return new RFile({ ...fields, api: this });
    // Each side falls back on its own: { width: 800 } keeps 800 and gets the usual height.
    const { width = DEFAULT_IMAGE_WIDTH, height = DEFAULT_IMAGE_HEIGHT } = size ?? {};
    return new RImageFile({ ...fields, api: this, width, height });
  }
}
