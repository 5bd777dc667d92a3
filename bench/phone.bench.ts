/*
 * Gives one user 500 boards, signs her in on a phone and measures three things in turn on the same
 * page: the time from a reload to the first board, the frames while the boards are scrolled, and
 * the frames while the side panel opens. The boards are made through the service before the
 * sign-in, so none of that work falls into a measurement.
 */
import { TestUser } from '../service/testing/test-user';
import { reportFrames, scrollFrames } from './frames';
import { median } from './median';
import { openSystem } from './system';

const BOARDS = 500;
const ROUNDS = 5;

const system = await openSystem();

const email = 'priya@harbour.example';
const priya = await TestUser.signIn(system.service, email);
for (let at = 1; at <= BOARDS; at++) {
  await priya.call('POST /boards', { query: { board_name: `Board ${at}` } });
}

const phone = await system.openDevice('iphone');
const { page } = phone;
await system.signInOnPhone(phone, email);
const board = page.getByRole('button', { name: /^Board \d/ }).first();
await board.waitFor();

const starts: number[] = [];
for (let round = 0; round < ROUNDS; round++) {
  await page.reload();
  await board.waitFor();
  // The clock of performance.now() starts anew with each load of the page, so the reading itself
  // is the time since the reload began, and no start has to be subtracted.
  starts.push(await page.evaluate(() => performance.now()));
}
console.log(`from page load to the boards (ms)   ${median(starts).toFixed(0)}`);

reportFrames(`scrolling ${BOARDS} boards`, await scrollFrames(board, 40));

/** The panel comes from the side, and the boards make room for it. */
const sliding = page.evaluate(async () => {
  const frames: number[] = [];
  // A frame from before the tap is the base, so the first of the 30 gaps includes the work that
  // the tap sets off.
  let before = await new Promise(requestAnimationFrame);
  document.querySelector<HTMLElement>('[aria-label="Channels"]')?.click();
  while (frames.length < 30) {
    const now = await new Promise(requestAnimationFrame);
    frames.push(now - before);
    before = now;
  }
  return frames;
});
reportFrames('opening the panel', await sliding);

await system.close();
