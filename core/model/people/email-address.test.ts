/*
 * Runs `isValidEmail` over accepted and refused addresses, including a missing one.
 */
import { expect, test } from 'vitest';
import { isValidEmail } from './email-address';

const long = (length: number) => `${'a'.repeat(length - '@plim.test'.length)}@plim.test`;

test.each([
  ['ann.lee+tag@mail.plim.test', true],
  ['"any thing"@plim.test', true],
  ['ann@[10.0.0.255]', true],
  [long(64), true],
  [long(65), false],
  ['ann@plim.t', false],
  ['ann..lee@plim.test', false],
  ['.ann@plim.test', false],
  ['ann lee@plim.test', false],
  ['ann@plim', false],
  [' ann@plim.test', false],
  ['', false],
  [undefined, false],
])('%s: %s', (text, isValid) => {
  expect(isValidEmail(text)).toBe(isValid);
});
