/*
 * Reads a blob as a data URL, text or bytes, whether it lies in memory or in a file. The blob's
 * own `text` and `arrayBuffer` come first; without them a file reader gives the text, and bytes
 * are decoded from the data URL.
 */
import { base64Decode } from '@bufbuild/protobuf/wire';
import { FileBlob } from '#native/device/file-blob';
import { Log } from '../logging/log';
import type { AnyBlob } from './any-blob';

/**
 * Passing this size, 20 MiB, only logs a line; the blob is read all the same.
 */
const largeSize = 20 * 1024 * 1024;

export async function readBlobAsDataUrl(blob: AnyBlob): Promise<string> {
  warnIfLarge(blob);
  return dataUrlOf(blob);
}

export async function readBlobAsString(blob: AnyBlob): Promise<string> {
  warnIfLarge(blob);
  return 'text' in blob ? blob.text() : readWith((reader) => reader.readAsText(blob));
}

export async function readBlobAsUint8Array(blob: AnyBlob): Promise<Uint8Array> {
  if ('arrayBuffer' in blob) return new Uint8Array(await blob.arrayBuffer());
  const dataUrl = await dataUrlOf(blob);
  // The whole mark is sought because a type may carry parameters, as in
  // `data:text/plain;charset=utf-8;base64,`.
  return base64Decode(dataUrl.slice(dataUrl.indexOf(base64Mark) + base64Mark.length));
}

const base64Mark = ';base64,';

async function dataUrlOf(blob: AnyBlob): Promise<string> {
  if (!(blob instanceof FileBlob)) return readWith((reader) => reader.readAsDataURL(blob));
  // An empty type would leave the URL without one, so the general binary type takes its place.
  return `data:${blob.type || 'application/octet-stream'};base64,${await blob.base64()}`;
}

/** Blobs of the native toolkit lack `text` and `arrayBuffer`; only a file reader reads them. */
function readWith(start: (reader: FileReader) => void): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error ?? new Error('The blob cannot be read.'));
    start(reader);
  });
}

function warnIfLarge(blob: AnyBlob): void {
  if (blob.size > largeSize) Log.info('warning: readBlobAsDataUrl on a large file');
}
