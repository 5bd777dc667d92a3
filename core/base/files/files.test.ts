/*
 * Runs the file helpers with replaced native modules: the transfer module answers from a list of
 * replies, and the file system gives a path's length as the size and one fixed text as the
 * content. Downloads and uploads are judged by the requests they send and the errors they raise,
 * the other helpers by what they return. The clock is faked before each test, so a download's
 * waits pass only when the test moves it on.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { TransferReply, TransferRequest } from '#native/device/file-transfer';
import { installModules } from '../../../host/testing';
import { Log } from '../logging/log';
import { downloadFile } from './download-file';
import { bytesToHex, hexToBytes } from './hex';
import { humanFileSize } from './human-file-size';
import { getBlobFileType } from './image-type';
import { RNBuildBlob } from './native-fetch';
import { readBlobAsString, readBlobAsUint8Array } from './read-blob';
import { uploadFile } from './upload-file';

/**
 * The query is there to be looked for: the failures below name the address without it, and the
 * first test searches the logs for its value.
 */
const url = 'https://files.test/export?signature=secret';

function reply(status: number, text = ''): TransferReply {
  return { status, headers: {}, respType: text ? 'json' : 'text', text };
}

/** Answers requests in turn, the last answer again and again; gives the requests. */
function answerWith(...replies: [TransferReply, ...TransferReply[]]): TransferRequest[] {
  const requests: TransferRequest[] = [];
  // The request is stored before the reply is chosen, so its count serves as the position. With
  // two replies the first request takes index 0, and the second and third both take index 1.
  const send = async (_: string, request: TransferRequest) => {
    requests.push(request);
    return replies[Math.min(requests.length, replies.length) - 1] ?? replies[0];
  };
  installModules({ FileTransfer: { send } });
  // The same array goes on filling as requests are sent, so a test can hold it from the start and
  // count later.
  return requests;
}

beforeEach(() => {
  // Promises stay real, so awaited steps still run while the clock stands still.
  vi.useFakeTimers({ toFake: ['setTimeout', 'Date'] });
  installModules({
    FileSystem: {
      // Size and content are independent here: `/cache/a` has size 8, though its content has 17
      // bytes.
      size: async (path) => path.length,
      readBase64: async () => btoa('bytes of the file'),
    },
  });
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('a download waits for its file, and its address stays out of the logs', async () => {
  const log = vi.spyOn(Log, 'info').mockReturnValue();
  const again = vi.spyOn(Log, 'errorNR').mockReturnValue();
  const requests = answerWith(reply(404), reply(404), reply(200));
  // Not awaited yet: the promise would never settle, as the clock moves only with the next line.
  const download = downloadFile({ url, localPath: '/cache/a' });
  await vi.advanceTimersByTimeAsync(4000);
  expect((await download).info().status).toBe(200);
  expect(requests).toHaveLength(3);
  // The request itself must keep the whole address, query included.
  expect(requests[2]).toMatchObject({ method: 'GET', url, path: '/cache/a' });
  expect(JSON.stringify([log.mock.calls, again.mock.calls])).not.toContain('secret');
});

// A 404 is tried again until `maxDuration` runs out, which makes four requests in 5000 ms. A 500
// ends the download at once, and so does a 200 whose JSON body holds an error.
test.each([
  {
    answer: reply(404),
    failure:
      'FileDownLoader downloadFile failed to download url: https://files.test/export: 404 canceled',
    tries: 4,
  },
  {
    answer: reply(500),
    failure: 'FileDownLoader downloadFile failed to download url: https://files.test/export: 500',
    tries: 1,
  },
  { answer: reply(200, '{"error":7}'), failure: 'Error in download file json!', tries: 1 },
])('$failure', async ({ answer, failure, tries }) => {
  for (const level of ['info', 'error', 'errorNR'] as const) vi.spyOn(Log, level).mockReturnValue();
  const requests = answerWith(answer);
  // The handler is attached before the clock moves, so a rejection on the way is already handled.
  // A download that succeeds gives no text and fails the comparison.
  const download = downloadFile({ url, maxDuration: 5000 }).catch((error: Error) => error.message);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await download).toBe(failure);
  expect(requests).toHaveLength(tries);
});

test('an upload streams the file, and one that is refused fails', async () => {
  const blob = await RNBuildBlob('/cache/board', 'application/zip');
  const requests = answerWith(reply(204), reply(403, '{"error":1003}'));
  await uploadFile({ url, blob });
  expect(requests[0]).toMatchObject({
    method: 'PUT',
    headers: { 'Content-Type': 'application/zip' },
    body: { path: '/cache/board' },
  });
  // The code comes from the `error` field of the reply's body, while the message leaves out the
  // query.
  await expect(uploadFile({ url, blob })).rejects.toMatchObject({
    message: '[PUT] https://files.test/export failed with status: 403',
    details: { status: 403, code: 1003 },
  });
});

test('blobs read alike from memory and from a file', async () => {
  // No clock is advanced here, so whatever in the reading waits on `setTimeout` needs the real
  // one.
  vi.useRealTimers();
  // The bytes 200 and 255 are not valid UTF-8 here, so a detour through text would change them.
  const typeless = new Blob([Uint8Array.of(0, 200, 255)]);
  expect([...(await readBlobAsUint8Array(typeless))]).toEqual([0, 200, 255]);
  expect(await readBlobAsString(new Blob(['Größe ✓'], { type: 'text/plain' }))).toBe('Größe ✓');
  const file = await RNBuildBlob('/cache/a', '');
  expect(String.fromCharCode(...(await readBlobAsUint8Array(file)))).toBe('bytes of the file');
});

// The WebP pattern lets the four bytes after the first four be anything but needs all twelve; the
// row with eleven finds no type. `ffd8ffe4` has a fourth byte that the JPEG pattern doesn't list.
test.each([
  ['89504e470d0a1a0a000000', 'image/png'],
  ['ffd8ffdb', 'image/jpeg'],
  ['524946460012ff0057454250', 'image/webp'],
  ['524946460012ff00574542', undefined],
  ['474946383961', 'image/gif'],
  ['ffd8ffe4', undefined],
  ['', undefined],
])('a blob that begins with %s is %s', async (start, type) => {
  vi.useRealTimers();
  expect(await getBlobFileType(new Blob([Uint8Array.from(hexToBytes(start))]))).toBe(type);
});

test('hexadecimal digits come in pairs, signed bytes count from 256 down', () => {
  expect(hexToBytes('0aff7')).toEqual([10, 255, 7]);
  // The mask turns -1 into 255, hence `ff`.
  expect(bytesToHex([10, -1, 128])).toBe('0aff80');
});

// Rounding decides the unit: 999999 / 1000 is 999.999, which one decimal makes 1000.0, so it is
// divided once more. Beyond the last unit the number just grows.
test.each([
  [512, false, 1, '512 B'],
  [1023, false, 1, '1023 B'],
  [1536, false, 1, '1.5 KiB'],
  [-2048, false, 1, '-2.0 KiB'],
  [999_999, true, 1, '1.0 MB'],
  [1500, true, 0, '2 KB'],
  [1e30, true, 0, '1000000 YB'],
])('%d bytes (decimal: %s, %d decimals) are %s', (bytes, isDecimal, decimals, text) => {
  expect(humanFileSize(bytes, isDecimal, decimals)).toBe(text);
});
