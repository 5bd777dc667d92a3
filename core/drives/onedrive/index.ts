/*
 * Offers a OneDrive through the common drive interface, with the client doing the requests. A
 * listing picks its source in listPage, then each item is resolved, filtered by type and made into
 * a folder, file or image entry. Entries keep the id of the drive they lie in, because later
 * requests for shared items need it. Saving goes by size, in one request or by an upload session,
 * and a replacement by session compares content tags to notice changes made meanwhile.
 */
import type { TokenSource } from '../../base/async/token-source';
import { getCachePath } from '../../base/files/cache-paths';
import { Log } from '../../base/logging/log';
import {
  DEFAULT_IMAGE_HEIGHT,
  DEFAULT_IMAGE_WIDTH,
  DriveModes,
} from '../../model/drives/constants';
import type { DirOpenOptions, DirPage } from '../../model/drives/drive';
import { type Dir, RFile } from '../../model/drives/entries';
import {
  OneDriveDir,
  OneDriveRFile,
  OneDriveRImageFile,
} from '../../model/drives/onedrive-entries';
import { providerApps } from '../../model/drives/providers';
import type { SessionSource } from '../contract/addressed-upload-session';
import { listIn, timeOf } from '../contract/answers';
import { CloudDrive } from '../contract/cloud-drive';
import {
  CONFLICT_FILE,
  type FileChange,
  type NetDriveSetupConfig,
} from '../contract/net-drive-interface';
import {
  SINGLE_UPLOAD_LIMIT,
  type StoredFile,
  type UploadedFile,
} from '../contract/upload-session';
import { mimeTypeOfFileName, UNKNOWN_TYPE } from '../file-types/mime-types';
import {
  OneDriveClient,
  type OneDriveItem,
  type OneDriveList,
  uploadedIn,
} from './one-drive-client';
import { OneDriveUploadSession } from './one-drive-upload-session';

export const oneDrivePdfConvertibleTypes: readonly string[] = [
  'application/epub+zip',
  'application/msword',
  'application/vnd.ms-excel',
  'application/vnd.ms-powerpoint',
  'application/vnd.oasis.opendocument.presentation',
  'application/vnd.oasis.opendocument.spreadsheet',
  'application/vnd.oasis.opendocument.text',
  'application/vnd.openxmlformats-officedocument.presentationml.presentation',
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
];

export class OneDrive extends CloudDrive<OneDriveClient> {
  static readonly provider = providerApps.ONEDRIVE;

  constructor(tokenSrc: TokenSource, config: NetDriveSetupConfig) {
    super(new OneDriveClient(tokenSrc), config, {
      provider: OneDrive.provider,
      rootId: 'root',
      collections: [DriveModes.MY_DRIVE, DriveModes.SHARED_WITH_ME],
      pdfTypes: oneDrivePdfConvertibleTypes,
    });
  }

  async opendir(dir: Dir & { driveId?: string }, options: DirOpenOptions = {}): Promise<DirPage> {
    const page = await this.listPage(dir, options);
    const files = listIn(page.value).flatMap((listed): (Dir | RFile)[] => {
      // A shared item may be only a reference. Its target has the id and the drive under which the
      // content can be reached, so everything below reads from the target.
      const item = listed.remoteItem ?? listed;
      // Folders pass whatever the filter says, so that users can still walk through them.
      if (!item.file) return [this.folderOf(item)];
      const contentType = typeOf(item);
      // Types are filtered here and not by the drive. A page can therefore hold fewer entries than
      // were asked for, even none, and still have a successor.
      if (!this.mimeTypeFilter.includes(contentType)) return [];
      const file = this.fileOf(item, contentType);
      if (!options.noNeedThumbnail) {
        // Each thumbnail costs a request of its own, so it is made only when somebody calls this.
        file.fetchThumbnail = () => this.fetchThumbnailUrl(item.id, item.parentReference?.driveId);
      }
      return [file];
    });
    // The token is the whole address of the next page; listPage hands it back to the client
    // unchanged.
    return { files, pageToken: page['@odata.nextLink'] };
  }

  openfile(file: RFile) {
    return this.client.rnDownloadToPath(file, getCachePath());
  }

  openAsPDF(file: RFile) {
    return this.client.rnDownloadFormats(file, 'pdf', getCachePath());
  }

  copyfile(parentId: string, fileId: string, name: string): Promise<string> {
    return this.client.fileCopy(parentId, fileId, name);
  }

  protected createFolder(parentId: string, name: string): Promise<string> {
    return this.client.createFolder(parentId, name);
  }

  protected uploadNew(parentId: string, file: StoredFile): Promise<UploadedFile> {
    if (file.blob.size < SINGLE_UPLOAD_LIMIT) return this.client.upload(parentId, file);
    return this.uploadBySession(file, {
      open: () => this.client.createUploadSession(parentId, file.name),
    });
  }

  protected replace(id: string, file: StoredFile, parentId = ''): Promise<UploadedFile> {
    // With an id given, the client addresses the file itself, so the parent has no influence on
    // the place.
    if (file.blob.size < SINGLE_UPLOAD_LIMIT) return this.client.upload(parentId, file, id);
    // The methods of the source below have a `this` of their own, so the client is taken out
    // beforehand.
    const { client } = this;
    const { revision } = file;
    // Shared by open and check: the first fills it, so it has to run before the second.
    let tag: string | undefined;
    return this.uploadBySession(file, {
      async open() {
        // Read before the session is opened, so that a change of content from then on shows up as
        // a different tag.
        if (revision) tag = await client.contentTag(id);
        return client.createUpdateSession(id, revision);
      },
      async check() {
        // Compares content tags and not revisions: a rename during the upload leaves the tag alone
        // and is no conflict. Without a known revision any content may be replaced, and no request
        // is made.
        if (revision && tag !== (await client.contentTag(id))) throw CONFLICT_FILE;
      },
    });
  }

  protected async rename(id: string, { name }: FileChange): Promise<UploadedFile> {
    // Only the name is passed on, whatever else the change holds.
    return uploadedIn(await this.client.fileUpdate(id, { name }));
  }

  private uploadBySession(file: StoredFile, source: SessionSource): Promise<UploadedFile> {
    return new OneDriveUploadSession(this.client, file, source).upload();
  }

  private listPage(
    dir: Dir & { driveId?: string },
    { pageToken, pageSize }: DirOpenOptions,
  ): Promise<OneDriveList> {
    const { client, keyword } = this;
    // Comes first because the address already contains keyword, mode and page size; starting over
    // with those would give the first page again.
    if (pageToken) return client.listOrQueryContinue(pageToken);
    // Like the mode below, the keyword counts only at the root. Inside a folder its children are
    // listed.
    if (this.isRoot(dir) && keyword) return client.queryFiles(keyword, pageSize);
    if (this.isRoot(dir) && this.driveMode === DriveModes.SHARED_WITH_ME) {
      return client.listSharedWithMe(pageSize);
    }
    // The drive id leads into folders of other people; without one the client looks in the user's
    // own drive.
    return client.listChildren(dir.id, pageSize, dir.driveId);
  }

  private folderOf(item: OneDriveItem): OneDriveDir {
    return new OneDriveDir({ api: this, ...common(item) });
  }

  private fileOf(item: OneDriveItem, contentType: string): OneDriveRFile | OneDriveRImageFile {
    // A missing size and a size of 0 both become SIZE_UNKNOWN.
    const size = item.size || RFile.SIZE_UNKNOWN;
    const fields = { api: this, ...common(item), contentType, size, revision: item.eTag };
    if (!contentType.startsWith('image')) return new OneDriveRFile(fields);
    // Each side falls back by itself: an image with only a width of 800 keeps it and gets the
    // default height.
    const { width = DEFAULT_IMAGE_WIDTH, height = DEFAULT_IMAGE_HEIGHT } = item.image ?? {};
    return new OneDriveRImageFile({ ...fields, width, height });
  }

  private async fetchThumbnailUrl(itemId: string, driveId?: string): Promise<string | null> {
    try {
      // The await has to stay inside the try, or a failed request would pass by the catch. A
      // missing thumbnail then costs an entry its picture and nothing more.
      return (await this.client.thumbnailURL(itemId, 'small', driveId)).url ?? null;
    } catch (error) {
      Log.errorNR(error);
      return null;
    }
  }
}

/**
 * The fields that folders and files share. An empty driveId stands for the user's own drive, as
 * the client treats it like none.
 */
const common = (item: OneDriveItem) => ({
  id: item.id,
  name: item.name,
  driveId: item.parentReference?.driveId ?? '',
  lastModifiedAt: timeOf(item.lastModifiedDateTime),
  sharedAt: timeOf(item.shared?.sharedDateTime),
});

/** Of some files the drive only knows that they are bytes; their names may tell more. */
function typeOf({ name, file }: OneDriveItem): string {
  // A missing type counts as unknown too. The result decides in opendir whether the file is shown
  // at all.
  const type = file?.mimeType ?? UNKNOWN_TYPE;
  return type === UNKNOWN_TYPE ? mimeTypeOfFileName(name, type) : type;
}
