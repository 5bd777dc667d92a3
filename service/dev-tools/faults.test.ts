/*
 * Starts one service on a free port and sends it real requests over HTTP. The tests share that
 * service, so a fault that one step leaves behind would strike a later one.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type RunningService, startService } from '../index';

let service: RunningService;
beforeAll(async () => {
  service = await startService({ port: 0, quiet: true });
});
afterAll(() => service.close());

const fail = (kind: string, path: string, times = 1) =>
  fetch(`${service.url}/dev-tools/faults`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ kind, path, times }),
  });
const ping = (signal?: AbortSignal) => fetch(`${service.url}/v1/ping`, signal ? { signal } : {});

// Each fault is made for one request and is used up by the ping after it, so the next step starts
// without it. The last one doesn't match the ping and stays unused.
test('requests fail as the switches say, for as often as they say', async () => {
  await fail('error', '/v1/p*');
  expect((await ping()).status).toBe(500);

  await fail('text', '*ing');
  await expect((await ping()).json()).rejects.toThrow(SyntaxError);

  await fail('cut', '/v1/ping');
  await expect(ping()).rejects.toThrow('fetch failed');

  await fail('silent', '/v1/*');
  // No answer ever comes here, so the request has to give up by itself.
  await expect(ping(AbortSignal.timeout(100))).rejects.toThrow('timeout');

  await fail('error', '/v1/boards*');
  expect((await ping()).status).toBe(200);
});

test('bodies that are too large or cannot be read are refused', async () => {
  const post = (type: string, body: string) =>
    fetch(`${service.url}/v1/users/registration`, {
      method: 'POST',
      headers: { 'content-type': type },
      body,
    });
  expect((await post('application/json', '{"email":')).status).toBe(400);
  // This is valid JSON, but a list instead of an object.
  expect((await post('application/json', '["email"]')).status).toBe(400);
  expect((await post('multipart/form-data; boundary=x', 'nothing')).status).toBe(400);
  expect((await post('application/json', `"${'x'.repeat(2_000_000)}"`)).status).toBe(413);
});
