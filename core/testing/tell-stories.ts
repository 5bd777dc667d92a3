import { afterAll, beforeAll, expect, vi } from 'vitest';
import { type RunningService, startService } from '../../service';
import { cookieFetch } from '../../service/testing/cookie-fetch';
import { delay } from '../base/async/delay';
import { type Client, startClient } from './client';
import { SeededRandom } from './seeded-random';
import { UnsteadyNetwork } from './unsteady-network';

interface Pace {
  readonly changes: number;
  /** Milliseconds between two changes. */
  readonly longestPause: number;
}

/**
 * Gives the tests of a file clients with a service of their own, and a network between them that is
 * disturbed while a story is told. Requests for the addresses given always arrive.
 */
export function tellStories(mustArrive: RegExp, ...users: { email: string; device?: string }[]) {
  const network = new UnsteadyNetwork(mustArrive);
  const clients: Client[] = [];
  let service: RunningService;
  beforeAll(async () => {
    vi.stubGlobal('fetch', network.fetchBy(cookieFetch()));
    vi.stubGlobal('WebSocket', network.socketClass);
    for (const level of ['info', 'debug', 'error'] as const) {
      vi.spyOn(console, level).mockImplementation(() => {});
    }
    service = await startService({ port: 0, quiet: true });
    for (const { email, device } of users) {
      clients.push(await startClient(service, email, { device, hasWorkflows: true }));
    }
  }, 60_000);
  afterAll(async () => {
    for (const client of clients) client.stop();
    await service.close();
    vi.restoreAllMocks();
    vi.unstubAllGlobals();
  });

  return {
    clients,
    service: () => service,
    /** The same seed makes the same changes. */
    async tell(
      seed: number,
      { changes, longestPause }: Pace,
      change: (random: SeededRandom) => void,
    ): Promise<void> {
      const random = new SeededRandom(seed);
      network.random = new SeededRandom(-seed);
      for (let made = 0; made < changes; made += 1) {
        change(random);
        if (random.isLucky(0.1)) network.disturb(random);
        await delay(random.below(longestPause));
      }
      network.random = undefined;
    },
    /** Until nothing is on its way any more. */
    rest: () => vi.waitFor(() => expect(network.isIdle).toBe(true), 10_000),
  };
}
