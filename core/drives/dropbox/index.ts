/*
 * Presents a Dropbox account as a drive: it turns listings into folders and files, and calls to
 * copy, rename, create or save into client requests. Identifiers serve as paths throughout, with a
 * name added where something new is to appear. Saving first picks a target that says what may be
 * replaced, then `upload` chooses between one request and a session by size. Listing and searching
 * share `listPage`, which yields the same shape for both.
 */
import type { TokenSource } from '../../base/async/token-source';
import { getCachePath } from '../../base/files/cache-paths';
import { readBlobAsDataUrl } from '../../base/files/read-blob';
import { Log } from '../../base/logging/log';
import type { DirOpenOptions, DirPage } from '../../model/drives/drive';
import { type Dir, RFile } from '../../model/drives/entries';
import { providerApps } from '../../model/drives/providers';
import { listIn, timeOf } from '../contract/answers';
import { CloudDrive } from '../contract/cloud-drive';
import type { FileChange, NetDriveSetupConfig } from '../contract/net-drive-interface';
import { dataIn } from '../contract/response-of';
import {
  SINGLE_UPLOAD_LIMIT,
  type StoredFile,
  type UploadedFile,
} from '../contract/upload-session';
import { mimeTypeOfFileName, UNKNOWN_TYPE } from '../file-types/mime-types';
import { DropboxClient, type DropboxTarget } from './dropbox-client';
import { DropboxUploadSession } from './dropbox-upload-session';
import { dropboxPdfPreviewTypes } from './pdf-types';

/** Files are called by their identifiers, and new ones by the identifier of their folder and a name. */
const pathIn = (parentId: string, name: string) => `${parentId}/${name}`;

const strict = { strict_conflict: true };
/**
 * Takes a path made of folder and name as well as a bare file id.
 */
const overwrite = (path: string): DropboxTarget => ({ path, mode: 'overwrite' });

export class Dropbox extends CloudDrive<DropboxClient> {
  static readonly provider = providerApps.DROPBOX;

  constructor(tokenSrc: TokenSource, config: NetDriveSetupConfig) {
    super(new DropboxClient(tokenSrc), config, {
      provider: Dropbox.provider,
      rootId: '',
      pdfTypes: dropboxPdfPreviewTypes,
    });
  }

  async opendir(dir: Dir, options: DirOpenOptions = {}): Promise<DirPage> {
    // The filter below works on a page already fetched, so `files` may be short or empty while
    // `pageToken` still leads to more.
    const { entries, pageToken } = await this.listPage(dir, options);
    const files = entries.flatMap((entry): (Dir | RFile)[] => {
      // Folders come first because the type filter is meant for files and would drop them.
      if (entry['.tag'] === 'folder') return [this.dir(entry.id, entry.name)];
      const contentType = mimeTypeOfFileName(entry.name, UNKNOWN_TYPE);
      // A listing that goes on also names what has been deleted meanwhile.
      if (entry['.tag'] !== 'file' || !this.mimeTypeFilter.includes(contentType)) return [];
      const file = this.file({
        id: entry.id,
        name: entry.name,
        contentType,
        size: entry.size || RFile.SIZE_UNKNOWN,
        lastModifiedAt: timeOf(entry.server_modified),
        revision: entry.rev,
      });
      // Nothing is fetched here: the picture is requested when someone calls the function, so a
      // long listing costs no extra requests.
      if (!options.noNeedThumbnail) file.fetchThumbnail = () => this.fetch_thumbnailURL(entry.id);
      return [file];
    });
    return { files, pageToken };
  }

  openfile(file: RFile) {
    return this.client.filesDownloadToPath(file, getCachePath());
  }

  openAsPDF(file: RFile) {
    return this.client.filesPreviewToPath(file, getCachePath());
  }

  copyfile(parentId: string, fileId: string, name: string): Promise<string> {
    const to_path = pathIn(parentId, name);
    // A copy whose name is taken gets another one from the service, unlike a rename, which fails.
    return this.client.fileCopy({ from_path: fileId, to_path, autorename: true });
  }

  protected createFolder(parentId: string, name: string): Promise<string> {
    return this.client.filesCreateFolder(pathIn(parentId, name));
  }

  protected uploadNew(parentId: string, file: StoredFile): Promise<UploadedFile> {
    const path = pathIn(parentId, file.name);
    // A file that must be new conflicts with one of the same name. Otherwise that one is
    // overwritten.
    return this.upload(file.mustBeNew ? { path, mode: 'add', ...strict } : overwrite(path), file);
  }

  /** Whoever expects a certain revision expects it in its place. */
  protected replace(id: string, file: StoredFile, parentId = ''): Promise<UploadedFile> {
    const { name, revision } = file;
    // Without a revision the id alone is the target, so the content is replaced wherever the file
    // lies, and `name` plays no part.
    if (!revision) return this.upload(overwrite(id), file);
    const mode = { '.tag': 'update', update: revision } as const;
    // Here the path is folder and name. For the folder `id:a` and the name `b.txt` it is
    // `id:a/b.txt`, so a file that has been renamed or moved meanwhile gives a conflict instead of
    // being overwritten.
    return this.upload({ path: pathIn(parentId, name), mode, ...strict }, file);
  }

  protected async rename(
    id: string,
    { name }: FileChange,
    parentId?: string,
  ): Promise<UploadedFile> {
    // The target path needs both parts. An empty name is refused, but `parentId` is compared with
    // undefined, so an empty one passes.
    if (!name || parentId === undefined) {
      throw `Failed to updatefile. File name: ${name} & parentId: ${parentId ?? ''} is required for rename`;
    }
    const to_path = pathIn(parentId, name);
    return this.client.fileMove({ from_path: id, to_path, autorename: false });
  }

  private upload(target: DropboxTarget, file: StoredFile): Promise<UploadedFile> {
    // A file of exactly `SINGLE_UPLOAD_LIMIT` bytes already goes through a session.
    return file.blob.size < SINGLE_UPLOAD_LIMIT
      ? this.client.filesUpload_Small(target, file)
      : new DropboxUploadSession(this.client, target, file).upload();
  }

  private async listPage(dir: Dir, { pageSize, pageToken: cursor }: DirOpenOptions) {
    // The keyword counts in the root alone; inside a folder the normal listing is shown. The
    // search names no folder, so it is not confined to the root's direct entries.
    if (this.isRoot(dir) && this.keyword) {
      const page = await this.client.queryFiles(this.keyword, { max_results: pageSize, cursor });
      const entries = listIn(page.matches).map(({ metadata }) => metadata.metadata);
      return { entries, pageToken: page.has_more ? page.cursor : '' };
    }
    // `pageSize` applies to searches; a listing asks for up to 1000 entries whatever it says. The
    // cursor is handed on only while `has_more` is set.
    const page = await this.client.filesListFolder({ path: dir.id, limit: 1000, cursor });
    return { entries: listIn(page.entries), pageToken: page.has_more ? page.cursor : '' };
  }

  private async fetch_thumbnailURL(path: string): Promise<string | null> {
    const look = { format: 'jpeg', size: 'w128h128', mode: 'strict' };
    // A failure is logged and becomes null, so a missing picture does not disturb whoever shows
    // the file.
    try {
      const picture = await this.client.filesGetThumbnail({ path, ...look });
      // The new `Blob` fixes the type, which ends up in the data URL.
      return await readBlobAsDataUrl(new Blob([picture], { type: 'image/jpeg' }));
    } catch (error) {
      // When the error has no tags the text is empty, and the error itself is logged.
      Log.errorNR(dropboxErrorTags(dataIn(error, 'error')) || error);
      return null;
    }
  }
}

/** The kind of a failure and, inside it, what exactly was wrong. */
function dropboxErrorTags(error: unknown): string {
  // `Object()` turns null or undefined into an empty object, so taking it apart cannot throw. `{
  // '.tag': 'path', path: { '.tag': 'not_found' } }` gives `dropbox: path/not_found`, and `{
  // '.tag': 'other' }` gives `dropbox: other`.
  const { '.tag': tag, ...inner } = Object(error) as Record<string, unknown>;
  if (typeof tag !== 'string') return '';
  const detail = Object(inner[tag])['.tag'];
  return `dropbox: ${detail ? `${tag}/${detail}` : tag}`;
}
