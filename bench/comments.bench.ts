import { TestUser } from '../service/testing/test-user';
import { reportFrames, scrollFrames } from './frames';
import { median } from './median';
import { watchRedraws } from './redraws';
import { openTablet } from './tablet';

/* The list of comments on a board where people have much to say to each other. */

const THREADS = 1000;
const ROUNDS = 5;
const BOARD = '3yLFfWwG2wZpD9E0C3O3Wk';

const tablet = await openTablet('maya@harbour.example');
const { page } = tablet;
const ines = await TestUser.signIn(tablet.service, 'ines@harbour.example');
const { body } = await ines.call('GET /pages', { query: { board_id: BOARD } });
const onPage = `/attachments/board/${BOARD}/page/${body.pages[0].page_id}`;
let newest = '';
for (let at = 1; at <= THREADS; at++) {
  const place = { x: (at % 40) * 60, y: Math.floor(at / 40) * 60 };
  const json = { message: `Comment ${at} ${'and more '.repeat(at % 12)}`, ...place };
  newest = (await ines.call(`POST ${onPage}/threads`, { json })).body.thread.thread_id;
}

await page.addInitScript(watchRedraws);
await tablet.openBoard(BOARD);
await page.getByRole('heading', { name: 'Ferry timetable' }).waitFor();
// The board is still being drawn.
await page.waitForTimeout(2000);

/** Milliseconds from a tap on the button of comments until the first of them is drawn. */
const timeToList = () =>
  page.evaluate(async () => {
    const start = performance.now();
    document.querySelector<HTMLElement>('[aria-label^="Comments"]')?.click();
    while (performance.now() - start < 10_000) {
      await new Promise(requestAnimationFrame);
      if (document.querySelector('[aria-label^="#"]')) return performance.now() - start;
    }
    throw new Error('No comment came.');
  });

const times: number[] = [];
for (let round = 0; round < ROUNDS; round++) {
  times.push(await timeToList());
  await page.waitForTimeout(700);
  if (round === ROUNDS - 1) break;
  // Another panel takes its place, so that the next one is new.
  await page.getByRole('button', { name: /^Stickers/ }).click();
  await page.waitForTimeout(700);
}
console.log(`from the tap to a list of ${THREADS} comments: ${median(times).toFixed(0)} ms`);

reportFrames('scrolling them', await scrollFrames(page.locator('[aria-label^="#"]').first()));

await page.waitForTimeout(1000);
await page.evaluate(() => redraws.clear());
await ines.call(`POST ${onPage}/thread/${newest}/comments`, { json: { message: 'An answer' } });
await page.getByText('1 reply').waitFor();
await page.waitForTimeout(300);
console.log(`comments redrawn by one answer: ${await page.evaluate(() => redraws.size)}`);
await tablet.close();
