/*
 * Brings a board up to 100 pages through the service, then times on a tablet how soon the panel of
 * pages appears, and collects frames while its list is scrolled and while a page is dragged. The
 * steps share one browser page and build on each other: the last round of openings leaves the
 * panel open, and the scroll and the drag both work on that open list.
 */
import { TestUser } from '../service/testing/test-user';
import { reportFrames, scrollFrames } from './frames';
import { median } from './median';
import { openTablet } from './tablet';

/* The panel of pages with as many as a board can have: how soon it is there, and how it moves. */

const PAGES = 100;
const ROUNDS = 5;
const BOARD = '3yLFfWwG2wZpD9E0C3O3Wk';
const email = 'maya@harbour.example';

const tablet = await openTablet(email);
const { page } = tablet;
const maya = await TestUser.signIn(tablet.service, email);
// Starts at 1 because the board has a page already: 99 calls make the 100 that the wait for `1 /
// 100` below expects.
for (let count = 1; count < PAGES; count++) {
  await maya.call('POST /pages', { query: { board_id: BOARD } });
}
await tablet.openBoard(BOARD);
await page.getByRole('heading', { name: 'Ferry timetable' }).waitFor();
await page.getByText(`1 / ${PAGES}`).waitFor();
// The board is still being drawn.
await page.waitForTimeout(2000);

/** Milliseconds from the tap until the first cards can be seen. */
const timeToOpen = () =>
  page.evaluate(async () => {
    const start = performance.now();
    document.querySelector<HTMLElement>('[aria-label="Pages and layers"]')?.click();
    while (performance.now() - start < 5000) {
      const now = await new Promise(requestAnimationFrame);
      const card = document.querySelector('.collection .cell')?.getBoundingClientRect();
      // Being in the document is not enough: a card counts once its left side is more than 40
      // pixels inside the right edge, so below 960 in a window 1000 wide.
      if (card && card.left < innerWidth - 40) return now - start;
    }
    throw new Error('The panel did not open.');
  });

const times: number[] = [];
for (let round = 0; round < ROUNDS; round++) {
  times.push(await timeToOpen());
  await page.waitForTimeout(700);
  // Leaves the panel open after the last round, since the list has to be on the screen for the
  // scrolling below.
  if (round === ROUNDS - 1) break;
  await page.getByRole('button', { name: 'Pages and layers' }).click();
  await page.waitForTimeout(700);
}
console.log(
  `from the tap to ${PAGES} pages: first ${times[0]?.toFixed(0)} ms, then ${median(times.slice(1)).toFixed(0)} ms`,
);

const list = page.locator('.collection').first();
reportFrames('scrolling', await scrollFrames(list));
await page.waitForTimeout(500);

const card = await page.getByRole('button', { name: /^2\./ }).boundingBox();
const [x, y] = [(card?.x ?? 0) + 60, (card?.y ?? 0) + 60];
await page.mouse.move(x, y);
await page.mouse.down();
await page.mouse.move(x, y + 20, { steps: 3 });
/**
 * Not awaited yet: the frames are collected while the loop below keeps the mouse moving, and the
 * end of the collection ends that loop.
 */
const dragged = scrollFrames(list, 0);
let isDone = false;
dragged.finally(() => {
  isDone = true;
});
// The cosine runs between 1 and -1, so the pointer swings between y and y + 600, once there and
// back in about 75 steps.
for (let step = 0; !isDone; step++) await page.mouse.move(x, y + 300 * (1 - Math.cos(step / 12)));
await page.mouse.up();
reportFrames('dragging', await dragged);
await tablet.close();
