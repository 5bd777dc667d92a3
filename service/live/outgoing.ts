import { gzipSync } from 'node:zlib';

/** Below this length, compressing costs more than it saves. */
const WORTH_COMPRESSING = 1024;

/** A message on its way out: encoded and compressed once, however many receive it. */
export class Outgoing {
  readonly plain: Uint8Array;
  #compressed: Uint8Array | undefined;

  constructor(plain: Uint8Array) {
    this.plain = plain;
  }

  get compressed(): Uint8Array {
    this.#compressed ??=
      this.plain.length < WORTH_COMPRESSING ? this.plain : gzipSync(this.plain, { level: 3 });
    return this.#compressed;
  }
}
