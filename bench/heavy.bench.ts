import { setTimeout as wait } from 'node:timers/promises';
import { takeTool } from '../e2e/toolbar';
import { FullBoard, OWNER } from './canvas/full-board';
import { type Hand, moving } from './canvas/hands';
import { longTasks, perform, watchTasks } from './canvas/in-page';
import { memoryOf } from './canvas/memory';
import { median } from './median';
import { openTablet } from './tablet';

/*
 * What a page of 20,000 strokes asks of the tablet, and a stroke that doesn't end.
 */

/** Milliseconds in which everything comes to rest. */
const REST = 5000;
const POINTS = 6000;
const PACE = 10;

const tablet = await openTablet(OWNER);
const { page } = tablet;
const play = (hand: Hand, from: number, to: number) =>
  page.evaluate(
    perform,
    Array.from({ length: to - from }, (_, frame) => hand(from + frame)),
  );
const rounded = (times: readonly number[]) => times.map(Math.round).join(' ');

async function open(strokes: number) {
  const board = await FullBoard.open(tablet.service, strokes);
  await tablet.openBoard(board.boardId);
  await page.getByRole('button', { name: 'Undo' }).waitFor();
  await wait(REST);
  console.log(`${strokes} strokes: ${await memoryOf(tablet.browser)}`);
}

await open(5000);
await takeTool(page, 'Pen');
const at = (step: number) => ({
  clientX: 400 + (step % 500),
  clientY: 400 + 200 * Math.sin(step / 30),
});
const touch =
  (type: 'pointerdown' | 'pointerup'): Hand =>
  () => [{ type, ...at(0) }];
/** Pencils tell of several places in each frame. */
const endless: Hand = (frame) =>
  Array.from({ length: PACE }, (_, step) => ({ type: 'pointermove', ...at(frame * PACE + step) }));
await play(touch('pointerdown'), 0, 1);
const times = await play(endless, 0, POINTS / PACE);
const [early, late] = [times.slice(0, 60), times.slice(-60)].map((part) => median(part).toFixed(1));
console.log(`one stroke of ${POINTS} points: ${early} ms for each frame at first, then ${late}`);
await play(touch('pointerup'), 0, 1);

await open(20_000);
await page.evaluate(watchTasks);
async function measure(name: string, work: () => Promise<unknown>) {
  await page.evaluate(longTasks);
  await work();
  await wait(REST);
  console.log(`${name}: frozen for ${rounded(await page.evaluate(longTasks))}`);
}
await takeTool(page, 'Select');
await page.keyboard.press('Control+A');
const hand = moving({ clientX: 700, clientY: 400 });
await measure('moving all', () => play(hand, 0, 149));
await measure('letting go', () => play(hand, 149, 150));
await measure('undoing it', () => page.keyboard.press('Control+Z'));
await tablet.close();
