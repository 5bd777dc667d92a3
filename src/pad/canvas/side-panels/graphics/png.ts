import { base64Encode } from '@bufbuild/protobuf/wire';
import { zlibSync } from 'fflate';

const SIGNATURE = [137, 80, 78, 71, 13, 10, 26, 10];
/** 8 bits for each of red, green, blue and alpha. */
const RGBA = [8, 6, 0, 0, 0];

const number = (value: number) => [value >>> 24, value >>> 16, value >>> 8, value];

function checksum(bytes: readonly number[]): number {
  let sum = -1;
  for (const byte of bytes) {
    sum ^= byte;
    for (let bit = 0; bit < 8; bit++) sum = (sum >>> 1) ^ (sum & 1 ? 0xedb88320 : 0);
  }
  return ~sum;
}

function chunk(type: string, content: Iterable<number>): number[] {
  const named = [...[...type].map((letter) => letter.charCodeAt(0)), ...content];
  return [...number(named.length - 4), ...named, ...number(checksum(named))];
}

/** A picture of one grey, as base64 text: `alphaAt` says how much of it each pixel has, up to 1. */
export function greyPicture(
  width: number,
  height: number,
  alphaAt: (x: number, y: number) => number,
): string {
  const grey = 128;
  const rows = new Uint8Array(height * (1 + 4 * width));
  let at = 0;
  for (let y = 0; y < height; y++) {
    // Each row begins with the filter that it went through, which is none.
    at++;
    for (let x = 0; x < width; x++) {
      const alpha = Math.round(255 * alphaAt(x, y));
      if (alpha > 0) rows.set([grey, grey, grey, alpha], at);
      at += 4;
    }
  }
  const perMetre = 5669;
  return base64Encode(
    Uint8Array.from([
      ...SIGNATURE,
      ...chunk('IHDR', [...number(width), ...number(height), ...RGBA]),
      ...chunk('pHYs', [...number(perMetre), ...number(perMetre), 1]),
      ...chunk('IDAT', zlibSync(rows)),
      ...chunk('IEND', []),
    ]),
  );
}
