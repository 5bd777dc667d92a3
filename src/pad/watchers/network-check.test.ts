/*
 * Drives watchNetwork with native events, a mocked ping and a faked clock, and collects each
 * status it tells in one list. The checks cover how many failed pings make a service unreachable,
 * which of several checks counts, what a dark display changes and how a lost service is found
 * again. Each test starts after the first report, which has no connection, has been told and
 * removed.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getApi, makeApiError, NetStatuses, serviceSigns } from '#core';
import { installModules, sendNativeEvent } from '../../../host/testing';
import { type NetworkWatch, watchNetwork } from './network-check';

const { Valid, Invalid, Disconnected } = NetStatuses;

/**
 * The next three errors mean that nobody answered. The refusal after them is an answer, though a
 * bad one, so the service counts as reached.
 */
const timeout = new DOMException('The operation was aborted.', 'AbortError');
const nativeTimeout = new Error('Network request timeout after 60000 ms');
const unreachable = new TypeError('Network request failed');
const refusal = makeApiError({ method: 'GET', url: '' }, 500);
const answer = { status: 'valid_session' };

const ping = vi.fn(async () => answer);
const told: NetStatuses[] = [];
let watch: NetworkWatch;

const report = (connected: boolean | null) => sendNativeEvent('networkStateChanged', { connected });
/**
 * Even 0 ms is of use: the asynchronous advance lets pending promises settle, so that a check can
 * go on.
 */
const pass = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds);

beforeEach(async () => {
  vi.useFakeTimers();
  // Must be in place before watchNetwork runs, which asks for the state of the network at once.
  installModules({ NetworkState: { getState: async () => ({ connected: null }) } });
  vi.spyOn(getApi(), 'ping').mockImplementation(ping);
  // The reset also drops rejections that an earlier test queued but did not use up.
  ping.mockReset().mockResolvedValue(answer);
  watch = watchNetwork((status) => told.push(status));
  await pass();
  expect(told.splice(0)).toEqual([Disconnected]);
});

afterEach(() => {
  watch.stop();
  told.length = 0;
  vi.useRealTimers();
});

test.each<[string, unknown[], NetStatuses]>([
  ['an answer', [], Valid],
  ['a refusal', [refusal], Valid],
  ['an answer after two time-outs', [timeout, nativeTimeout], Valid],
  ['three pings without an answer', [nativeTimeout, timeout, unreachable], Invalid],
])('%s decides what a connection is worth', async (_, failures, status) => {
  for (const failure of failures) ping.mockRejectedValueOnce(failure);
  report(true);
  await pass(1999);
  // Three failures need the full 2000 ms before the verdict, so at 1999 nothing may have been
  // told.
  if (failures.length === 3) expect(told).toEqual([]);
  await pass(1);
  expect(told).toEqual([status]);
});

test('only the newest check counts, and a lost network ends the pings', async () => {
  ping.mockRejectedValue(timeout);
  report(true);
  await pass();
  report(false);
  await pass(5000);
  expect(told.splice(0)).toEqual([Disconnected]);
  // The check had sent two pings when the network went. A third would follow if the check were
  // still wanted.
  expect(ping).toHaveBeenCalledTimes(2);

  let answerOld: (value: typeof answer) => void = () => {};
  // The first check hangs on this promise while the second fails three times. Its late answer must
  // not replace the newer Invalid.
  ping.mockReset().mockReturnValueOnce(new Promise((resolve) => (answerOld = resolve)));
  ping.mockRejectedValue(timeout);
  report(true);
  report(true);
  await pass(2000);
  answerOld(answer);
  await pass();
  expect(told).toEqual([Invalid]);
});

test('changes of the network mean nothing while the display is dark', async () => {
  sendNativeEvent('onDisplayStateChanged', { displayState: 1 });
  report(true);
  await pass();
  sendNativeEvent('onDisplayStateChanged', { displayState: 2 });
  // Lighting the display has begun a check, but nothing was awaited, so it cannot have told yet.
  // The report below replaces it, which is why Valid comes once and not twice.
  expect(told).toEqual([]);
  report(true);
  await pass();
  expect(told).toEqual([Valid]);
});

test('a network that has come in the dark is there when the display is lit', async () => {
  sendNativeEvent('onDisplayStateChanged', { displayState: 1 });
  report(true);
  // The change is only remembered in the dark, however long that lasts.
  await pass(5000);
  sendNativeEvent('onDisplayStateChanged', { displayState: 2 });
  await pass();
  expect(told).toEqual([Valid]);
});

test('a service that could not be reached is looked for until it is back', async () => {
  ping.mockRejectedValue(timeout);
  report(true);
  await pass(5000);
  expect(told.splice(0)).toEqual([Invalid]);
  sendNativeEvent('onDisplayStateChanged', { displayState: 1 });
  // A look that comes due now tells nothing, because reports in the dark are only noted.
  await pass(30_000);
  expect(told).toEqual([]);
  sendNativeEvent('onDisplayStateChanged', { displayState: 2 });
  ping.mockResolvedValue(answer);
  // The longest pause that chance may have chosen by then.
  await pass(60_000);
  expect(told).toEqual([Valid]);
});

test('it is back as soon as it has answered anybody', async () => {
  ping.mockRejectedValue(timeout);
  report(true);
  await pass(5000);
  ping.mockResolvedValue(answer);
  serviceSigns.noteReturn();
  await pass();
  expect(told).toEqual([Invalid, Valid]);
  // Once the service counts as reached nobody is looking for it, so a further sign of life causes
  // no ping.
  ping.mockClear();
  serviceSigns.noteReturn();
  await pass();
  expect(ping).not.toHaveBeenCalled();
});
