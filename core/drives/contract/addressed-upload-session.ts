import { Log } from '../../base/logging/log';
import { BlobChunker } from './blob-chunker';
import { type StoredFile, type UploadedFile, UploadSession } from './upload-session';

/** For drives that first give out an address for the pieces, and name the file at the last one. */
export abstract class AddressedUploadSession extends UploadSession {
  /** The address; empty until the session is open. */
  id = '';
  /** Empty until the last piece is there. */
  fileId = '';
  protected revision?: string;
  protected abstract readonly driveName: string;
  protected readonly chunker: BlobChunker;
  private readonly sessionSource: () => Promise<string>;

  constructor(file: StoredFile, chunkSize: number, sessionSource: () => Promise<string>) {
    super(file);
    this.sessionSource = sessionSource;
    this.chunker = new BlobChunker(file.blob, chunkSize, file.contentType);
  }

  async onContinue(): Promise<boolean> {
    if (this.id) return this.sendPiece();
    this.signalStarted();
    this.id = await this.sessionSource();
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
