/*
 * Turns listing, opening, copying and saving into calls of the Google drive client, and its
 * answers into the entries of the model. A listing runs from opendir through the query text to
 * fileList, and entryOf makes a Dir or an RFile of each file that comes back. Saving goes by size:
 * small content leaves in one request, larger content through an upload session that calls back
 * into the client for its address. The inherited driveMode, keyword and mimeTypeFilter together
 * shape what is listed, and init settles which collections are offered.
 */
import type { TokenSource } from '../../base/async/token-source';
import { getCachePath } from '../../base/files/cache-paths';
import { Log } from '../../base/logging/log';
import { DriveModes } from '../../model/drives/constants';
import type { DirOpenOptions, DirPage } from '../../model/drives/drive';
import { Dir, RFile } from '../../model/drives/entries';
import { providerApps } from '../../model/drives/providers';
import type { SessionSource } from '../contract/addressed-upload-session';
import { listIn, timeOf } from '../contract/answers';
import { CloudDrive } from '../contract/cloud-drive';
import type { FileChange, NetDriveSetupConfig } from '../contract/net-drive-interface';
import {
  type Saving,
  SINGLE_UPLOAD_LIMIT,
  type StoredFile,
  type UploadedFile,
} from '../contract/upload-session';
import { GOOGLE_FOLDER, GoogleDriveClient, type GoogleFile } from './google-drive-client';
import { GoogleUploadSession } from './google-upload-session';

/** Documents that the drive itself edits. */
export const googlePdfExportTypes: readonly string[] = [
  'application/vnd.google-apps.document',
  'application/vnd.google-apps.drawing',
  'application/vnd.google-apps.presentation',
  'application/vnd.google-apps.spreadsheet',
  'application/vnd.google-apps.jam',
];

/**
 * The drive answers with these fields and no others, so whatever entryOf reads must be named here.
 * A field left out is simply undefined: without headRevisionId, entries would carry no revision.
 * nextPageToken has to be named too, or a listing would end after its first page.
 */
const FIELDS =
  'nextPageToken,files(id,name,size,mimeType,thumbnailLink,trashed,imageMediaMetadata,owners,modifiedTime,sharedWithMeTime,headRevisionId)';

/** A text in a query: a backslash makes a quote inside it an ordinary sign. */
const quote = (text: string) => `'${text.replace(/[\\']/g, '\\$&')}'`;

export class GoogleDrive extends CloudDrive<GoogleDriveClient> {
  static readonly provider = providerApps.GOOGLE;

  constructor(tokenSrc: TokenSource, config: NetDriveSetupConfig) {
    super(new GoogleDriveClient(tokenSrc), config, {
      provider: GoogleDrive.provider,
      rootId: 'root',
      collections: [DriveModes.MY_DRIVE, DriveModes.SHARED_WITH_ME],
      pdfTypes: googlePdfExportTypes,
      folderType: GOOGLE_FOLDER,
    });
  }

  /**
   * Asks for team drives only to learn whether there is one: it stops at the first page that holds
   * any and drops the entries. A user without them gets the two own collections.
   */
  override async init(): Promise<boolean> {
    let page: DirPage | undefined;
    // A page may be empty although there are more.
    do page = await this.listTeamDrives(page?.pageToken);
    while (page.files.length === 0 && page.pageToken);
    const own = [DriveModes.MY_DRIVE, DriveModes.SHARED_WITH_ME];
    this.collections = page.files.length > 0 ? [...own, DriveModes.TEAM_DRIVE] : own;
    return true;
  }

  async opendir(dir: Dir, options: DirOpenOptions = {}): Promise<DirPage> {
    const { pageSize = 1000, pageToken } = options;
    const isTeams = this.driveMode === DriveModes.TEAM_DRIVE;
    // Team drives are not files, so the query below cannot list them. With a keyword the root goes
    // on to fileList instead, even in this mode.
    if (this.isRoot(dir) && isTeams && !this.keyword) return this.listTeamDrives(pageToken);

    const isSearch = this.isRoot(dir) && Boolean(this.keyword);
    const q = this._queryString(dir.id);
    Log.debug('Google drive query: ', q);
    // Inside a team's folder the drive returns nothing unless both flags are set. A search needs
    // them as well, because it uses the corpora 'allDrives'.
    const hasAllDrives = isTeams || Boolean(this.keyword);
    const { files, nextPageToken } = await this.client.fileList({
      q,
      fields: FIELDS,
      pageSize,
      pageToken,
      // Otherwise only those of a team's files are found that the user has opened before.
      corpora: isSearch ? 'allDrives' : 'user',
      supportsAllDrives: hasAllDrives,
      includeItemsFromAllDrives: hasAllDrives,
    });
    return { files: listIn(files).map((file) => this.entryOf(file)), pageToken: nextPageToken };
  }

  openfile(file: RFile) {
    return this.client.fileGetToPath(file, getCachePath());
  }

  openAsPDF(file: RFile) {
    return this.client.fileExportToPath(file, getCachePath());
  }

  copyfile(parentId: string, fileId: string, name: string): Promise<string> {
    return this.client.fileCopy(parentId, fileId, name);
  }

  protected createFolder(parentId: string, name: string, saving: Saving): Promise<string> {
    return this.client.fileCreateDir(parentId, name, saving);
  }

  protected async uploadNew(parentId: string, file: StoredFile): Promise<UploadedFile> {
    // A file of exactly SINGLE_UPLOAD_LIMIT bytes already goes by session.
    if (file.blob.size < SINGLE_UPLOAD_LIMIT) return this.client.fileCreateSmall(parentId, file);
    return this.uploadBySession(file, {
      open: () => this.client.fileCreate_Meta(parentId, file),
    });
  }

  protected async replace(id: string, file: StoredFile): Promise<UploadedFile> {
    if (file.blob.size < SINGLE_UPLOAD_LIMIT) return this.client.fileUpdateSmall(id, file);
    return this.uploadBySession(file, {
      open: () => this.client.fileUpdate_Meta(id, file),
      // Without a known revision there is nothing to compare, so the drive is not asked.
      check: async () => file.revision && this.client.conditionFor(id, file),
    });
  }

  protected rename(id: string, change: FileChange): Promise<UploadedFile> {
    // The change goes through the same call as small new content.
    return this.client.fileUpdateSmall(id, change);
  }

  /** What is asked of the files in a folder; with a keyword, of all there are. */
  _queryString(dirId: string): string {
    const isRoot = this.isRoot({ id: dirId });
    const types = this.mimeTypeFilter.map((type) => `mimeType = ${quote(type)}`);
    // The default place: the direct children of one folder. Below the root, keyword and mode have
    // no say, so a folder found by a search shows its own content.
    let place = `${quote(dirId)} in parents`;
    // At the root a keyword wins over the mode. The quoting matters here, as users type this text:
    // O'Neil becomes 'O\'Neil'.
    if (isRoot && this.keyword) place = `name contains ${quote(this.keyword)}`;
    else if (isRoot && this.driveMode === DriveModes.SHARED_WITH_ME) place = 'sharedWithMe = true';
    // For folder abc and the types image/png and application/pdf this gives: 'abc' in parents and
    // (mimeType = 'image/png' or mimeType = 'application/pdf') and trashed = false. The brackets
    // tie each type to both other conditions. They are written in any case, so the filter needs at
    // least one type.
    return `${place} and (${types.join(' or ')}) and trashed = false`;
  }

  private uploadBySession(file: StoredFile, source: SessionSource): Promise<UploadedFile> {
    // A session counts its offset and stalls for one file, so each upload gets a new one.
    return new GoogleUploadSession(this.client, file, source).upload();
  }

  private async listTeamDrives(pageToken?: string): Promise<DirPage> {
    const { drives, nextPageToken } = await this.client.driveList({ pageToken });
    // A team drive becomes a folder under its own id, so opening it leads back to opendir as an
    // ordinary parent.
    const files = listIn(drives).map(
      ({ id, name }) =>
        new Dir({ api: this, id, name, lastModifiedAt: 0, contentType: 'application/drive' }),
    );
    return { files, pageToken: nextPageToken };
  }

  private entryOf(file: GoogleFile): Dir | RFile {
    const { id, name, mimeType, thumbnailLink, imageMediaMetadata } = file;
    const lastModifiedAt = timeOf(file.modifiedTime);
    const sharedAt = timeOf(file.sharedWithMeTime);
    if (mimeType === GOOGLE_FOLDER)
      return new Dir({ api: this, id, name, lastModifiedAt, sharedAt });
    // Sizes arrive as text: '2048' becomes 2048 and '0' stays 0, while documents without a size
    // get SIZE_UNKNOWN.
    const size = file.size ? Number.parseInt(file.size, 10) : RFile.SIZE_UNKNOWN;
    const revision = file.headRevisionId;
    const common = { id, name, contentType: mimeType, size, lastModifiedAt, sharedAt, revision };
    const url = mimeType.startsWith('image') ? thumbnailLink : undefined;
    const entry = this.file({ ...common, url }, imageMediaMetadata);
    // The link came with the listing, so a thumbnail costs no further request; null means there is
    // none.
    entry.fetchThumbnail = async () => thumbnailLink ?? null;
    return entry;
  }
}
