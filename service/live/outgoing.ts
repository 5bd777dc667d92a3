import { gzipSync } from 'node:zlib';
import type * as pb from '#protocol';

/** Below this length, compressing costs more than it saves. */
const WORTH_COMPRESSING = 1024;

/** A message on its way out: encoded and compressed once, however many receive it. */
export class Outgoing {
  readonly plain: Uint8Array;
  #compressed: Uint8Array | undefined;

  constructor(plain: Uint8Array) {
    this.plain = plain;
  }

  static of(message: pb.PlimMessage): Outgoing {
    return new Outgoing(message.serializeBinary());
  }

  get compressed(): Uint8Array {
    this.#compressed ??=
      this.plain.length < WORTH_COMPRESSING ? this.plain : gzipSync(this.plain, { level: 3 });
    return this.#compressed;
  }
}
