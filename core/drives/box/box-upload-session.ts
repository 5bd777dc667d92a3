/*
 * Uploads a large file to Box part by part, within a session that the drive keeps. The first
 * `onContinue` opens the session, and later calls send one part each until the offset reaches the
 * file's size; `onEnd` then commits the collected parts. After an interruption, `onResume` takes
 * both offset and parts from the drive instead of trusting what is remembered here.
 */
import { BlobChunker } from '../contract/blob-chunker';
import { shaDigest } from '../contract/sha-digest';
import { type StoredFile, type UploadedFile, UploadSession } from '../contract/upload-session';
import { type BoxClient, type BoxPart, type BoxSession, uploadedIn } from './box-client';

export class BoxUploadSession extends UploadSession {
  /** What the drive has answered to each part. */
  parts: BoxPart[] = [];
  private readonly client: BoxClient;
  private readonly sessionSource: () => Promise<BoxSession>;
  /** Both absent until the session is open, which tells how large the parts are. */
  private session?: BoxSession;
  private chunker?: BlobChunker;

  constructor(client: BoxClient, file: StoredFile, sessionSource: () => Promise<BoxSession>) {
    super(file);
    this.client = client;
    this.sessionSource = sessionSource;
  }

  async onContinue(): Promise<boolean> {
    const { client, file, session, chunker } = this;
    if (!session || !chunker) {
      this.signalStarted();
      this.session = await this.sessionSource();
      this.chunker = new BlobChunker(file.blob, this.session.part_size);
      return false;
    }
    const total = file.blob.size;
    await this.sendNextChunk(chunker, async (chunk) => {
      // The offset is still the start of this part, because the chunker moves on after the part
      // has been taken.
      const place = { offset: chunker.offset, total, digest: await shaDigest(chunk) };
      this.parts.push(await client.uploadPart(session.session_endpoints, chunk, place));
    });
    // For 20,000,000 bytes in parts of 8,000,000, the offset goes to 8, 16 and then 20 million,
    // where this becomes true.
    return chunker.offset === total;
  }

  async onEnd(): Promise<UploadedFile> {
    const { client, file, parts } = this;
    const digest = await shaDigest(file.blob);
    const { commit } = this.endpoints;
    return uploadedIn(await client.commitUploadSession(commit, parts, digest, file.revision));
  }

  async onResume(): Promise<void> {
    const { client, file, endpoints } = this;
    // Needs a session that was opened before; otherwise `endpoints` throws.
    this.session = await client.getUploadSession(endpoints.status);
    const { part_size, num_parts_processed } = this.session;
    this.chunker = new BlobChunker(file.blob, part_size);
    // The last part may be shorter: three parts of 8,000,000 make 24,000,000, which is cut down to
    // a file size of 20,000,000. Counting this way relies on parts being sent in order, without
    // gaps.
    this.chunker.offset = Math.min(part_size * num_parts_processed, file.blob.size);
    // Includes parts whose answers were lost on the way; the commit has to name them as well.
    this.parts = await client.listParts(this.endpoints.list_parts);
  }

  private get endpoints(): BoxSession['session_endpoints'] {
    if (!this.session) throw new Error('The upload has not begun.');
    return this.session.session_endpoints;
  }
}
