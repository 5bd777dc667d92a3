import { defineConfig } from 'vitest/config';
import { deviceToolkit, toolkitPackages, webResolve } from './vite.resolve.ts';

const shared = {
  plugins: [deviceToolkit],
  resolve: webResolve,
  ssr: { resolve: { mainFields: webResolve.mainFields } },
};
const common = {
  setupFiles: ['./host/toolkit/globals.ts', './core/testing/patience.ts'],
  server: { deps: { inline: toolkitPackages } },
  // Only what hangs is to end here: a busy machine may take its time.
  testTimeout: 30_000,
  hookTimeout: 30_000,
  expect: { poll: { timeout: 10_000 } },
};

export default defineConfig({
  test: {
    // What a test prints matters when it fails.
    silent: 'passed-only',
    // Threads start sooner than processes, which counts with so many small files.
    pool: 'threads',
    projects: [
      {
        ...shared,
        test: {
          name: 'logic',
          environment: 'node',
          include: [
            '{app,core,protocol,drawing,native,service,scripts,host}/**/*.test.ts',
            'src/**/*.test.ts',
          ],
          ...common,
        },
      },
      {
        ...shared,
        test: {
          name: 'views',
          environment: 'jsdom',
          include: ['{app,core,host,src}/**/*.test.tsx'],
          ...common,
          setupFiles: [
            ...common.setupFiles,
            './src/common/testing/patience.ts',
            './src/common/testing/end-of-views.ts',
          ],
        },
      },
    ],
  },
});
