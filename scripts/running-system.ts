import { preview } from 'vite';
import { startService } from '../service/index.ts';
import { findChromium } from './chromium/index.ts';

/**
 * By number: of a name, the browser's driver asks the network for further addresses, and a lost
 * answer holds up everything else in the process for seconds.
 */
const host = '127.0.0.1';

/**
 * Starts the built page and a service for it. What `e2e/` needs to reach them is then in the
 * environment. The function that it gives back ends both.
 */
export async function startSystem(): Promise<() => Promise<void>> {
  process.env.PLIM_CHROMIUM = findChromium();
  const service = await startService({ port: 0, host, quiet: true });
  process.env.PLIM_SERVICE_URL = service.url;
  const page = await preview({ preview: { port: 0, host }, logLevel: 'warn' });
  process.env.PLIM_PAGE_URL = page.resolvedUrls?.local[0];
  return async () => {
    await page.close();
    await service.close();
  };
}
