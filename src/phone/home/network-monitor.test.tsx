/*
 * Feeds the network watcher with native reports, display changes and answers to a mocked ping,
 * then checks three outcomes: the statuses it tells, the toasts, and whether the live session is
 * reconnected. The watcher is started before each test and stopped after it. Its waits run on a
 * faked clock, so minutes pass at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getApi, guestSocketHandler, NetStatuses, SocketStages, serviceSigns } from '#core';
import { sendNativeEvent } from '../../../host/testing';
import { installPhone } from '../testing/phone';

const { takeToasts } = await installPhone();
const { watchNetwork } = await import('./network-monitor');

const { Valid, Invalid, Disconnected } = NetStatuses;
const timeout = new Error('Network request timeout after 5000 ms');
const ping = vi.fn(async () => ({ status: 'valid_session' }));
const reconnect = vi.spyOn(guestSocketHandler, 'reconnect').mockReturnValue();
/**
 * The stage is a getter, so the spy stands in for it and each test can set where the live session
 * is.
 */
const stage = vi.spyOn(guestSocketHandler, 'stage', 'get');
const told: NetStatuses[] = [];
let stop: () => void;

const report = (connected: boolean) => sendNativeEvent('networkStateChanged', { connected });
const light = (displayState: number) => sendNativeEvent('onDisplayStateChanged', { displayState });
/**
 * The async form also lets promises settle between timers; with 0 it just brings pending answers
 * in.
 */
const pass = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds);

beforeEach(async () => {
  vi.useFakeTimers();
  vi.spyOn(getApi(), 'ping').mockImplementation(ping);
  ping.mockReset().mockResolvedValue({ status: 'valid_session' });
  reconnect.mockClear();
  stage.mockReturnValue(SocketStages.Connected);
  stop = watchNetwork((status) => told.push(status));
  await pass();
});
afterEach(() => {
  stop();
  // The same array serves all the tests and the callback, so it is emptied rather than replaced.
  told.length = 0;
  takeToasts();
  vi.useRealTimers();
});

test('people are told when the network goes and comes back', async () => {
  report(true);
  await pass();
  // A first report that all is well gives neither a toast nor a reconnection.
  expect([takeToasts(), reconnect.mock.calls.length]).toEqual([[], 0]);
  report(false);
  // Follows at once, before any answer to a ping, and yet both changes have to be told.
  report(true);
  await pass();
  expect(takeToasts()).toEqual(['Network disconnected', 'Network Reconnected']);
  expect(reconnect).toHaveBeenCalledOnce();
  expect(told).toEqual([Valid, Disconnected, Valid]);
});

test('what happens in the pocket counts once the display is lit', async () => {
  light(1);
  report(false);
  await pass();
  // The loss is held back while the display is dark, and told as soon as it is lit, without a new
  // report.
  expect(told).toEqual([]);
  light(2);
  expect(told).toEqual([Disconnected]);
});

test('a service that is away is looked for until it answers, and the live session with it', async () => {
  ping.mockRejectedValue(timeout);
  report(true);
  await pass(2000);
  // Splicing takes out what was told so far, so the later check sees only the status that follows.
  expect(told.splice(0)).toEqual([Invalid]);
  // The service and the live session are both away now; the answer to a ping has to bring back
  // both.
  stage.mockReturnValue(SocketStages.Stopped);
  ping.mockReset().mockResolvedValue({ status: 'valid_session' });
  await pass(10_000);
  expect(told).toEqual([Valid]);
  expect(reconnect).toHaveBeenCalledOnce();
});

test('a service that is down is looked for less and less, and not from the pocket', async () => {
  ping.mockRejectedValue(new TypeError('refused'));
  stage.mockReturnValue(SocketStages.Stopped);
  report(true);
  await pass(120_000);
  // Four pings in two minutes show that the pauses grow. With no answer there is no reconnection
  // either.
  expect([ping.mock.calls.length, reconnect.mock.calls.length]).toEqual([4, 0]);

  const changeState = (state: 'visible' | 'hidden') => {
    vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state);
    document.dispatchEvent(new Event('visibilitychange'));
  };
  changeState('hidden');
  await pass(600_000);
  // Ten more minutes while hidden add no ping to the four.
  expect(ping).toHaveBeenCalledTimes(4);
  ping.mockResolvedValue({ status: 'valid_session' });
  // Becoming visible asks at once instead of waiting out the long pause, and the answer reconnects
  // the session.
  changeState('visible');
  await pass();
  expect(reconnect).toHaveBeenCalledOnce();
});

test('it is back, and the live session with it, as soon as it has answered anybody', async () => {
  stage.mockReturnValue(SocketStages.Stopped);
  ping.mockRejectedValue(new TypeError('refused'));
  await pass(10_000);
  expect(reconnect).not.toHaveBeenCalled();
  ping.mockReset().mockResolvedValue({ status: 'valid_session' });
  // Tells that some other call was answered, so the watcher needn't wait for its own next try.
  serviceSigns.noteReturn();
  await pass();
  expect(reconnect).toHaveBeenCalledOnce();
  stage.mockReturnValue(SocketStages.Connected);
  serviceSigns.noteReturn();
  await pass();
  // The count began anew with the reset above. The one ping belongs to the first sign; with the
  // session connected, the second sign causes none.
  expect(ping).toHaveBeenCalledOnce();
});

test('a refusal is an answer too', async () => {
  ping.mockRejectedValue(new TypeError('refused'));
  report(true);
  await pass();
  // Unlike the timeout, which is told as Invalid, this failure leaves the status at Valid.
  expect(told).toEqual([Valid]);
});
