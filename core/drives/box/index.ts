/*
 * Offers Box as a drive with folders, searches, thumbnails and uploads, on top of what CloudDrive
 * brings along. Listings come page by page and are turned into the application's own folders and
 * files, with the offset of the next page as the page token. Uploads go one of two ways depending
 * on size: a single request, or a session that sends parts. Requests themselves are left to
 * BoxClient.
 */
import type { TokenSource } from '../../base/async/token-source';
import type { AnyBlob } from '../../base/files/any-blob';
import { getCachePath } from '../../base/files/cache-paths';
import { readBlobAsDataUrl } from '../../base/files/read-blob';
import { Log } from '../../base/logging/log';
import type { DirOpenOptions, DirPage } from '../../model/drives/drive';
import { type Dir, RFile } from '../../model/drives/entries';
import { providerApps } from '../../model/drives/providers';
import { listIn, timeOf } from '../contract/answers';
import { CloudDrive } from '../contract/cloud-drive';
import type { FileChange, NetDriveSetupConfig } from '../contract/net-drive-interface';
import type { StoredFile, UploadedFile } from '../contract/upload-session';
import { mimeTypeOfFileName, UNKNOWN_TYPE } from '../file-types/mime-types';
import { BoxClient, type BoxItem, type BoxList, uploadedIn } from './box-client';
import { BoxUploadSession } from './box-upload-session';

/**
 * `etag` has to be among them, as it becomes the revision of the listed files.
 */
const FIELDS = 'id,name,type,size,etag,modified_at,owned_by';
/** Smaller files go up in one request; the drive opens no session for them. */
const SESSION_LIMIT = 20_000_000;
/** A search goes no further. */
const LAST_FOUND = 10_000;

export class Box extends CloudDrive<BoxClient> {
  static readonly provider = providerApps.BOX;

  constructor(tokenSrc: TokenSource, config: NetDriveSetupConfig) {
    super(new BoxClient(tokenSrc), config, { provider: Box.provider, rootId: '0' });
  }

  async opendir(dir: Dir, options: DirOpenOptions = {}): Promise<DirPage> {
    // The keyword counts at the root alone; a folder opened from the results is listed in full.
    const isSearch = this.isRoot(dir) && Boolean(this.keyword);
    const { entries, limit, offset, total_count } = await this.listPage(dir, options, isSearch);
    // Folders stay whatever the type filter says, while web links and files of other types are
    // left out. An answer without a list throws instead of passing for an empty folder.
    const files = listIn(entries).flatMap((item): (Dir | RFile)[] => {
      if (item.type === 'folder') {
        return [this.dir(item.id, item.name, { lastModifiedAt: timeOf(item.modified_at) })];
      }
      const contentType = mimeTypeOfFileName(item.name, UNKNOWN_TYPE);
      if (item.type !== 'file' || !this.mimeTypeFilter.includes(contentType)) return [];
      return [this.fileOf(item, contentType, options.noNeedThumbnail)];
    });
    // Reckoned from the drive's own limit and offset, not from `files`, which may be shorter after
    // filtering. With 1500 entries and a limit of 1000, the first page yields '1000' and the
    // second, at 2000, yields ''.
    const next = limit + offset;
    // In a search with a limit of 200, offset 9800 still leads on to '10000'; the page after that
    // is the last.
    const isLast = next >= total_count || (isSearch && next > LAST_FOUND);
    return { files, pageToken: isLast ? '' : String(next) };
  }

  openfile(file: RFile) {
    return this.client.rnDownloadToPath(file, getCachePath());
  }

  openAsPDF(): Promise<AnyBlob> {
    return Promise.reject('not implemented');
  }

  copyfile(parentId: string, fileId: string, name: string): Promise<string> {
    return this.client.fileCopy(parentId, fileId, name);
  }

  async thumbnailURL(fileId: string): Promise<string | null> {
    try {
      const size = { max_height: 128, max_width: 128 };
      return await readBlobAsDataUrl(await this.client.thumbnail(fileId, size));
    } catch (error) {
      // A missing picture must not spoil the listing, so failures, including one that isn't ready
      // in time, end as null.
      Log.debug('No thumbnail: ', error);
      return null;
    }
  }

  protected createFolder(parentId: string, name: string): Promise<string> {
    return this.client.createFolder(parentId, name);
  }

  protected uploadNew(parentId: string, file: StoredFile): Promise<UploadedFile> {
    // A file of exactly 20,000,000 bytes already goes up in parts.
    if (file.blob.size < SESSION_LIMIT) return this.client.uploadSmall(parentId, file);
    return this.uploadInParts(file, () => this.client.createUploadSession(parentId, file));
  }

  protected replace(id: string, file: StoredFile, parentId = ''): Promise<UploadedFile> {
    // Without a parentId the small upload doesn't mention a parent. In both ways the file's
    // revision goes along: with the content here, or with the commit of a session.
    if (file.blob.size < SESSION_LIMIT) return this.client.uploadSmall(parentId, file, id);
    return this.uploadInParts(file, () => this.client.createUpdateSession(id, file));
  }

  protected async rename(id: string, { name }: FileChange): Promise<UploadedFile> {
    // The revision is taken from the answer, so the caller continues with the one valid after the
    // renaming.
    return uploadedIn(await this.client.fileUpdate(id, { name }));
  }

  private uploadInParts(
    file: StoredFile,
    source: ConstructorParameters<typeof BoxUploadSession>[2],
  ): Promise<UploadedFile> {
    // `source` isn't called yet: the session opens on the first step of the upload.
    return new BoxUploadSession(this.client, file, source).upload();
  }

  private listPage(
    dir: Dir,
    { pageSize, pageToken }: DirOpenOptions,
    isSearch: boolean,
  ): Promise<BoxList> {
    // An empty token, as returned with a last page, starts from the beginning again.
    const offset = pageToken || '0';
    if (!isSearch) {
      return this.client.listFolder(dir.id, { fields: FIELDS, limit: pageSize ?? 1000, offset });
    }
    const page = { fields: FIELDS, limit: pageSize ?? 200, offset };
    // Matches names alone, not what is written in the files.
    return this.client.queryFiles({ ...page, content_types: 'name', query: this.keyword });
  }

  private fileOf(item: BoxItem, contentType: string, noNeedThumbnail = false): RFile {
    const { id, name, size, etag, modified_at } = item;
    // A size of 0 is treated like an absent one and becomes SIZE_UNKNOWN.
    const file = this.file({
      id,
      name,
      contentType,
      size: size || RFile.SIZE_UNKNOWN,
      lastModifiedAt: timeOf(modified_at),
      revision: etag,
    });
    // The picture is requested when `fetchThumbnail` is called, so listing a folder of images
    // costs no further requests.
    if (!noNeedThumbnail && contentType.startsWith('image')) {
      file.fetchThumbnail = () => this.thumbnailURL(id);
    }
    return file;
  }
}
