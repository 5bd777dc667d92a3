/*
 * Uploads a stored file to OneDrive piece by piece through an upload session. A piece goes out
 * from the chunker's current offset, and the offset in the answer tells whether the whole file has
 * arrived. On resuming, the drive itself is asked how far it got, and a failed upload closes the
 * session if it has an id.
 */
import { AddressedUploadSession, type SessionSource } from '../contract/addressed-upload-session';
import type { StoredFile } from '../contract/upload-session';
import type { OneDriveClient } from './one-drive-client';

/** The drive takes only multiples of 320 KiB before the last piece; this is the most below 8 MiB. */
export const ONEDRIVE_CHUNK_SIZE = 24 * 320 * 1024;

export class OneDriveUploadSession extends AddressedUploadSession {
  protected readonly driveName = 'OneDrive';
  private readonly client: OneDriveClient;

  constructor(client: OneDriveClient, file: StoredFile, source: SessionSource) {
    super(file, ONEDRIVE_CHUNK_SIZE, source);
    this.client = client;
  }

  protected async sendPiece(): Promise<boolean> {
    const { client, chunker, file } = this;
    let isWhole = false;
    await this.sendNextChunk(chunker, async (chunk) => {
      const { offset } = chunker;
      const result = await client.uploadToSession(this.id, chunk, offset, file.blob.size);
      isWhole = result.offset >= file.blob.size;
      // Before the end an answer may lack an id, and fileId is then empty; once the whole size is
      // reached, a missing id fails the piece.
      if (isWhole && !result.id) {
        throw "OneDrive onContinue. Something went wrong, id can't be null!";
      }
      this.fileId = result.id ?? '';
      this.revision = result.revision;
    });
    return isWhole;
  }

  async onResume(): Promise<void> {
    this.chunker.offset = await this.client.uploadSessionStatus(this.id);
  }

  protected override async onFailed(): Promise<void> {
    if (this.id) await this.client.closeUploadSession(this.id);
  }
}
