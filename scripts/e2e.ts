import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { command } from './command.ts';
import { startSystem } from './running-system.ts';

/** Runs the tests of `e2e/` on the built page: those named as arguments, or all. */
await command(async () => {
  const stop = await startSystem();
  const args = ['run', '--config', 'e2e/vitest.config.ts', ...process.argv.slice(2)];
  const tests = spawn('vitest', args, { stdio: 'inherit' });
  const [code] = await once(tests, 'exit');
  await stop();
  process.exit(code ?? 1);
});
