/*
 * Checks how queries are encoded, continued and read back.
 */
import { expect, test } from 'vitest';
import { makeQuery, parseQuery } from './query';

test('writes and reads queries', () => {
  const parameters = new Map([
    ['a', '1'],
    ['b', 'x y'],
  ]);
  expect(makeQuery(parameters)).toBe('?a=1&b=x%20y');
  expect(makeQuery(parameters, true)).toBe('&a=1&b=x%20y');
  expect(makeQuery(new Map())).toBe('');
  // The later `a` wins but keeps the first one's place, and only the first equals sign divides a
  // piece.
  expect([...parseQuery('?a=1&b&c=x=y&a=2')]).toEqual([
    ['a', '2'],
    ['b', ''],
    ['c', 'x=y'],
  ]);
  expect(parseQuery(undefined).size).toBe(0);
});
