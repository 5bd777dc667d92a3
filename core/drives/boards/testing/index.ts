import { afterAll, beforeAll, beforeEach, vi } from 'vitest';
import { startDrives } from '../../../../service/testing/drives';
import type { ProviderApp } from '../../../model/drives/providers';

vi.mock('../../../base/async/delay', () => ({ delay: async () => {} }));

type StandIns = Awaited<ReturnType<typeof startDrives>>;

/** Drives for the tests of a file, and tablets that keep boards there. Time passes when a test says so. */
export function prepareTablets() {
  let standIns: StandIns;
  beforeAll(async () => {
    standIns = await startDrives();
  });
  afterAll(() => standIns.close());
  beforeEach(() => {
    standIns.faults.clear();
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
    // What the drives do takes its time all the same, by which they know the newer file.
    const [waited, began] = [Date.now, performance.now()];
    vi.spyOn(Date, 'now').mockImplementation(() => waited() + performance.now() - began);
    return () => vi.useRealTimers();
  });

  /** Each tablet has all of the core for itself. */
  const startTablet = async (provider: ProviderApp, accessToken: string) => {
    vi.resetModules();
    return (await import('./tablet')).startTablet(standIns, provider, accessToken);
  };

  return {
    fail(fault: Pick<Parameters<StandIns['faults']['add']>[0], 'kind' | 'left' | 'spared'>) {
      return standIns.faults.add({ ...fault, method: '', path: '/drives/*' });
    },
    heal: () => standIns.faults.clear(),
    /** An empty drive, a tablet that has made boards there, and one that knows nothing of them yet. */
    async startTwo(provider: ProviderApp, boards = ['Garden']) {
      const { files, accessToken } = standIns.connect(provider);
      const mine = await startTablet(provider, accessToken);
      for (const boardName of boards) await mine.api.createBoard({ boardName });
      return { files, accessToken, mine, other: await startTablet(provider, accessToken) };
    },
  };
}
