import { WireType } from './fields';
import { SHORT_TEXT } from './short-text';

const { VARINT, FIXED64, LENGTH, START_GROUP, END_GROUP, FIXED32 } = WireType;

const utf8 = new TextDecoder('utf-8', { fatal: true, ignoreBOM: true });

/** For each length of short text, a list to put its characters in. */
const shortTexts = Array.from({ length: SHORT_TEXT + 1 }, (_, length) =>
  new Array<number>(length).fill(0),
);

const CUT_OFF = 'the bytes end inside a field';

/**
 * Records inside of records, or groups inside of groups, before the bytes count as hostile: whoever
 * walks through such a message runs out of room sooner or later.
 */
const DEEPEST = 100;

/**
 * Walks through encoded messages field by field. It trusts no length that it reads: whatever
 * reaches beyond the record at hand is an error.
 */
export class Reader {
  private readonly buffer: Uint8Array;
  private readonly view: DataView;
  private position = 0;
  private end: number;
  private depth = 0;
  /** The upper half of the 64-bit number read last; the lower half is what the reading gave. */
  private high = 0;

  constructor(buffer: Uint8Array) {
    this.buffer = buffer;
    this.view = new DataView(buffer.buffer, buffer.byteOffset, buffer.byteLength);
    this.end = buffer.length;
  }

  /** The next field's number and wire type as one number, or 0 at the end of the record. */
  tag(): number {
    if (this.position === this.end) return 0;
    let tag = this.buffer[this.position] as number;
    if (tag < 0x80) {
      this.position++;
    } else {
      tag = this.words();
      if (this.high !== 0) throw new Error('a field has no valid number');
    }
    if (tag < 8) throw new Error('a field has the number 0');
    return tag;
  }

  bool(): boolean {
    return this.words() !== 0 || this.high !== 0;
  }

  int32(): number {
    return this.uint32() | 0;
  }

  uint32(): number {
    const byte = this.buffer[this.position] as number;
    if (byte < 0x80 && this.position < this.end) {
      this.position++;
      return byte;
    }
    return this.words();
  }

  int64(): number {
    const low = this.words();
    return (this.high | 0) * 0x100000000 + low;
  }

  int64Text(): string {
    const low = this.words();
    const high = this.high | 0;
    const value = high * 0x100000000 + low;
    if (Number.isSafeInteger(value)) return String(value);
    return String((BigInt(high) << 32n) | BigInt(low));
  }

  sint64(): number {
    const low = this.words();
    const half = this.high * 0x80000000 + (low >>> 1);
    return low & 1 ? -half - 1 : half;
  }

  float(): number {
    return this.view.getFloat32(this.advance(4), true);
  }

  string(): string {
    const start = this.record();
    const length = this.position - start;
    const codes = length < shortTexts.length ? shortTexts[length] : undefined;
    if (codes === undefined) return this.text(start);
    const { buffer } = this;
    let allBits = 0;
    for (let index = 0; index < codes.length; index++) {
      const code = buffer[start + index] as number;
      codes[index] = code;
      allBits |= code;
    }
    if (allBits > 0x7f) return this.text(start);
    return String.fromCharCode(...codes);
  }

  bytes(): Uint8Array {
    const start = this.record();
    return new Uint8Array(this.buffer.subarray(start, this.position));
  }

  /** Gives the list with the elements of a packed one added. */
  floats(values: number[]): number[] {
    const start = this.record();
    const count = (this.position - start) / 4;
    if (!Number.isInteger(count)) throw new Error(CUT_OFF);
    const first = values.length;
    // Usually the whole list comes at once; an array made in its full length is filled much faster.
    const all = first === 0 ? new Array<number>(count) : values;
    for (let index = 0; index < count; index++) {
      all[first + index] = this.view.getFloat32(start + index * 4, true);
    }
    return all;
  }

  hasMore(): boolean {
    return this.position < this.end;
  }

  /** Enters a record inside of the one at hand; gives what `leave` needs to return to it. */
  enter(): number {
    if (this.depth === DEEPEST) throw new Error('records are nested too deep');
    this.depth++;
    const outer = this.end;
    const start = this.record();
    this.end = this.position;
    this.position = start;
    return outer;
  }

  leave(outer: number): void {
    this.depth--;
    this.end = outer;
  }

  skip(tag: number, depth = 0): void {
    switch (tag & 7) {
      case VARINT:
        this.words();
        return;
      case FIXED64:
        this.advance(8);
        return;
      case LENGTH:
        this.record();
        return;
      case FIXED32:
        this.advance(4);
        return;
      case START_GROUP:
        this.skipGroup(tag, depth);
        return;
      case END_GROUP:
        // A message that stood in a group may bring the group's end along.
        if (this.position === this.end) return;
        throw new Error('a group ends that never began');
      default:
        throw new Error(`there is no wire type ${tag & 7}`);
    }
  }

  private skipGroup(start: number, depth: number): void {
    if (depth === DEEPEST) throw new Error('groups are nested too deep');
    for (let tag = this.tag(); tag !== start + 1; tag = this.tag()) {
      if (tag === 0) throw new Error('a group never ends');
      this.skip(tag, depth + 1);
    }
  }

  /** Reads a number of up to 64 bits: gives the lower half and notes the upper one. */
  private words(): number {
    const { buffer } = this;
    let at = this.position;
    let low = 0;
    let high = 0;
    let byte = 0x80;
    let shift = 0;
    for (; shift < 28 && byte > 0x7f; shift += 7) {
      byte = buffer[at++] as number;
      low |= (byte & 0x7f) << shift;
    }
    if (byte > 0x7f) {
      byte = buffer[at++] as number;
      low |= (byte & 0x0f) << 28;
      high = (byte & 0x70) >> 4;
      for (shift = 3; shift < 32 && byte > 0x7f; shift += 7) {
        byte = buffer[at++] as number;
        high |= (byte & 0x7f) << shift;
      }
    }
    if (at > this.end) throw new Error(CUT_OFF);
    if (byte > 0x7f) throw new Error('a number is longer than ten bytes');
    this.position = at;
    this.high = high >>> 0;
    return low >>> 0;
  }

  private text(start: number): string {
    return utf8.decode(this.buffer.subarray(start, this.position));
  }

  /** Passes over a record, whose length stands before it; gives where it starts. */
  private record(): number {
    const start = this.position + 1;
    const length = this.buffer[start - 1] as number;
    if (length < 0x80 && start + length <= this.end) {
      this.position = start + length;
      return start;
    }
    const long = this.words();
    if (this.high !== 0) throw new Error(CUT_OFF);
    return this.advance(long);
  }

  private advance(length: number): number {
    const start = this.position;
    if (length > this.end - start) throw new Error(CUT_OFF);
    this.position = start + length;
    return start;
  }
}
