/*
 * Checks that the first letter decides, past digits and marks, with ltr for none.
 */
import { expect, test } from 'vitest';
import { directionOf } from './direction';

test.each([
  ['Hello!', 'ltr'],
  ['שלום!', 'rtl'],
  ['1. مرحبا!', 'rtl'],
  ['Hello שלום', 'ltr'],
  ['12!', 'ltr'],
])('"%s" runs %s', (line, direction) => {
  expect(directionOf(line)).toBe(direction);
});
