import { AddressedUploadSession, type SessionSource } from '../contract/addressed-upload-session';
import { type StoredFile, UPLOAD_CHUNK_SIZE } from '../contract/upload-session';
import type { GoogleDriveClient } from './google-drive-client';

/** So often may the drive keep nothing of what it was sent. */
const MOST_STALLS = 3;

export class GoogleUploadSession extends AddressedUploadSession {
  protected readonly driveName = 'Google drive';
  private readonly client: GoogleDriveClient;
  private stalls = 0;

  constructor(client: GoogleDriveClient, file: StoredFile, source: SessionSource) {
    super(file, UPLOAD_CHUNK_SIZE, source);
    this.client = client;
  }

  protected async sendPiece(): Promise<boolean> {
    const { client, chunker, file } = this;
    const { offset: before } = chunker;
    let stored = before;
    await this.sendNextChunk(chunker, async (chunk) => {
      const result = await client.fileCreate_Content(this.id, chunk, file.blob.size, before);
      stored = result.offset;
      this.fileId = result.id ?? '';
      this.revision = result.revision;
    });
    // The drive may have kept less than it was sent, and takes no piece behind a gap.
    chunker.offset = stored;
    this.stalls = stored > before ? 0 : this.stalls + 1;
    if (this.stalls === MOST_STALLS) throw new Error('GoogleDrive API error');
    return stored >= file.blob.size;
  }

  async onResume(): Promise<void> {
    const { client, chunker, file } = this;
    chunker.offset = await client.fileCreate_SessionStatus(this.id, file.blob.size);
  }
}
