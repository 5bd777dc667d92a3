/*
 * Checks how `fetchList` writes a long list: the first 100 records without a pause, the others in
 * later portions that stop once saving is no longer allowed. A map plays the device, and the
 * fetcher has none of the optional hooks, so writing goes through the shared queue.
 */
import { expect, test, vi } from 'vitest';
import type { Fetcher } from './fetcher';
import { fetchList } from './fetcher-director';

/** The device keeps the version of each thing that was written last. */
const device = new Map<string, string>();
const things: Fetcher<string, { id: string; version: string }> = {
  name: 'things',
  // The place serves as identifier, so a later list overwrites the earlier one from 0 on.
  toData: (version, _owner, place) => ({ id: `${place}`, version }),
  idOf: ({ id }) => id,
  toResponse: (records) => records.map(({ version }) => version),
  save: async (listed) => {
    for (const { id, version } of listed) device.set(id, version);
  },
};
const list = (version: string, count: number, maySave = () => true) =>
  fetchList(things, {
    owner: { userId: 'me', source: 'plim' },
    fetchRemote: async () => Array<string>(count).fill(version),
    fetchLocal: async () => [],
    maySave,
  });
const kept = (version: string) => [...device.values()].filter((each) => each === version).length;

test('a long list is kept in portions, for its own user, and never over a newer one', async () => {
  await list('old', 250);
  expect(kept('old')).toBe(100);
  await list('new', 230);
  // The 230 new records replace places 0 to 229, and 230 to 249 stay old, which makes 20. This
  // holds only if the waiting portions of the old list are written before the new list's.
  await vi.waitFor(() => expect([kept('new'), kept('old')]).toEqual([230, 20]));

  let isSameUser = true;
  await list('theirs', 250, () => isSameUser);
  await vi.waitFor(() => expect(kept('theirs')).toBe(100));
  isSameUser = false;
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(kept('theirs')).toBe(100);
});
