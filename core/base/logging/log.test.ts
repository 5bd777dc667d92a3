/*
 * Checks what the logger prints, what it hands to its handlers and how it makes one error of
 * several values. The console is silenced by spies, and all mocks are reset after each test so
 * that calls are counted afresh.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { LogT } from './log';

const errorHandler = vi.fn();
const infoHandler = vi.fn();

beforeEach(() => {
  for (const level of ['debug', 'info', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
});
afterEach(() => vi.resetAllMocks());

test('prints only, until it is configured', () => {
  const log = new LogT();
  // Derived before the configuration, this logger keeps none: its `d` is printed but never reaches
  // the handler.
  const derived = log.withContext('early');
  log.debug('a');
  log.info('a', 1);
  expect(console.debug).toHaveBeenCalledWith('[D]', 'a');

  log.configure({ isProduction: true, errorHandler, infoHandler });
  log.debug('b');
  log.info('a', null, 1);
  log.errorNR('c');
  derived.info('d');
  expect(console.debug).toHaveBeenCalledTimes(1);
  // Null becomes an empty text between two joining spaces, hence the double space.
  expect(infoHandler.mock.calls).toEqual([['a  1']]);
  expect(errorHandler).not.toHaveBeenCalled();
});

test('reports one error for whatever it is given', () => {
  const log = new LogT({ isProduction: false, errorHandler }, { name: 'home' });
  const reported = () => errorHandler.mock.lastCall?.[0];

  // Without a message, the error is still reported as the same object.
  const lone = new Error();
  log.error(lone);
  expect(reported()).toBe(lone);

  const wrapped = new Error('M');
  log.error('Failed to list', wrapped);
  expect(reported()).toBe(wrapped);
  // The text is put together before the message is replaced, so it holds the old one.
  expect(wrapped.message).toBe('Failed to list:Error: M');

  log.error('x', 'y');
  expect(reported().message).toBe('x:y');
  // The first frame is the caller's, because the logger's own frames are cut off.
  expect(reported().stack.split('\n')[1]).toContain('log.test.ts');
  expect(errorHandler.mock.lastCall?.[1]).toEqual({ name: 'home' });
});

test('reports an error whose message cannot be replaced as a new one', () => {
  const log = new LogT({ isProduction: false, errorHandler });
  // Its message has a getter but no setter, so assigning throws and a new error takes over the
  // stack.
  const aborted = new DOMException('The operation was aborted.', 'AbortError');
  log.error('Request', aborted);
  const [report] = errorHandler.mock.lastCall ?? [];
  expect(report).not.toBe(aborted);
  expect(report.message).toBe('Request:AbortError: The operation was aborted.');
  expect(report.stack).toBe(aborted.stack);
});

test('whoever logs goes on when the report fails', () => {
  const log = new LogT({ isProduction: false, errorHandler, infoHandler });
  infoHandler.mockImplementation(() => {
    throw new Error('The host keeps no log.');
  });
  log.info('a');
  // An object without a prototype can't become text, so the report fails while it is being built.
  log.error('b', Object.create(null));
  // One is the failed information, one the error itself, one its failed report.
  expect(console.error).toHaveBeenCalledTimes(3);
});
