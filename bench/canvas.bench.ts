import { execFileSync } from 'node:child_process';
import { chromium } from 'playwright-core';
import { build, preview } from 'vite';
import { findChromium } from '../scripts/chromium/index';
import { webResolve } from '../vite.resolve';
import { median } from './median';
import type { PaintingBench } from './painting/page';

declare const bench: PaintingBench;

const SMOOTH = 1000 / 60;

const settings = { configFile: false, root: 'bench/painting', logLevel: 'error' } as const;
const outDir = '../../dist/bench/painting-page';
await build({
  ...settings,
  resolve: webResolve,
  build: { outDir, emptyOutDir: true },
});
const server = await preview({ ...settings, build: { outDir }, preview: { port: 0 } });
const browser = await chromium.launch({ executablePath: findChromium() });
// A tablet's screen.
const page = await browser.newPage({
  viewport: { width: 1366, height: 1024 },
  deviceScaleFactor: 2,
});
page.on('pageerror', (error) => {
  throw error;
});
await page.goto(server.resolvedUrls?.local[0] ?? '');

const [first, sharp] = await page.evaluate(() => bench.open());
console.log(`first picture after ${first.toFixed(0)} ms, sharp after ${sharp.toFixed(0)} ms\n`);

console.log('a frame takes (ms)                       median  worst  over 16.7');
for (const deed of await page.evaluate(() => bench.deeds)) {
  const { work } = await page.evaluate((name) => bench.measure(name), deed);
  const late = work.filter((time) => time > SMOOTH).length;
  const columns = [median(work).toFixed(1), Math.max(...work).toFixed(1), `${late}/${work.length}`];
  console.log(deed.padEnd(41) + columns.map((column) => column.padStart(6)).join(' '));
}

const session = await browser.newBrowserCDPSession();
const { processInfo } = await session.send('SystemInfo.getProcessInfo');
const renderers = processInfo.filter(({ type }) => type === 'renderer');
const resident = renderers.map(({ id }) =>
  Number(execFileSync('ps', ['-o', 'rss=', '-p', String(id)], { encoding: 'utf8' })),
);
const heap = await page.evaluate(
  () => (performance as unknown as { memory: { usedJSHeapSize: number } }).memory.usedJSHeapSize,
);
console.log(
  `\nmemory: ${(heap / 2 ** 20).toFixed(0)} MB of script, ${(Math.max(...resident) / 1024).toFixed(0)} MB in all`,
);
await browser.close();
await server.close();
