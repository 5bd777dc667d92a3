import { humanFileSize } from '../../base/files/human-file-size';
import type { DirOpenOptions, DirPage, EntryDrive, OpenedNetFile } from './drive';

interface EntryFields {
  api: EntryDrive;
  id: string;
  name: string;
  /** Milliseconds. */
  lastModifiedAt?: number;
  /** Milliseconds; 0 for an entry that nobody shared with the user. */
  sharedAt?: number;
}

export interface DirFields extends EntryFields {
  contentType?: string;
}

export interface FileFields extends EntryFields {
  contentType: string;
  size: number;
  url?: string;
  /** Another one after every change of the content. */
  revision?: string;
}

export interface ImageFields extends FileFields {
  width: number;
  height: number;
}

class Entry {
  /** The drive that listed the entry. */
  readonly api: EntryDrive;
  readonly id: string;
  readonly name: string;
  readonly lastModifiedAt?: number;
  readonly sharedAt: number;
  /** The names of the folders from the root down, where the drive tells them. */
  path: string[] = [];

  constructor({ api, id, name, lastModifiedAt, sharedAt = 0 }: EntryFields) {
    this.api = api;
    this.id = id;
    this.name = name;
    this.lastModifiedAt = lastModifiedAt;
    this.sharedAt = sharedAt;
  }
}

/** A folder of a drive. */
export class Dir extends Entry {
  readonly contentType: string;

  constructor({ contentType = 'application/dir', ...fields }: DirFields) {
    super(fields);
    this.contentType = contentType;
  }

  open(options?: DirOpenOptions): Promise<DirPage> {
    return this.api.opendir(this, options);
  }
}

/** A file of a drive. */
export class RFile extends Entry {
  static readonly SIZE_UNKNOWN = -1;

  readonly contentType: string;
  readonly size: number;
  readonly url: string;
  readonly revision?: string;
  readonly openAsPDF: boolean;
  /** How the drive finds a picture of the file. */
  fetchThumbnail: () => Promise<string | null> = async () => '';
  private thumbnail?: Promise<string | null>;

  constructor({ contentType, size, url = '', revision, ...fields }: FileFields) {
    super(fields);
    this.contentType = contentType;
    this.size = size;
    this.url = url;
    this.revision = revision;
    this.openAsPDF = this.api.canOpenAsPDF(this);
  }

  /** Asked for when somebody first looks; resolves to nothing when the drive has no picture. */
  get thumbnail_url(): Promise<string | null> {
    this.thumbnail ??= this.fetchThumbnail();
    return this.thumbnail;
  }

  async open(): Promise<OpenedNetFile> {
    const { api, id, name } = this;
    const blob = await (this.openAsPDF ? api.openAsPDF(this) : api.openfile(this));
    const contentType = this.openAsPDF ? 'application/pdf' : this.contentType;
    return { id, name, contentType, blob, provider: api.provider };
  }

  getHumanFileSize(decimals = 0): string {
    return this.size < 0 ? '-' : humanFileSize(this.size, true, decimals);
  }
}

export class RImageFile extends RFile {
  readonly width: number;
  readonly height: number;

  constructor({ width, height, lastModifiedAt = 0, ...fields }: ImageFields) {
    super({ ...fields, lastModifiedAt });
    this.width = width;
    this.height = height;
  }
}
