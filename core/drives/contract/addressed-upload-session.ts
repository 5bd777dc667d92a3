import { Log } from '../../base/logging/log';
import { BlobChunker } from './blob-chunker';
import { type StoredFile, type UploadedFile, UploadSession } from './upload-session';

export interface SessionSource {
  /** Yields the address. */
  open(): Promise<string>;
  /**
   * Only the opening depends on what the file replaces, which others may change during a long upload:
   * it is looked at again before the last piece.
   */
  check?(): Promise<unknown>;
}

/** For drives that first give out an address for the pieces, and name the file at the last one. */
export abstract class AddressedUploadSession extends UploadSession {
  /** The address; empty until the session is open. */
  id = '';
  /** Empty until the last piece is there. */
  fileId = '';
  protected revision?: string;
  protected abstract readonly driveName: string;
  protected readonly chunker: BlobChunker;
  private readonly source: SessionSource;

  constructor(file: StoredFile, chunkSize: number, source: SessionSource) {
    super(file);
    this.source = source;
    this.chunker = new BlobChunker(file.blob, chunkSize, file.contentType);
  }

  async onContinue(): Promise<boolean> {
    const { chunker, file, source } = this;
    if (this.id) {
      if (chunker.offset + chunker.chunkSize >= file.blob.size) await source.check?.();
      return this.sendPiece();
    }
    this.signalStarted();
    this.id = await source.open();
    return false;
  }

  /** Resolves to true when every byte is there. */
  protected abstract sendPiece(): Promise<boolean>;

  async onEnd(): Promise<UploadedFile> {
    if (!this.fileId) throw `${this.driveName}. Failed to upload file fileId was empty!`;
    Log.debug('file uploaded');
    return { id: this.fileId, revision: this.revision };
  }
}
