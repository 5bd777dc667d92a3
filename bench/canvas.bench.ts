/*
 * Opens the tablet application in a browser on a board filled in advance, then plays hands frame
 * by frame and prints a line of figures for each. The steps build on one another: the tool, the
 * selection and the zoom that one leaves are what the next begins with, so their order matters.
 * Tracing wraps only the play itself, not the rest before it.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { takeTool } from '../e2e/toolbar';
import { FullBoard, OWNER } from './canvas/full-board';
import { drawing, FRAMES, type Hand, moving, nothing, panning, zooming } from './canvas/hands';
import { perform, pictureTimes } from './canvas/in-page';
import { memoryOf } from './canvas/memory';
import { TRACED, workPerFrame } from './canvas/work';
import { median } from './median';
import { openTablet } from './tablet';

/*
 * Works on a full page in the application itself, alone and with three others who draw there.
 */

const SMOOTH = 1000 / 60;
/** Milliseconds in which everything comes to rest. */
const REST = 1500;

const tablet = await openTablet(OWNER);
const { browser, page } = tablet;
const board = await FullBoard.open(tablet.service);
for (const time of ['first', 'second']) {
  await tablet.openBoard(board.boardId);
  const { opened, first, sharp } = await page.evaluate(pictureTimes);
  // Both count from the appearance of the canvas: 400, 520 and 900 give 120 and 500 ms.
  const [toFirst, toSharp] = [first - opened, sharp - opened].map(Math.round);
  console.log(`opened the ${time} time: first picture after ${toFirst} ms, sharp after ${toSharp}`);
}

const take = (tool: string) => takeTool(page, tool);
/**
 * The inputs are worked out here because a function such as the hand cannot be passed into the
 * page.
 */
const play = (hand: Hand, frames = FRAMES) =>
  page.evaluate(
    perform,
    Array.from({ length: frames }, (_, frame) => hand(frame)),
  );

/** The middle one, the worst, and how many are too long to be smooth. */
function summary(times: readonly number[]): string {
  const late = times.filter((time) => time > SMOOTH).length;
  const figures = [median(times).toFixed(1), Math.max(...times).toFixed(1), String(late)];
  return figures.map((figure) => figure.padStart(8)).join('');
}

async function measure(deed: string, hand: Hand) {
  for (const [name, isAlone] of [
    [deed, true],
    ['  three others draw', false],
  ] as const) {
    const end = new AbortController();
    // Not awaited yet: the others go on drawing until the signal, while the hand plays.
    const others = isAlone ? undefined : board.draw(end.signal);
    await wait(REST);
    await browser.startTracing(page, { categories: TRACED });
    const times = await play(hand);
    const work = workPerFrame(await browser.stopTracing());
    end.abort();
    // The signal is heeded only between strokes; waiting lets the last ones end before the next
    // measurement.
    await others;
    console.log(name.padEnd(28) + summary(work) + summary(times).padStart(30));
  }
}

console.log(`
milliseconds for each of       work of the page        until it is shown
${FRAMES} frames                   median   worst   >16.7      median   worst   >16.7`);
await measure('nothing', nothing);
await take('Pen');
await measure('drawing on the whole page', drawing);
await measure('panning the whole page', panning);
await measure('zooming', zooming);
await take('Select');
// Drags with the Select tool from (40, 100) to (1330, 230); the hand that moves things then begins
// inside that area, at (700, 200).
await page.mouse.move(40, 100);
await page.mouse.down();
await page.mouse.move(1330, 230, { steps: 5 });
await page.mouse.up();
await measure('moving 500', moving({ clientX: 700, clientY: 200 }));
await page.keyboard.press('Escape');
await play(() => [{ type: 'wheel', clientX: 683, clientY: 543, deltaY: -14, ctrlKey: true }], 10);
await take('Pen');
await measure('drawing at 100 %', drawing);
await measure('panning at 100 %', panning);

const heap = await page.evaluate(
  () => (performance as unknown as { memory: { usedJSHeapSize: number } }).memory.usedJSHeapSize,
);
console.log(
  `\nmemory: ${(heap / 2 ** 20).toFixed(0)} MB of script, ${await memoryOf(browser)} in all`,
);
await tablet.close();
