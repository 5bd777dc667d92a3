/*
 * The runtime is imported first, so its globals exist when the core loads.
 */
import { expect, test } from 'vitest';
import './runtime';
import { isNativeHost } from '#core';

test('the script takes the page for a native host', () => {
  expect(isNativeHost).toBe(true);
});
