import { existsSync, statSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { median } from './median';
import { openSystem } from './system';

const ROUNDS = 5;

const { openDevice, signInByMail, close } = await openSystem();

/**
 * Notes when the first element of this kind can be seen. The browser's driver looks only now and then;
 * this watches the page itself, and waits for the frame in which the element is drawn.
 */
function watchFor(selector: string): void {
  const isShown = () =>
    document.querySelector(selector) !== null && !document.getElementById('launch-splash');
  const watch = new MutationObserver(() => {
    if (!isShown()) return;
    watch.disconnect();
    requestAnimationFrame(() =>
      setTimeout(() => Object.assign(globalThis, { shownAt: performance.now() })),
    );
  });
  watch.observe(document, { childList: true, subtree: true });
}

const shownAt = async (page: Page) => {
  const time = await page.waitForFunction(() => Reflect.get(globalThis, 'shownAt'));
  return Number(await time.jsonValue());
};

interface Start {
  kind: 'ipad' | 'iphone';
  selector: string;
  person?: string;
  /** Milliseconds that each request takes on its way. */
  latency?: number;
}

/** Milliseconds from the start of the page's load until the element can be seen. */
async function measure({ kind, selector, person, latency = 0 }: Start): Promise<string> {
  const device = await openDevice(kind);
  const { page, context } = device;
  if (person) await signInByMail(device, person);
  await page.locator(selector).first().waitFor();
  await page.addInitScript(watchFor, selector);
  const network = await context.newCDPSession(page);
  const unlimited = { offline: false, downloadThroughput: -1, uploadThroughput: -1 };
  await network.send('Network.emulateNetworkConditions', { ...unlimited, latency });
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    await page.reload();
    times.push(await shownAt(page));
  }
  await context.close();
  return `${median(times).toFixed(0)} ms`;
}

const root = 'h1, [role=heading]';
const signIn = 'input[type=email], input[aria-label="Email address"]';
const boards = {
  kind: 'ipad',
  selector: '[data-testid*=allcanvas_thumbnail][aria-label="Summer in the north"]',
  person: 'maya@harbour.example',
} as const;

// The phone lifts its splash half a second after there is something beneath it.
console.log(
  `phone, page load to the first root:  ${await measure({ kind: 'iphone', selector: root })}`,
);
console.log(
  `tablet, page load to the first root: ${await measure({ kind: 'ipad', selector: root })}`,
);
console.log(
  `tablet, to a usable sign-in screen:  ${await measure({ kind: 'ipad', selector: signIn })}`,
);
console.log(`tablet, signed in, to its boards:    ${await measure(boards)}`);
console.log(`the same, 100 ms for each request:   ${await measure({ ...boards, latency: 100 })}`);
for (const script of ['dist/plim.ios.js', 'dist/plim.android.js'].filter(existsSync)) {
  console.log(`${script}: ${(statSync(script).size / 1024).toFixed(0)} KiB`);
}

await close();
