import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { command } from './command.ts';
import { startSystem } from './running-system.ts';

/** Runs the roads of `e2e/` on the built page, each file name given as an argument or all. */
await command(async () => {
  const stop = await startSystem();
  const args = ['run', '--config', 'e2e/vitest.config.ts', ...process.argv.slice(2)];
  const roads = spawn('vitest', args, { stdio: 'inherit' });
  const [code] = await once(roads, 'exit');
  await stop();
  process.exit(code ?? 1);
});
