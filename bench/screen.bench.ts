import { setTimeout as wait } from 'node:timers/promises';
import { build } from 'vite';
import { startSystem } from '../scripts/running-system';
import { followMovingGuest, redrawsDuring, watchRedraws } from './canvas/redraws';
import { median } from './median';

/*
 * How soon after the tap on a board one draws on it, and what of the screen is drawn anew while the
 * canvas is at work.
 */

const ROUNDS = 5;
const BOARD = 'Summer in the north';

// The names of components are wanted.
await build({ logLevel: 'error', build: { minify: false } });
const stop = await startSystem();
const { closeBrowser, openBrowser, openDevice } = await import('../e2e/device');
const { boardCalled } = await import('../e2e/home');
const { signInByMail } = await import('../e2e/sign-in');
await openBrowser();
const device = await openDevice('ipad');
const { page } = device;
await watchRedraws(page);
await signInByMail(device, 'maya@harbour.example');
await boardCalled(page, BOARD).waitFor();

/** Draws as soon as there is something to draw on, until the ink is seen. */
function timeToInk(): Promise<number> {
  const start = performance.now();
  return new Promise((resolve) => {
    const look = () => {
      const stage = document.querySelector('.canvas-stage');
      const place = document.elementFromPoint(700, 500);
      const isThere = stage?.contains(place) && (stage.querySelectorAll('canvas').length ?? 0) > 1;
      if (!isThere) return requestAnimationFrame(look);
      requestAnimationFrame(() => resolve(performance.now() - start));
    };
    look();
  });
}

const times: number[] = [];
for (let round = 0; round < ROUNDS; round++) {
  await page.reload();
  const card = boardCalled(page, BOARD);
  await card.waitFor();
  await wait(1000);
  const time = page.evaluate(timeToInk);
  await card.click();
  times.push(await time);
}
console.log(`from the tap on a board to a canvas to draw on: ${median(times).toFixed(0)} ms`);

await wait(2000);
const stroke = await redrawsDuring(page, async () => {
  await page.mouse.move(400, 400);
  await page.mouse.down();
  await page.mouse.move(900, 600, { steps: 60 });
});
await page.mouse.up();
console.log(`drawn anew during a stroke: ${stroke || 'nothing'}`);

const following = await redrawsDuring(page, () => followMovingGuest(page, 60));
console.log(`drawn anew while a followed guest moves 60 times: ${following || 'nothing'}`);

await closeBrowser();
await stop();
