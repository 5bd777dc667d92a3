/*
 * Checks one merge that mixes lists, records, plain and absent values, and one of two blobs.
 */
import { expect, test } from 'vitest';
import { deepMerge } from './deep-merge';

test('records and lists join, plain values replace, absent ones take nothing away', () => {
  const first = { headers: { Authorization: 'a' }, tags: [1], method: 'GET', wait: 5, data: null };
  const body = new Blob(['x']);
  const second = {
    headers: { Accept: 'b' },
    tags: [2, 3],
    method: 'PUT',
    wait: undefined,
    data: body,
  };
  expect(deepMerge<object>(first, second)).toEqual({
    headers: { Authorization: 'a', Accept: 'b' },
    tags: [1, 2, 3],
    method: 'PUT',
    wait: 5,
    data: body,
  });
  // Joined lists and records are built anew, so the input stays as it was.
  expect(first).toEqual({
    headers: { Authorization: 'a' },
    tags: [1],
    method: 'GET',
    wait: 5,
    data: null,
  });
  // Blobs aren't plain records, so the later one replaces the earlier whole.
  expect(deepMerge<object>({ data: new Blob() }, { data: body })).toHaveProperty('data', body);
});
