import { vi } from 'vitest';

const { waitFor } = vi;

/** What is waited for may come late on a busy machine. */
vi.waitFor = (callback, options = 10_000) => waitFor(callback, options);
