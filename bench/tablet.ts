import { chromium } from 'playwright-core';
import { build, preview } from 'vite';
import { findChromium } from '../scripts/chromium/index';
import { type RunningService, startService } from '../service/index';

/** The application as a device would have it, with somebody signed in on a tablet's screen. */
export async function openTablet(email: string) {
  const service: RunningService = await startService({ port: 0, quiet: true });
  process.env.PLIM_SERVICE_URL = service.url;
  await build({
    logLevel: 'error',
    define: { __DEV__: 'false', 'process.env.NODE_ENV': '"production"' },
  });
  const server = await preview({ preview: { port: 0 }, logLevel: 'error' });
  process.env.PLIM_PAGE_URL = server.resolvedUrls?.local[0];
  // These read the addresses when they are loaded.
  const { addressOf, skipTours } = await import('../e2e/device');
  const { linkOf } = await import('../e2e/service');
  const { signInByMail } = await import('../e2e/sign-in');

  const browser = await chromium.launch({ executablePath: findChromium() });
  const context = await browser.newContext({
    viewport: { width: 1366, height: 1024 },
    deviceScaleFactor: 2,
  });
  await skipTours(context);
  const page = await context.newPage();
  page.on('pageerror', (error) => {
    throw error;
  });
  await page.goto(addressOf('ipad'));
  await signInByMail({ page, context }, email);
  await page.getByRole('button', { name: 'Your account' }).waitFor();
  return {
    service,
    browser,
    page,
    openBoard: (boardId: string) =>
      page.goto(addressOf('ipad', `&link=${encodeURIComponent(linkOf(boardId))}`)),
    async close() {
      await browser.close();
      await server.close();
      await service.close();
    },
  };
}
