import { spawnSync } from 'node:child_process';
import { findChromium } from './chromium/index.ts';
import { command } from './command.ts';

/** Builds the page and runs the tests of `e2e/` on it: those named as arguments, or all. */
await command(async () => {
  // Where there is none it is fetched, once for all.
  process.env.PLIM_CHROMIUM = findChromium();
  const build = spawnSync('vite', ['build', '--logLevel', 'error'], { stdio: 'inherit' });
  if (build.status !== 0) throw new Error('The page could not be built.');
  const args = ['run', '--config', 'e2e/vitest.config.ts', ...process.argv.slice(2)];
  process.exit(spawnSync('vitest', args, { stdio: 'inherit' }).status ?? 1);
});
