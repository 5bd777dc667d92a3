import { WireType } from './fields';
import { SHORT_TEXT } from './short-text';

const { VARINT, LENGTH, FIXED32 } = WireType;

const utf8 = new TextEncoder();

/** A buffer that has grown beyond this size for one message is not kept for the next. */
const LARGEST_KEPT = 1 << 20;

/** Room for the key of a field and a number behind it, each at its longest. */
const KEY_AND_NUMBER = 5 + 10;

/** Writes the fields of messages, in the order in which it is given them. */
export class Writer {
  private buffer = new Uint8Array(1024);
  private view = new DataView(this.buffer.buffer);
  private position = 0;

  /** Gives the bytes written since the last call. */
  finish(): Uint8Array<ArrayBuffer> {
    const bytes = this.buffer.slice(0, this.position);
    this.reset();
    return bytes;
  }

  reset(): void {
    this.position = 0;
    if (this.buffer.length > LARGEST_KEPT) this.use(new Uint8Array(1024));
  }

  string(field: number, value: string): void {
    this.key(field, LENGTH);
    const { length } = value;
    if (length > SHORT_TEXT) {
      this.text(value);
      return;
    }
    this.reserve(length + 1);
    const { buffer, position } = this;
    for (let index = 0; index < length; index++) {
      const code = value.charCodeAt(index);
      if (code > 0x7f) {
        this.text(value);
        return;
      }
      buffer[position + 1 + index] = code;
    }
    buffer[position] = length;
    this.position = position + 1 + length;
  }

  bytes(field: number, value: Uint8Array): void {
    this.key(field, LENGTH);
    this.unsigned(value.length);
    this.reserve(value.length);
    this.buffer.set(value, this.position);
    this.position += value.length;
  }

  /** Writes an integer; a negative one as the 64 bits of its two's complement. */
  integer(field: number, value: number): void {
    this.key(field, VARINT);
    this.signed(value);
  }

  /** Writes a signed 64-bit integer given as decimal text. */
  integerText(field: number, value: string): void {
    this.key(field, VARINT);
    this.signedText(value);
  }

  float(field: number, value: number): void {
    this.key(field, FIXED32);
    this.view.setFloat32(this.position, value, true);
    this.position += 4;
  }

  integers(field: number, values: readonly number[]): void {
    const start = this.begin(field);
    this.reserve(values.length * 10);
    for (const value of values) this.signed(value);
    this.end(start);
  }

  integerTexts(field: number, values: readonly string[]): void {
    const start = this.begin(field);
    this.reserve(values.length * 10);
    for (const value of values) this.signedText(value);
    this.end(start);
  }

  floats(field: number, values: readonly number[]): void {
    const size = values.length * 4;
    this.key(field, LENGTH);
    this.unsigned(size);
    this.reserve(size);
    const { view, position } = this;
    for (let index = 0; index < values.length; index++) {
      view.setFloat32(position + index * 4, values[index] as number, true);
    }
    this.position = position + size;
  }

  /** Begins a field that holds a record; gives what `end` needs to complete it. */
  begin(field: number): number {
    this.key(field, LENGTH);
    return ++this.position;
  }

  /** Most records are short, so one byte was left for their length; longer ones have to move. */
  end(start: number): void {
    const length = this.position - start;
    if (length < 0x80) {
      this.buffer[start - 1] = length;
      return;
    }
    const extra = length < 0x4000 ? 1 : length < 0x200000 ? 2 : length < 0x10000000 ? 3 : 4;
    this.reserve(extra);
    this.buffer.copyWithin(start + extra, start, this.position);
    this.position = start - 1;
    this.unsigned(length);
    this.position += length;
  }

  private key(field: number, wireType: number): void {
    this.reserve(KEY_AND_NUMBER);
    this.unsigned(field * 8 + wireType);
  }

  private text(value: string): void {
    const longest = value.length * 3;
    this.reserve(longest + 1);
    const start = ++this.position;
    // The engine of the devices takes its time for a view of all the rest of the buffer.
    const room = this.buffer.subarray(start, start + longest);
    this.position += utf8.encodeInto(value, room).written;
    this.end(start);
  }

  /** Writes an integer below 2^32, without its sign. */
  private unsigned(value: number): void {
    const { buffer } = this;
    let { position } = this;
    let rest = value;
    while (rest > 0x7f) {
      buffer[position++] = (rest & 0x7f) | 0x80;
      rest >>>= 7;
    }
    buffer[position++] = rest;
    this.position = position;
  }

  private signed(value: number): void {
    if (value >= 0 && value <= 0xffffffff) {
      this.unsigned(value);
      return;
    }
    // The two halves must come from the same number, also when it has a fraction.
    const whole = Math.trunc(value);
    this.words(whole >>> 0, Math.floor(whole / 0x100000000) >>> 0);
  }

  private signedText(value: string): void {
    // A number holds 15 digits for sure. Longer ones come in two parts, whose sum is wrong in its
    // last digits, but not so much that the upper half of its bits would be.
    const upper = value.length > 15 ? Number(value.slice(0, -9)) : 0;
    const lower = Number(upper === 0 ? value : value.slice(-9));
    if (!Number.isInteger(upper) || !Number.isInteger(lower)) {
      throw new Error(`"${value}" is no integer`);
    }
    if (upper === 0) {
      this.signed(lower);
      return;
    }
    const rest = upper < 0 ? -lower : lower;
    const low = (Math.imul(upper, 1_000_000_000) + rest) >>> 0;
    this.words(low, Math.round((upper * 1_000_000_000 + rest - low) / 0x100000000) >>> 0);
  }

  /** Writes an integer of 64 bits, given in two halves. */
  private words(low: number, high: number): void {
    const { buffer } = this;
    let { position } = this;
    let rest = low;
    let upper = high;
    while (upper > 0 || rest > 0x7f) {
      buffer[position++] = (rest & 0x7f) | 0x80;
      rest = ((rest >>> 7) | (upper << 25)) >>> 0;
      upper >>>= 7;
    }
    buffer[position++] = rest;
    this.position = position;
  }

  private reserve(size: number): void {
    const needed = this.position + size;
    if (needed <= this.buffer.length) return;
    const larger = new Uint8Array(Math.max(needed, this.buffer.length * 2));
    larger.set(this.buffer);
    this.use(larger);
  }

  private use(buffer: Uint8Array<ArrayBuffer>): void {
    this.buffer = buffer;
    this.view = new DataView(buffer.buffer);
  }
}
