import { FileBlob } from '#native/device/file-blob';
import { Log } from '../../base/logging/log';
import type { LFile } from '../../model/drives/drive';
import type { BlobChunker } from './blob-chunker';

export const UPLOAD_CHUNK_SIZE = 8 * 1024 * 1024;
/** Smaller files go up in one request. */
export const SINGLE_UPLOAD_LIMIT = 4 * 1024 * 1024;

export interface UploadedFile {
  id: string;
  revision?: string;
}

/** What must hold for a file to be written; otherwise the drive refuses it with "conflict_file". */
export interface WriteCondition {
  /** The content that is replaced has this revision. */
  revision?: string;
  /** No other file has the name, where a drive cares. */
  mustBeNew?: boolean;
}

/** What is told of a file that must be deleted only as it was read or written last. */
export interface KnownFile extends Pick<WriteCondition, 'revision'> {
  name: string;
}

/** How a new file is written. */
export interface Saving extends WriteCondition {
  /**
   * Awaited after each try without an answer: the file may be there all the same. By failing it ends the tries.
   * Only drives ask that would refuse another try, or keep a second file of that name.
   */
  onUnanswered?(): Promise<void>;
}

/** Has the drive refuse the request when the file has another revision. */
export const ifMatch = (revision?: string): Record<string, string> =>
  revision ? { 'If-Match': revision } : {};

/** Uploads stream from files: what lies in memory must be written to one first. */
export interface StoredFile extends LFile, Saving {
  blob: FileBlob;
}

export function ensureStored(file: LFile & Saving): StoredFile {
  const { blob } = file;
  if (!(blob instanceof FileBlob)) throw new TypeError('The blob to upload must be a file blob.');
  return { ...file, blob };
}

/** A file on its way up in several requests, one after the other. */
export abstract class UploadSession {
  readonly file: StoredFile;
  /** Milliseconds; 0 until the upload starts. */
  startedTimestamp = 0;

  constructor(file: StoredFile) {
    this.file = file;
  }

  /** One step; resolves to true when every byte is there. */
  abstract onContinue(): Promise<boolean>;
  abstract onEnd(): Promise<UploadedFile>;
  /** Finds out how much the drive has, so that a session can go on that was broken off. */
  abstract onResume(): Promise<void>;

  async upload(): Promise<UploadedFile> {
    try {
      while (!(await this.onContinue()));
      return await this.onEnd();
    } catch (error) {
      await this.onFailed().catch((reason) => Log.debug('Upload left open: ', reason));
      throw error;
    }
  }

  /** Tidies up at the drive where it matters. */
  protected async onFailed(): Promise<void> {}

  async resume(): Promise<UploadedFile> {
    await this.onResume();
    return this.upload();
  }

  protected signalStarted(): void {
    this.startedTimestamp = Date.now();
  }

  protected progress(uploaded: number) {
    const started = this.startedTimestamp;
    const elapsed = Date.now() - started;
    const kBps = (1.024 * uploaded) / elapsed;
    return { uploaded, total: this.file.blob.size, started, elapsed, kBps };
  }

  /** Sends the next piece, if there is one left. */
  protected sendNextChunk(
    chunker: BlobChunker,
    send: (chunk: FileBlob) => Promise<void>,
  ): Promise<void> {
    Log.debug('Upload: ', this.progress(chunker.offset));
    return chunker.withNextChunk(async (chunk) => {
      if (chunk) return send(chunk);
      if (chunker.offset === this.file.blob.size) return undefined;
      Log.error('cannot slice blob');
      throw 'panic';
    });
  }
}
