import type { FileBlob } from '#native/device/file-blob';
import { within } from './within';

/** Cutting off a piece of a file takes moments; a device that hangs must not hold all up for good. */
const SLICE_LIMIT = 60_000;

/** Hands a file out in pieces, of which only one exists at a time. */
export class BlobChunker {
  readonly blob: FileBlob;
  readonly chunkSize: number;
  /** Given to every piece. */
  readonly type: string;
  /** Bytes that have been handed out and taken. */
  offset = 0;

  constructor(blob: FileBlob, chunkSize: number, type = blob.type) {
    this.blob = blob;
    this.chunkSize = chunkSize;
    this.type = type;
  }

  /** `take` gets the next piece, or nothing after the last one; if it fails, the piece comes again. */
  async withNextChunk<Result>(take: (chunk?: FileBlob) => Promise<Result>): Promise<Result> {
    const { blob, offset, type } = this;
    const end = Math.min(offset + this.chunkSize, blob.size);
    if (end === offset) return take();
    const chunk = await within(SLICE_LIMIT, blob.slice(offset, end, type));
    try {
      const result = await take(chunk);
      this.offset = end;
      return result;
    } finally {
      await chunk.release();
    }
  }
}
