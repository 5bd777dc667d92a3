import { cleanup } from '@testing-library/react';
import { afterAll } from 'vitest';

// Kept from before a test can replace it.
const { setImmediate } = globalThis;

/** What a file of tests still shows would be drawn on a page that is gone by then. */
afterAll(async () => {
  cleanup();
  await new Promise((resolve) => setImmediate(resolve));
});
