export interface PictureHead {
  readonly type: string;
  readonly width: number;
  readonly height: number;
}

/**
 * What the first bytes of a PNG, JPEG, GIF or WebP picture tell of it, so that nobody decodes one
 * that takes all of the memory.
 */
export function readHead(picture: Uint8Array): PictureHead | undefined {
  const bytes = Buffer.from(picture.buffer, picture.byteOffset, picture.byteLength);
  const reader = readers.find(
    ({ at, mark }) => bytes.toString('latin1', at, at + mark.length) === mark,
  );
  try {
    const [width = 0, height = 0] = reader?.readSize(bytes) ?? [];
    return reader && width * height > 0 ? { type: reader.type, width, height } : undefined;
  } catch {
    // It ends before it has told.
    return undefined;
  }
}

const readers = [
  {
    type: 'image/png',
    at: 1,
    mark: 'PNG',
    readSize: (bytes: Buffer) => [bytes.readUInt32BE(16), bytes.readUInt32BE(20)],
  },
  {
    type: 'image/gif',
    at: 0,
    mark: 'GIF8',
    readSize: (bytes: Buffer) => [bytes.readUInt16LE(6), bytes.readUInt16LE(8)],
  },
  { type: 'image/webp', at: 8, mark: 'WEBP', readSize: webpSize },
  { type: 'image/jpeg', at: 0, mark: '\xff\xd8', readSize: jpegSize },
];

function webpSize(bytes: Buffer): number[] {
  const kind = bytes.toString('latin1', 12, 16);
  if (kind === 'VP8X') return [bytes.readUIntLE(24, 3) + 1, bytes.readUIntLE(27, 3) + 1];
  if (kind === 'VP8 ') return [bytes.readUInt16LE(26) & 0x3fff, bytes.readUInt16LE(28) & 0x3fff];
  const packed = bytes.readUInt32LE(21);
  return [(packed & 0x3fff) + 1, ((packed >>> 14) & 0x3fff) + 1];
}

/** The size stands in the head of the frame, behind any number of other segments. */
function jpegSize(bytes: Buffer): number[] {
  for (let at = 2; ; at += 2 + bytes.readUInt16BE(at + 2)) {
    const marker = bytes.readUInt16BE(at);
    const isFrame = marker === 0xffc0 || (marker > 0xffc0 && marker <= 0xffcf && marker % 4 !== 0);
    if (isFrame) return [bytes.readUInt16BE(at + 7), bytes.readUInt16BE(at + 5)];
  }
}
