import { gzipSync } from 'node:zlib';

/** Below this length, compressing costs more than it saves. */
const WORTH_COMPRESSING = 1024;
/** Nobody should have to unpack what is hardly shorter, as the places of many points are. */
const SHORT_ENOUGH = 0.75;

/** A message on its way out: encoded and compressed once, however many receive it. */
export class Outgoing {
  readonly plain: Uint8Array;
  #compressed: Uint8Array | undefined;

  constructor(plain: Uint8Array) {
    this.plain = plain;
  }

  get compressed(): Uint8Array {
    this.#compressed ??= this.#compress();
    return this.#compressed;
  }

  #compress(): Uint8Array {
    const { length } = this.plain;
    if (length < WORTH_COMPRESSING) return this.plain;
    const compressed = gzipSync(this.plain, { level: 3 });
    return compressed.length < SHORT_ENOUGH * length ? compressed : this.plain;
  }
}
