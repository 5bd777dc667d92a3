import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { preview } from 'vite';
import { startService } from '../service/index.ts';
import { findChromium } from './chromium/index.ts';
import { command } from './command.ts';

/** Runs the roads of `e2e/` on the built page, each file name given as an argument or all. */
await command(async () => {
  const chromium = findChromium();
  const service = await startService({ port: 0, quiet: true });
  process.env.PLIM_SERVICE_URL = service.url;
  const page = await preview({ preview: { port: 0 }, logLevel: 'warn' });
  const roads = spawn(
    'vitest',
    ['run', '--config', 'e2e/vitest.config.ts', ...process.argv.slice(2)],
    {
      stdio: 'inherit',
      env: {
        ...process.env,
        PLIM_CHROMIUM: chromium,
        PLIM_PAGE_URL: page.resolvedUrls?.local[0],
      },
    },
  );
  const [code] = await once(roads, 'exit');
  await page.close();
  await service.close();
  process.exit(code ?? 1);
});
