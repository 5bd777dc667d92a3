import { existsSync, statSync } from 'node:fs';
import { chromium, type Page } from 'playwright-core';
import { build, preview } from 'vite';
import { findChromium } from '../scripts/chromium';
import { startService } from '../service';

const ROUNDS = 5;

const service = await startService({ port: 0, quiet: true });
process.env.PLIM_SERVICE_URL = service.url;
await build({ logLevel: 'error' });
const { signInByMail } = await import('../e2e/sign-in');
const server = await preview({ preview: { port: 0 }, logLevel: 'error' });
const address = server.resolvedUrls?.local[0] ?? '';
const browser = await chromium.launch({ executablePath: findChromium() });

const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1] ?? 0;

/** Milliseconds from the start of the page's load until `isThere` finds what it waits for. */
async function measure(device: string, isThere: (page: Page) => Promise<void>, person?: string) {
  const viewport = device === 'ipad' ? { width: 1366, height: 1024 } : { width: 390, height: 844 };
  const context = await browser.newContext({ viewport });
  const page = await context.newPage();
  await page.goto(`${address}?device=${device}`);
  if (person) await signInByMail({ page, context }, person);
  await isThere(page);
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    await page.reload();
    await isThere(page);
    times.push(await page.evaluate(() => performance.now()));
  }
  await context.close();
  return `${median(times).toFixed(0)} ms`;
}

const root = (page: Page) => page.getByRole('heading').first().waitFor();
const signIn = (page: Page) => page.getByRole('textbox', { name: 'Email address' }).waitFor();
const boards = (page: Page) => page.getByRole('button', { name: 'Summer in the north' }).waitFor();

console.log(`phone, page load to the first root:  ${await measure('iphone', root)}`);
console.log(`tablet, page load to the first root: ${await measure('ipad', root)}`);
console.log(`tablet, to a usable sign-in screen:  ${await measure('ipad', signIn)}`);
console.log(
  `tablet, signed in, to its boards:    ${await measure('ipad', boards, 'maya@harbour.example')}`,
);
for (const script of ['dist/plim.ios.js', 'dist/plim.android.js'].filter(existsSync)) {
  console.log(`${script}: ${(statSync(script).size / 1024).toFixed(0)} KiB`);
}

await browser.close();
await server.close();
await service.close();
