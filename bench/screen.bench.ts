import { setTimeout as wait } from 'node:timers/promises';
import { boardCalled } from '../e2e/home';
import {
  followMovingGuest,
  inviteGuests,
  moveGuests,
  redrawsDuring,
  watchRedraws,
} from './canvas/redraws';
import { median } from './median';
import { openSystem } from './system';

/*
 * How soon after the tap on a board one draws on it, and what of the screen is drawn anew while the
 * canvas is at work.
 */

const ROUNDS = 5;
const BOARD = 'Summer in the north';

// The names of components are wanted.
const system = await openSystem({ build: { minify: false } });
const device = await system.openDevice('ipad');
const { page } = device;
await watchRedraws(page);
await system.signInByMail(device, 'maya@harbour.example');
await boardCalled(page, BOARD).waitFor();

/** Takes the pen and draws as soon as there is something to draw on, until the ink is painted. */
function timeToInk(): Promise<number> {
  const start = performance.now();
  const at = { clientX: 700, clientY: 850, bubbles: true, pointerId: 1, pointerType: 'mouse' };
  const later = (work: () => void) => requestAnimationFrame(work);
  return new Promise((resolve) => {
    const look = () => {
      const stage = document.querySelector<HTMLElement>('.canvas-stage');
      const touched = document.elementFromPoint(at.clientX, at.clientY);
      // One canvas is there from the beginning, for what is being drawn.
      const hasPicture = (stage?.querySelectorAll('canvas').length ?? 0) > 1;
      if (!stage?.contains(touched) || !hasPicture) return later(look);
      stage.setPointerCapture = () => {};
      window.dispatchEvent(new KeyboardEvent('keydown', { key: 'p' }));
      later(() => {
        stage.dispatchEvent(new PointerEvent('pointerdown', at));
        stage.dispatchEvent(new PointerEvent('pointermove', { ...at, clientX: 760 }));
        later(() => {
          const painted = new MessageChannel();
          painted.port1.onmessage = () => resolve(performance.now() - start);
          painted.port2.postMessage(undefined);
        });
      });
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
console.log(`from the tap on a board to ink on it: ${median(times).toFixed(0)} ms`);

await page.reload();
await boardCalled(page, BOARD).click();
await wait(2000);
await page.keyboard.press('p');
await wait(500);
const stroke = await redrawsDuring(page, async () => {
  await page.mouse.move(400, 400);
  await page.mouse.down();
  await page.mouse.move(900, 600, { steps: 60 });
});
await page.mouse.up();
console.log(`drawn anew during a stroke: ${stroke || 'nothing'}`);

const following = await redrawsDuring(page, () => followMovingGuest(page, 60));
console.log(`drawn anew while a followed guest moves 60 times: ${following || 'nothing'}`);

const GUESTS = 50;
await inviteGuests(page, GUESTS);
await wait(1000);
let timeOfMove = 0;
const moving = await redrawsDuring(page, async () => {
  timeOfMove = await moveGuests(page, GUESTS, 60);
});
console.log(
  `drawn anew while ${GUESTS} guests move 60 times: ${moving || 'nothing'}; ${timeOfMove.toFixed(2)} ms for each move`,
);

await system.close();
