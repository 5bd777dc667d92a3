const utf8 = new TextDecoder('utf-8', { fatal: true, ignoreBOM: true });

const WireType = { VARINT: 0, FIXED64: 1, LENGTH: 2, START_GROUP: 3, END_GROUP: 4, FIXED32: 5 };

/** Groups inside of groups that are skipped before the bytes count as hostile. */
const DEEPEST_GROUP = 100;

/**
 * Walks through encoded messages field by field. It trusts no length that it reads: whatever
 * reaches beyond the record at hand is an error.
 */
export class Reader {
  private readonly buffer: Uint8Array;
  private readonly view: DataView;
  private position = 0;
  private end: number;

  constructor(buffer: Uint8Array) {
    this.buffer = buffer;
    this.view = new DataView(buffer.buffer, buffer.byteOffset, buffer.byteLength);
    this.end = buffer.length;
  }

  /** The next field's number and wire type as one number, or 0 at the end of the record. */
  tag(): number {
    if (this.position === this.end) return 0;
    const tag = this.uint32();
    if (tag < 8) throw new Error('a field has the number 0');
    if ((tag & 7) === WireType.END_GROUP) {
      if (this.position !== this.end) throw new Error('a group ends that never began');
      return 0;
    }
    return tag;
  }

  bool(): boolean {
    return this.int64() !== 0;
  }

  int32(): number {
    return this.uint32() | 0;
  }

  uint32(): number {
    let value = 0;
    for (let shift = 0; shift < 70; shift += 7) {
      const byte = this.byte();
      if (shift < 35) value |= (byte & 0x7f) << shift;
      if (byte < 0x80) return value >>> 0;
    }
    throw new Error('a number is longer than ten bytes');
  }

  int64(): number {
    const value = this.int64Bits();
    return typeof value === 'number' ? value : Number(value);
  }

  int64Text(): string {
    return String(this.int64Bits());
  }

  sint64(): number {
    const bits = BigInt.asUintN(64, BigInt(this.int64Bits()));
    return Number(bits & 1n ? -(bits >> 1n) - 1n : bits >> 1n);
  }

  float(): number {
    const start = this.advance(4);
    return this.view.getFloat32(start, true);
  }

  string(): string {
    return utf8.decode(this.record());
  }

  bytes(): Uint8Array {
    return this.record().slice();
  }

  /** Appends the elements of a list of numbers, which may come packed or one by one. */
  list<T>(tag: number, values: T[], read: (reader: Reader) => T): void {
    if ((tag & 7) !== WireType.LENGTH) {
      values.push(read(this));
      return;
    }
    const outer = this.enter();
    while (this.position < this.end) values.push(read(this));
    this.end = outer;
  }

  message<T>(message: T, read: (message: T, reader: Reader) => T): T {
    const outer = this.enter();
    read(message, this);
    this.end = outer;
    return message;
  }

  entry<T>(map: Map<string, T>, empty: T, valueTag: number, read: (reader: Reader) => T): void {
    const outer = this.enter();
    let key = '';
    let value = empty;
    for (let tag = this.tag(); tag !== 0; tag = this.tag()) {
      if (tag === 10) key = this.string();
      else if (tag === valueTag) value = read(this);
      else this.skip(tag);
    }
    map.set(key, value);
    this.end = outer;
  }

  skip(tag: number, depth = 0): void {
    switch (tag & 7) {
      case WireType.VARINT:
        this.uint32();
        return;
      case WireType.FIXED64:
        this.advance(8);
        return;
      case WireType.LENGTH:
        this.advance(this.uint32());
        return;
      case WireType.FIXED32:
        this.advance(4);
        return;
      case WireType.START_GROUP:
        this.skipGroup(tag, depth);
        return;
      default:
        throw new Error(`there is no wire type ${tag & 7}`);
    }
  }

  private skipGroup(start: number, depth: number): void {
    if (depth === DEEPEST_GROUP) throw new Error('groups are nested too deep');
    for (;;) {
      const tag = this.uint32();
      if (tag === start + 1) return;
      if (tag < 8) throw new Error('a field has the number 0');
      this.skip(tag, depth + 1);
    }
  }

  private int64Bits(): number | bigint {
    let low = 0;
    let high = 0;
    for (let index = 0; index < 10; index++) {
      const byte = this.byte();
      if (index < 4) low += (byte & 0x7f) * 2 ** (7 * index);
      else if (index < 8) high += (byte & 0x7f) * 2 ** (7 * (index - 4));
      else high += index === 8 ? (byte & 0x7f) * 2 ** 28 : (byte & 1) * 2 ** 35;
      if (byte < 0x80) {
        if (high < 2 ** 25) return high * 2 ** 28 + low;
        return BigInt.asIntN(64, (BigInt(high) << 28n) + BigInt(low));
      }
    }
    throw new Error('a number is longer than ten bytes');
  }

  private byte(): number {
    const byte = this.position < this.end ? this.buffer[this.position++] : undefined;
    if (byte === undefined) throw new Error('the bytes end inside a field');
    return byte;
  }

  private record(): Uint8Array {
    const length = this.uint32();
    const start = this.advance(length);
    return this.buffer.subarray(start, start + length);
  }

  private enter(): number {
    const length = this.uint32();
    const start = this.advance(length);
    const outer = this.end;
    this.position = start;
    this.end = start + length;
    return outer;
  }

  private advance(length: number): number {
    const start = this.position;
    if (length > this.end - start) throw new Error('the bytes end inside a field');
    this.position = start + length;
    return start;
  }
}
