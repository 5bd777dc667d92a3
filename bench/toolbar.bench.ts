/*
 * Measures the toolbar over an open board on a tablet: 40 taps that change the tool, 40 that
 * change the brush, and then the frames while one brush is dragged. In both parts the page does
 * the timing, with listeners set up there, while this process moves the mouse. The drag comes last
 * because the bar is first filled up with more pens.
 */
import type { Page } from 'playwright-core';
import { takeTool } from '../e2e/toolbar';
import { reportFrames } from './frames';
import { median } from './median';
import { openTablet } from './tablet';

/*
 * The toolbar as its user feels it: how soon a tool is in force, and how smoothly a brush is dragged.
 */

const TAPS = 40;
const FRAMES = 240;

/** Milliseconds from each tap until the canvas works with another tool. */
async function tapTimes(page: Page, names: readonly string[]): Promise<number[]> {
  const times: number[] = [];
  for (let tap = 0; tap < TAPS; tap += 1) {
    // Started before the tap and awaited after it: the listeners must be in place when the tap
    // arrives, and awaiting them first would wait for a tap that is never sent.
    const inForce = page.evaluate(
      () =>
        new Promise<number>((resolve) => {
          const stage = document.querySelector('.canvas-stage');
          if (!stage) throw new Error('There is no canvas.');
          let tapped = 0;
          // An event's timestamp is on the same clock as performance.now(), so the result includes
          // the time the event waited before its handlers ran.
          const onTap = ({ timeStamp }: Event) => {
            tapped = timeStamp;
          };
          addEventListener('pointerup', onTap, { capture: true, once: true });
          const observer = new MutationObserver(() => {
            observer.disconnect();
            resolve(performance.now() - tapped);
          });
          observer.observe(stage, { attributeFilter: ['data-mode'] });
        }),
    );
    // The taps go round the names: with four of them, tap 5 takes the second. Each has to change
    // the mode of the canvas, because a tap that leaves `data-mode` untouched never settles the
    // promise.
    const name = names[tap % names.length] ?? '';
    await page.getByRole('button', { name, exact: true }).first().click();
    times.push(await inForce);
  }
  return times;
}

/** Milliseconds between the frames that are shown while a brush goes up and down under the mouse. */
async function dragTimes(page: Page): Promise<number[]> {
  const brush = page.getByTestId(/^canvas_toolbar_brush_/).last();
  const { y = 0, height = 0 } = (await brush.boundingBox()) ?? {};
  await page.mouse.move(30, y + height / 2);
  await page.mouse.down();
  await page.waitForTimeout(500);
  const shown = page.evaluate(
    (count) =>
      new Promise<number[]>((resolve) => {
        const times: number[] = [];
        const next = (time: number) => {
          times.push(time);
          // It takes 241 timestamps to get 240 gaps. After slice(1), `at` points to the timestamp
          // before `t`, so 0, 16, 33 become 16 and 17.
          if (times.length > count) resolve(times.slice(1).map((t, at) => t - (times[at] ?? t)));
          else requestAnimationFrame(next);
        };
        requestAnimationFrame(next);
      }),
    FRAMES,
  );
  let isDone = false;
  shown.finally(() => {
    isDone = true;
  });
  for (let step = 0; !isDone; step += 1) {
    // Swings between the start and 180 pixels above it, once there and back in about 63 steps.
    await page.mouse.move(30, y + height / 2 - 90 * (1 - Math.cos(step / 10)));
  }
  await page.mouse.up();
  return shown;
}

const tablet = await openTablet('maya@harbour.example');
const { page } = tablet;
await tablet.openBoard('3yLFfWwG2wZpD9E0C3O3Wk');
await page.getByRole('heading', { name: 'Ferry timetable' }).waitFor();
// The board is still being drawn.
await page.waitForTimeout(1500);

const report = (deed: string, times: readonly number[]) =>
  console.log(
    `${deed.padEnd(36)}median ${median(times).toFixed(1)} ms, worst ${Math.max(...times).toFixed(1)} ms`,
  );
report('from a tap to another tool', await tapTimes(page, ['Text', 'Lasso', 'Note', 'Select']));

// The taps before this end on Select, as 39 % 4 is 3. With the pen taken up first, the tap on
// Marker that opens the next series is a change as well.
await takeTool(page, 'Pen');
report('from a tap to another brush', await tapTimes(page, ['Marker', 'Pen', 'Eraser']));
// Runs six times, which with the three brushes tapped above makes the nine in the report.
for (let count = 3; count < 9; count += 1) {
  await page.getByRole('button', { name: 'Add a pen' }).click();
  await page.getByRole('button', { name: 'Close' }).click();
}
reportFrames('dragging one of nine', await dragTimes(page));
await tablet.close();
