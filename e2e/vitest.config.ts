import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['e2e/**/*.test.ts'],
    setupFiles: ['e2e/own-system.ts'],
    testTimeout: 60_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 20_000 } },
    // Each file has a process of its own, as it has a service of its own. Browsers need the other cores.
    pool: 'forks',
    maxWorkers: '40%',
  },
});
