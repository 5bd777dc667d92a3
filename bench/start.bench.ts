import { existsSync, statSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { boardCalled } from '../e2e/home';
import { median } from './median';
import { openSystem } from './system';

const ROUNDS = 5;

const { openDevice, signInByMail, close } = await openSystem();

/** Milliseconds from the start of the page's load until `isThere` finds what it waits for. */
async function measure(
  kind: 'ipad' | 'iphone',
  isThere: (page: Page) => Promise<void>,
  person?: string,
) {
  const device = await openDevice(kind);
  if (person) await signInByMail(device, person);
  const { page, context } = device;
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
const boards = (page: Page) => boardCalled(page, 'Summer in the north').waitFor();

console.log(`phone, page load to the first root:  ${await measure('iphone', root)}`);
console.log(`tablet, page load to the first root: ${await measure('ipad', root)}`);
console.log(`tablet, to a usable sign-in screen:  ${await measure('ipad', signIn)}`);
console.log(
  `tablet, signed in, to its boards:    ${await measure('ipad', boards, 'maya@harbour.example')}`,
);
for (const script of ['dist/plim.ios.js', 'dist/plim.android.js'].filter(existsSync)) {
  console.log(`${script}: ${(statSync(script).size / 1024).toFixed(0)} KiB`);
}

await close();
