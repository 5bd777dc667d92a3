/*
 * The toolkit import comes first because `isNativeHost` is computed once, on loading.
 */
import { expect, test } from 'vitest';
import '../../host/toolkit/runtime';
import { isNativeHost } from './native-host';

test('the page counts as a native host', () => {
  expect(isNativeHost).toBe(true);
});
