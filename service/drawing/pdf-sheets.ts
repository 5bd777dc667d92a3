import { inflateSync } from 'node:zlib';

export interface Sheet {
  readonly width: number;
  readonly height: number;
}

const MOST = 500;
const LONGEST_RECORD = 4000;
/** Of all that is unpacked from a file: a small one can hold endless repetitions. */
const LARGEST_CONTENT = 32 * 1024 * 1024;
const A4: Sheet = { width: 595, height: 842 };

/**
 * The sizes of a PDF file's sheets, found by looking for their records in the order of the
 * file. That is enough to make pages from a file; encrypted ones show no sheet. Nothing is
 * read twice, since a file may be made to take long.
 */
export function readSheets(bytes: Uint8Array): Sheet[] {
  const file = Buffer.from(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  if (file.subarray(0, 1024).indexOf('%PDF-') < 0) return [];
  const text = [file.toString('latin1'), ...packedObjects(file)].join('\n');
  const usual = boxIn(text) ?? A4;
  const sheets: Sheet[] = [];
  for (const { index } of text.matchAll(/\/Type\s*\/Page(?![A-Za-z])/g)) {
    if (sheets.length === MOST) break;
    sheets.push(boxIn(recordAround(text, index)) ?? usual);
  }
  return sheets;
}

/** Newer files keep their records in compressed streams. */
function packedObjects(file: Buffer): string[] {
  const texts: string[] = [];
  let room = LARGEST_CONTENT;
  let end = 0;
  for (let at = file.indexOf('/ObjStm'); at >= 0; at = file.indexOf('/ObjStm', end)) {
    const keyword = file.indexOf('stream', at);
    end = file.indexOf('endstream', keyword);
    if (keyword < 0 || end < 0) break;
    const start = keyword + 'stream'.length + (file[keyword + 6] === 0x0d ? 2 : 1);
    try {
      const content = inflateSync(file.subarray(start, end), { maxOutputLength: room });
      room -= content.length;
      texts.push(content.toString('latin1'));
    } catch {
      // Compressed in another way, or too large. More of that kind could take forever.
      break;
    }
  }
  return texts;
}

/** The text between the brackets of the record that holds the position. */
const recordAround = (text: string, at: number) =>
  text.slice(edge(text, at, -1, '<<', '>>'), edge(text, at, 1, '>>', '<<'));

/** Looks for the bracket that belongs to the position, as far as a sheet's record can reach. */
function edge(text: string, from: number, step: 1 | -1, own: string, other: string): number {
  const farthest = Math.min(Math.max(from + step * LONGEST_RECORD, 0), text.length);
  let depth = 0;
  for (let at = from; at !== farthest; at += step) {
    if (text.startsWith(other, at)) depth += 1;
    else if (text.startsWith(own, at)) depth -= 1;
    if (depth < 0) return at;
  }
  return farthest;
}

function boxIn(text: string): Sheet | undefined {
  const numbers = /\/MediaBox\s*\[([\d\s.+-]*)\]/.exec(text)?.[1]?.trim().split(/\s+/).map(Number);
  if (numbers?.length !== 4 || numbers.some(Number.isNaN)) return undefined;
  const [left = 0, top = 0, right = 0, bottom = 0] = numbers;
  return { width: Math.abs(right - left), height: Math.abs(bottom - top) };
}
