/*
 * Starts one service on a free port and then a second on that same port, which must fail with a
 * readable message.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type RunningService, startService } from './index';

let service: RunningService;
beforeAll(async () => {
  service = await startService({ port: 0, quiet: true });
});
afterAll(() => service.close());

test('a taken port is told in one sentence', async () => {
  await expect(startService({ port: service.port, quiet: true })).rejects.toThrow(
    `Port ${service.port} is taken`,
  );
});
