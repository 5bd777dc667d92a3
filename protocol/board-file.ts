import { BoardFile, PageFile } from './gen/page-log';

const LENGTH_BYTES = 4;

/**
 * A board in one file: its description and then each of its pages, every one of them a message after
 * its length in four bytes, the lowest first.
 */
export function writeBoardFile(
  board: BoardFile,
  pages: readonly PageFile[],
): Uint8Array<ArrayBuffer> {
  const messages = [board, ...pages].map((message) => message.serializeBinary());
  const size = messages.reduce((size, { length }) => size + LENGTH_BYTES + length, 0);
  const file = new Uint8Array(size);
  const view = new DataView(file.buffer);
  let at = 0;
  for (const message of messages) {
    view.setUint32(at, message.length, true);
    file.set(message, at + LENGTH_BYTES);
    at += LENGTH_BYTES + message.length;
  }
  return file;
}

/** Throws when the file was written by something else, or only in part. */
export function readBoardFile(file: Uint8Array): { board: BoardFile; pages: PageFile[] } {
  const view = new DataView(file.buffer, file.byteOffset, file.byteLength);
  const messages: Uint8Array[] = [];
  let at = 0;
  while (at < file.length) {
    const start = at + LENGTH_BYTES;
    at = start + view.getUint32(at, true);
    if (at > file.length) throw new RangeError('The board file ends too early.');
    messages.push(file.subarray(start, at));
  }
  const [board, ...pages] = messages;
  if (!board) throw new RangeError('The board file is empty.');
  return {
    board: BoardFile.deserializeBinary(board),
    pages: pages.map((page) => PageFile.deserializeBinary(page)),
  };
}
