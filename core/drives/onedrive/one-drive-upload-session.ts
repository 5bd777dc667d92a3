import { Log } from '../../base/logging/log';
import { BlobChunker } from '../contract/blob-chunker';
import { type StoredFile, type UploadedFile, UploadSession } from '../contract/upload-session';
import type { OneDriveClient } from './one-drive-client';

/** The drive takes only multiples of 320 KiB before the last piece; this is the most below 8 MiB. */
export const ONEDRIVE_CHUNK_SIZE = 24 * 320 * 1024;

export class OneDriveUploadSession extends UploadSession {
  /** The address that takes the pieces; empty until the session is open. */
  id = '';
  /** Empty until the last piece is there. */
  fileId = '';
  private readonly client: OneDriveClient;
  private readonly sessionSource: () => Promise<string>;
  private readonly chunker: BlobChunker;

  constructor(client: OneDriveClient, file: StoredFile, sessionSource: () => Promise<string>) {
    super(file);
    this.client = client;
    this.sessionSource = sessionSource;
    this.chunker = new BlobChunker(file.blob, ONEDRIVE_CHUNK_SIZE, file.contentType);
  }

  async onContinue(): Promise<boolean> {
    if (!this.id) {
      this.signalStarted();
      this.id = await this.sessionSource();
      return false;
    }
    const { client, chunker, file } = this;
    let isWhole = false;
    await this.sendNextChunk(chunker, async (chunk) => {
      const { offset } = chunker;
      const result = await client.uploadToSession(this.id, chunk, offset, file.blob.size);
      isWhole = result.offset >= file.blob.size;
      if (isWhole && !result.id) {
        throw "OneDrive onContinue. Something went wrong, id can't be null!";
      }
      this.fileId = result.id ?? '';
    });
    return isWhole;
  }

  async onEnd(): Promise<UploadedFile> {
    if (!this.fileId) throw 'OneDrive. Failed to upload file fileId was empty!';
    Log.debug('file uploaded');
    return { id: this.fileId };
  }

  async onResume(): Promise<void> {
    this.chunker.offset = await this.client.uploadSessionStatus(this.id);
  }

  protected override async onFailed(): Promise<void> {
    if (this.id) await this.client.closeUploadSession(this.id);
  }
}
