/*
 * Lets a stored page log follow a series of changing step lists and compares what is read back
 * after every turn. The spy on put collects the sizes of all pieces, which shows how much was
 * written at once and in total.
 */
import 'fake-indexeddb/auto';
import { afterEach, expect, test, vi } from 'vitest';
import * as pb from '#protocol';
import { BoardDatabase } from './board-database';

afterEach(() => vi.restoreAllMocks());

const MEGABYTE = 1e6;

/** Steps of these sizes, numbered from `first` on. */
const stepsOf = (sizes: readonly number[], first = 1) =>
  sizes.map((size, index) =>
    new pb.PageEvent()
      .setGuestId('maya')
      .setMessageId(first + index)
      .setUserId('x'.repeat(size)),
  );

test('a stored log follows its page, and nothing that is written at once is long', async () => {
  const database = new BoardDatabase('logs');
  const put = vi.spyOn(IDBObjectStore.prototype, 'put');
  const many = stepsOf(Array(3000).fill(1000));
  const withLong = [...many, ...stepsOf(Array(20).fill(250_000), 5000)];
  const other = stepsOf([10, 10], 9000);

  // Covers an empty log, growth, no change, long steps, a different log and a return to nothing.
  for (const steps of [[], many.slice(0, 1), many, many, withLong, other, []]) {
    await database.change(({ logs }) => logs.follow('1', steps));
    const stored = await database.read(({ logs }) => logs.read('1'));
    expect(stored?.isDamaged).toBe(false);
    expect(pb.isSame(stored?.file.getPageEventsList(), steps)).toBe(true);
  }
  const sizes = put.mock.calls.map(([piece]) => piece.file.length);
  expect(Math.max(...sizes)).toBeLessThan(MEGABYTE);
  // What is stored already is not written again.
  expect(sizes.reduce((sum, size) => sum + size, 0)).toBeLessThan(9 * MEGABYTE);
});
