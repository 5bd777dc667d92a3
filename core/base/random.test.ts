/*
 * Checks the random helpers by form and rules, since their values differ with each run.
 */
import { expect, test } from 'vitest';
import { randomString, sample, uuidv4 } from './random';

test('identifiers have their form and differ', () => {
  expect(uuidv4()).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
  expect(uuidv4()).not.toBe(uuidv4());
  // Radix 2 leaves only the digits 0 and 1.
  expect(randomString(40, 2)).toMatch(/^[01]{40}$/);
});

test('a sample repeats nothing and leaves its list alone', () => {
  const items = [1, 2, 3, 4];
  const picked = sample(items, 3);
  expect(new Set(picked).size).toBe(3);
  expect(items).toEqual([1, 2, 3, 4]);
  expect([...sample(items, 4)].sort()).toEqual(items);
  // Asking for more than there is gives the same list, not a copy.
  expect(sample(items, 5)).toBe(items);
});
