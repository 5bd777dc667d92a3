/** Writes the fields of messages in the Protocol Buffers encoding, in the order it is given them. */
export class Writer {
  private buffer = new Uint8Array(1024);
  private view = new DataView(this.buffer.buffer);
  private position = 0;

  /** The bytes written since the last call. */
  finish(): Uint8Array<ArrayBuffer> {
    const bytes = this.buffer.slice(0, this.position);
    this.position = 0;
    return bytes;
  }

  string(tag: number, value: string): void {
    if (value !== '') this.putString(tag, value);
  }

  strings(tag: number, values: readonly string[]): void {
    for (const value of values) this.putString(tag, value);
  }

  bytes(tag: number, value: Uint8Array): void {
    if (value.length > 0) this.putBytes(tag, value);
  }

  bool(tag: number, value: boolean): void {
    if (value) this.putBool(tag, value);
  }

  int32(tag: number, value: number): void {
    if (value !== 0) this.putInt32(tag, value);
  }

  uint32(tag: number, value: number): void {
    if (value !== 0) this.putUint32(tag, value);
  }

  int64(tag: number, value: number): void {
    if (value !== 0) this.putInt64(tag, value);
  }

  int64Text(tag: number, value: string): void {
    if (value !== '0' && BigInt(value) !== 0n) this.putInt64Text(tag, value);
  }

  float(tag: number, value: number): void {
    if (value !== 0) this.putFloat(tag, value);
  }

  putString(tag: number, value: string): void {
    this.varint(tag);
    const start = this.open();
    this.reserve(value.length * 3);
    this.position += encodeUtf8(value, this.buffer, this.position);
    this.close(start);
  }

  putBytes(tag: number, value: Uint8Array): void {
    this.varint(tag);
    this.varint(value.length);
    this.reserve(value.length);
    this.buffer.set(value, this.position);
    this.position += value.length;
  }

  putBool(tag: number, value: boolean): void {
    this.varint(tag);
    this.varint(value ? 1 : 0);
  }

  putInt32(tag: number, value: number): void {
    this.varint(tag);
    this.varint64(value);
  }

  putUint32(tag: number, value: number): void {
    this.varint(tag);
    this.varint(value);
  }

  putInt64(tag: number, value: number): void {
    this.varint(tag);
    this.varint64(value);
  }

  putInt64Text(tag: number, value: string): void {
    this.varint(tag);
    this.varint64Text(value);
  }

  putFloat(tag: number, value: number): void {
    this.varint(tag);
    this.float32(value);
  }

  bools(tag: number, values: readonly boolean[]): void {
    this.packed(tag, values, (value) => this.varint(value ? 1 : 0));
  }

  int32s(tag: number, values: readonly number[]): void {
    this.packed(tag, values, (value) => this.varint64(value));
  }

  uint32s(tag: number, values: readonly number[]): void {
    this.packed(tag, values, (value) => this.varint(value));
  }

  int64s(tag: number, values: readonly number[]): void {
    this.packed(tag, values, (value) => this.varint64(value));
  }

  int64Texts(tag: number, values: readonly string[]): void {
    this.packed(tag, values, (value) => this.varint64Text(value));
  }

  sint64s(tag: number, values: readonly number[]): void {
    this.packed(tag, values, (value) => this.varint64(value < 0 ? -2 * value - 1 : 2 * value));
  }

  floats(tag: number, values: readonly number[]): void {
    this.packed(tag, values, (value) => this.float32(value));
  }

  message<T>(tag: number, value: T | undefined, write: (message: T, writer: Writer) => void): void {
    if (value === undefined) return;
    this.varint(tag);
    const start = this.open();
    write(value, this);
    this.close(start);
  }

  messages<T>(
    tag: number,
    values: readonly T[],
    write: (message: T, writer: Writer) => void,
  ): void {
    for (const value of values) this.message(tag, value, write);
  }

  map<T>(
    tag: number,
    entries: ReadonlyMap<string, T>,
    writeValue: (writer: Writer, value: T) => void,
  ): void {
    for (const [key, value] of entries) {
      this.varint(tag);
      const start = this.open();
      this.putString(10, key);
      writeValue(this, value);
      this.close(start);
    }
  }

  private packed<T>(tag: number, values: readonly T[], write: (value: T) => void): void {
    if (values.length === 0) return;
    this.varint(tag);
    const start = this.open();
    for (const value of values) write(value);
    this.close(start);
  }

  /** Begins a record whose length is not known yet: most are short enough for one byte of length. */
  private open(): number {
    this.reserve(1);
    return ++this.position;
  }

  private close(start: number): void {
    const length = this.position - start;
    if (length < 0x80) {
      this.buffer[start - 1] = length;
      return;
    }
    const extra = length < 0x4000 ? 1 : length < 0x200000 ? 2 : length < 0x10000000 ? 3 : 4;
    this.reserve(extra);
    this.buffer.copyWithin(start + extra, start, this.position);
    this.position = start - 1;
    this.varint(length);
    this.position += length;
  }

  private varint(value: number): void {
    this.reserve(5);
    let rest = value >>> 0;
    while (rest > 0x7f) {
      this.buffer[this.position++] = (rest & 0x7f) | 0x80;
      rest >>>= 7;
    }
    this.buffer[this.position++] = rest;
  }

  private varint64(value: number): void {
    if (value >= 0 && value <= 0xffffffff) this.varint(value);
    else this.words(value >>> 0, Math.floor(value / 0x100000000) >>> 0);
  }

  private varint64Text(value: string): void {
    const number = Number(value);
    if (Number.isSafeInteger(number)) {
      this.varint64(number);
      return;
    }
    const bits = BigInt.asUintN(64, BigInt(value));
    this.words(Number(bits & 0xffffffffn), Number(bits >> 32n));
  }

  private words(low: number, high: number): void {
    this.reserve(10);
    let lo = low;
    let hi = high;
    while (hi > 0 || lo > 0x7f) {
      this.buffer[this.position++] = (lo & 0x7f) | 0x80;
      lo = ((lo >>> 7) | (hi << 25)) >>> 0;
      hi >>>= 7;
    }
    this.buffer[this.position++] = lo;
  }

  private float32(value: number): void {
    this.reserve(4);
    this.view.setFloat32(this.position, value, true);
    this.position += 4;
  }

  private reserve(size: number): void {
    const needed = this.position + size;
    if (needed <= this.buffer.length) return;
    const larger = new Uint8Array(Math.max(needed, this.buffer.length * 2));
    larger.set(this.buffer.subarray(0, this.position));
    this.buffer = larger;
    this.view = new DataView(larger.buffer);
  }
}

function encodeUtf8(text: string, target: Uint8Array, start: number): number {
  let at = start;
  for (let index = 0; index < text.length; index++) {
    let code = text.charCodeAt(index);
    if (code < 0x80) {
      target[at++] = code;
      continue;
    }
    if (code < 0x800) {
      target[at++] = 0xc0 | (code >> 6);
      target[at++] = 0x80 | (code & 0x3f);
      continue;
    }
    if (code >= 0xd800 && code < 0xe000) {
      const next = text.charCodeAt(index + 1);
      if (code < 0xdc00 && next >= 0xdc00 && next < 0xe000) {
        index++;
        code = 0x10000 + ((code - 0xd800) << 10) + (next - 0xdc00);
        target[at++] = 0xf0 | (code >> 18);
        target[at++] = 0x80 | ((code >> 12) & 0x3f);
        target[at++] = 0x80 | ((code >> 6) & 0x3f);
        target[at++] = 0x80 | (code & 0x3f);
        continue;
      }
      code = 0xfffd;
    }
    target[at++] = 0xe0 | (code >> 12);
    target[at++] = 0x80 | ((code >> 6) & 0x3f);
    target[at++] = 0x80 | (code & 0x3f);
  }
  return at - start;
}
