/*
 * Runs the export of a board against fake native modules and fake timers. The transfer module
 * answers with a prepared series of statuses and records each request, so the tests can count the
 * tries. Covered are a retry that succeeds, a refusal, an export that takes too long and a missing
 * address.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getApi, Log } from '#core';
import type { TransferRequest } from '#native/device/file-transfer';
import { installModules } from '../../../host/testing';
import { downloadBoardPdf } from './download-board-pdf';

const board = { boardId: 'b1', boardType: 'normal' } as const;
const url = 'https://files.test/view?signature=secret';

/** The service answers with these in turn, the last one again and again. */
function answerWith(...statuses: number[]): TransferRequest[] {
  const requests: TransferRequest[] = [];
  const send = async (_: string, request: TransferRequest) => {
    // Chosen before the request is recorded: with 404 and 200 the first request gets 404, the
    // second and all later ones 200.
    const status = statuses[Math.min(requests.length, statuses.length - 1)] ?? 0;
    requests.push(request);
    return { status, headers: {}, respType: 'blob' as const, path: request.path ?? '' };
  };
  installModules({ FileTransfer: { send } });
  return requests;
}

beforeEach(() => {
  vi.useFakeTimers();
  for (const level of ['info', 'debug', 'errorNR'] as const) vi.spyOn(Log, level).mockReturnValue();
  vi.spyOn(getApi(), 'newBoardViewUrl').mockResolvedValue({ url });
  const directories = { cacheDirectory: '/cache', documentsDirectory: '/documents' };
  const makeDirectory = async () => {};
  const getConstants = () => directories;
  installModules({ FileSystem: { getConstants, makeDirectory, size: async () => 7 } });
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

async function download(fileName = 'Plan.pdf', timeout = 20_000) {
  // The catch is attached before the timers run, so a rejection in that time is handled and
  // becomes the outcome to compare.
  const outcome = downloadBoardPdf(board, { fileName, timeout }).catch((error) => error);
  await vi.runAllTimersAsync();
  return outcome;
}

test('a board that is still being drawn is asked for again, in silence about its address', async () => {
  const requests = answerWith(404, 200);
  expect(await download('../b2/Plan.pdf')).toMatchObject({
    filePath: '/documents/b1/..-b2-Plan.pdf',
    blob: { size: 7 },
  });
  expect(requests).toHaveLength(2);
  // The mocked address carries a signature, which must not turn up in these log calls.
  const logged = [Log.info, Log.errorNR].flatMap((level) => vi.mocked(level).mock.calls);
  expect(JSON.stringify(logged)).not.toContain('secret');
});

// A 500 ends the export at once; a 404 is asked again until the time is up, four requests within
// the default 20 seconds.
test.each([
  { case: 'the service refuses', statuses: [500], failure: { retry: false }, tries: 1 },
  { case: 'drawing takes too long', statuses: [404], failure: { retry: true }, tries: 4 },
])('it fails when $case', async ({ statuses, failure, tries }) => {
  const requests = answerWith(...statuses);
  expect(await download()).toEqual(failure);
  expect(requests).toHaveLength(tries);
});

test('an export for which there is no address ends too', async () => {
  vi.mocked(getApi().newBoardViewUrl).mockResolvedValue({ url: '' });
  expect(await download()).toBeInstanceOf(Error);
});
