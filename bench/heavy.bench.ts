/*
 * Plays pointer input into a real page and reports how long its frames take. On a board of 5000
 * strokes it draws one very long stroke and compares its first frames with its last. On a second
 * board of 20,000 strokes it selects, moves, undoes and redoes everything, each under a browser
 * trace that workPerFrame turns into milliseconds per frame. These deeds build on each other, so
 * their order matters.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { takeTool } from '../e2e/toolbar';
import { FullBoard, OWNER } from './canvas/full-board';
import { FRAMES, type Hand, moving, nothing } from './canvas/hands';
import { perform } from './canvas/in-page';
import { memoryOf } from './canvas/memory';
import { TRACED, workPerFrame } from './canvas/work';
import { median } from './median';
import { openTablet } from './tablet';

/*
 * What a page of 20,000 strokes asks of the tablet, and a stroke that doesn't end.
 */

/** Milliseconds after which the browser has cleared up what opening the page has left. */
const REST = 25_000;
/**
 * With 10 points in each frame, the stroke lasts 600 frames.
 */
const POINTS = 6000;
const PACE = 10;
/** Milliseconds of work after which a frame is seen to come late. */
const LATE = 50;

const tablet = await openTablet(OWNER);
const { page } = tablet;
/**
 * Makes the events for frames from up to but not including to. All are made here and sent in one
 * call, so that no messages to the page fall between frames.
 */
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
/**
 * A path that stays in view: x starts again at 400 after 500 steps, and y swings between 200 and
 * 600.
 */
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
/**
 * Compares the medians of the first and the last 60 of 600 frames. If the cost grew with the
 * length of the stroke, the second figure would be higher.
 */
const [early, late] = [times.slice(0, 60), times.slice(-60)].map((part) => median(part).toFixed(1));
console.log(`one stroke of ${POINTS} points: ${early} ms for each frame at first, then ${late}`);
await play(touch('pointerup'), 0, 1);

await open(20_000);
async function measure(name: string, work: () => Promise<unknown>) {
  await tablet.browser.startTracing(page, { categories: TRACED });
  // Browsers draw no frames by themselves where nothing moves.
  await play(nothing, 0, 3);
  await work();
  // Gives work that the deed has put off some frames to appear in, before the trace ends.
  await play(nothing, 0, FRAMES);
  const frames = workPerFrame(await tablet.browser.stopTracing());
  // The worst frame is reported by itself; of the rest, those above 50 ms are listed. Times of
  // 180, 70 and 20 give 180, then 70.
  const [worst = 0, ...others] = frames.toSorted((a, b) => b - a);
  const late = others.filter((time) => time > LATE);
  console.log(`${name}: ${worst.toFixed(0)} ms in the worst frame, then ${rounded(late)}`);
}
await takeTool(page, 'Select');
await measure('selecting all', () => page.keyboard.press('Control+A'));
/**
 * One hand for the next three deeds, which play parts of the same movement; a new one would not go
 * on where the last stopped.
 */
const hand = moving({ clientX: 700, clientY: 400 });
await measure('taking hold of all', () => play(hand, 0, 10));
await measure('moving all', () => play(hand, 10, 120));
await measure('letting go', () => play(hand, FRAMES - 1, FRAMES));
await measure('undoing it', () => page.keyboard.press('Control+Z'));
await measure('redoing it', () => page.keyboard.press('Control+Shift+Z'));
console.log(`after that: ${await memoryOf(tablet.browser)}`);
await tablet.close();
