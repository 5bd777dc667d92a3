/*
 * Checks that findCode accepts ten digits parted by blanks or hyphens at most, and gives nothing
 * once the text holds other digits.
 */
import { expect, test } from 'vitest';
import { findCode } from './join-code';

test.each([
  ['1234567890', '1234567890'],
  ['123-456-7890', '1234567890'],
  ['Join with 123 456 7890.', '1234567890'],
  ['123-456-789', ''],
  ['123-456-7890-1', ''],
  ['Room 12, call 34567890', ''],
  ['12345\n67890', ''],
  ['v1 123-456-7890', ''],
  ['', ''],
])('the join code in %j is %j', (copied, code) => {
  expect(findCode(copied)).toBe(code);
});
