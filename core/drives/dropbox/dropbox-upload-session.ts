/*
 * Uploads one file to Dropbox in pieces, as steps of the shared upload session. The first piece
 * opens the session and sets `id`, later ones are appended at the chunker's offset, and `onEnd`
 * commits the result to the target. `id` and the offset belong together, so a resume resets both.
 */
import { Log } from '../../base/logging/log';
import { BlobChunker } from '../contract/blob-chunker';
import {
  type StoredFile,
  UPLOAD_CHUNK_SIZE,
  type UploadedFile,
  UploadSession,
} from '../contract/upload-session';
import { type DropboxClient, type DropboxTarget, uploadedIn } from './dropbox-client';

export class DropboxUploadSession extends UploadSession {
  /** Empty until the first piece is there. */
  id = '';
  readonly target: DropboxTarget;
  private readonly client: DropboxClient;
  private readonly chunker: BlobChunker;

  constructor(client: DropboxClient, target: DropboxTarget, file: StoredFile) {
    super(file);
    this.client = client;
    this.target = target;
    this.chunker = new BlobChunker(file.blob, UPLOAD_CHUNK_SIZE, file.contentType);
  }

  async onContinue(): Promise<boolean> {
    if (!this.id) this.signalStarted();
    const { client, chunker, file } = this;
    await this.sendNextChunk(chunker, async (chunk) => {
      // `chunker.offset` must still be the start of this chunk while it is being sent.
      if (this.id) await client.filesUploadSessionAppend(this.id, chunker.offset, chunk);
      else this.id = await client.filesUploadSessionStart(chunk);
    });
    // True once the offset has reached the file's size, which is when `onEnd` may commit.
    return chunker.offset >= file.blob.size;
  }

  async onEnd(): Promise<UploadedFile> {
    Log.debug('Upload: ', this.progress(this.chunker.offset));
    const file = await this.client.filesUploadSessionFinish(
      this.id,
      this.chunker.offset,
      this.target,
    );
    Log.debug('file uploaded', file);
    return uploadedIn(file);
  }

  /** From the start: the pieces are small beside what finding the right place would take. */
  async onResume(): Promise<void> {
    // An empty `id` makes the next piece open a new session; the old one is left uncommitted.
    this.id = '';
    this.chunker.offset = 0;
  }
}
