import { Log } from '../../base/logging/log';
import { BlobChunker } from '../contract/blob-chunker';
import {
  type StoredFile,
  UPLOAD_CHUNK_SIZE,
  type UploadedFile,
  UploadSession,
} from '../contract/upload-session';
import type { GoogleDriveClient } from './google-drive-client';

/** So often may the drive keep nothing of what it was sent. */
const MOST_STALLS = 3;

export class GoogleUploadSession extends UploadSession {
  /** The address that takes the pieces; empty until the session is open. */
  id = '';
  /** Empty until the last piece is there. */
  fileId = '';
  private readonly client: GoogleDriveClient;
  private readonly sessionSource: () => Promise<string>;
  private readonly chunker: BlobChunker;
  private stalls = 0;

  constructor(client: GoogleDriveClient, file: StoredFile, sessionSource: () => Promise<string>) {
    super(file);
    this.client = client;
    this.sessionSource = sessionSource;
    this.chunker = new BlobChunker(file.blob, UPLOAD_CHUNK_SIZE, file.contentType);
  }

  async onContinue(): Promise<boolean> {
    if (!this.id) {
      this.signalStarted();
      this.id = await this.sessionSource();
      return false;
    }
    const { client, chunker, file } = this;
    const { offset: before } = chunker;
    let stored = before;
    await this.sendNextChunk(chunker, async (chunk) => {
      const result = await client.fileCreate_Content(this.id, chunk, file.blob.size, before);
      stored = result.offset;
      this.fileId = result.id ?? '';
    });
    // The drive may have kept less than it was sent, and takes no piece behind a gap.
    chunker.offset = stored;
    this.stalls = stored > before ? 0 : this.stalls + 1;
    if (this.stalls === MOST_STALLS) throw new Error('GoogleDrive API error');
    return stored >= file.blob.size;
  }

  async onEnd(): Promise<UploadedFile> {
    if (!this.fileId) throw 'Google drive. Failed to upload file fileId was empty!';
    Log.debug('file uploaded');
    return { id: this.fileId };
  }

  async onResume(): Promise<void> {
    const { client, chunker, file } = this;
    chunker.offset = await client.fileCreate_SessionStatus(this.id, file.blob.size);
  }
}
