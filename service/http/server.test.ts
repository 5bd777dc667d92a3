/*
 * Checks over a real connection that a client whose body is too large gets to read the refusal
 * instead of seeing the connection break.
 */
import { request } from 'node:http';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type RunningService, startService } from '../index';

let service: RunningService;
beforeAll(async () => {
  service = await startService({ port: 0, quiet: true });
});
afterAll(() => service.close());

/** The status of the answer, or how the connection broke. */
const post = (body: Buffer, headers: Record<string, string>): Promise<unknown> =>
  new Promise((resolve) => {
    // Settled at 'close', not at the response: an error that follows the answer replaces the
    // status and fails the test.
    let result: unknown;
    request(`${service.url}/v1/users/registration`, { method: 'POST', headers })
      .on('response', (answer) => {
        result = answer.resume().statusCode;
      })
      .on('error', (error) => {
        result = error;
      })
      .on('close', () => resolve(result))
      .end(body);
  });

test.each([
  ['that tells its length', {}],
  ['of unknown length', { 'transfer-encoding': 'chunked' }],
])('a body %s is refused in words when it is too large', async (_, headers) => {
  const body = Buffer.alloc(20_000_000);
  // Two posts in a row, so the service must also still answer after the first refusal.
  expect([await post(body, headers), await post(body, headers)]).toEqual([413, 413]);
});
