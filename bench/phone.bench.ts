import { build } from 'vite';
import { startSystem } from '../scripts/running-system';
import { TestUser } from '../service/testing/test-user';
import { median } from './median';

const BOARDS = 500;
const ROUNDS = 5;
const SMOOTH = 1000 / 60;

await build({ logLevel: 'error' });
const stop = await startSystem();
const { closeBrowser, openBrowser, openDevice } = await import('../e2e/device');
const { signInOnPhone } = await import('../e2e/phone');

const email = 'priya@harbour.example';
const priya = await TestUser.signIn({ url: process.env.PLIM_SERVICE_URL ?? '' }, email);
for (let at = 1; at <= BOARDS; at++) {
  await priya.call('POST /boards', { query: { board_name: `Board ${at}` } });
}

await openBrowser();
const phone = await openDevice('iphone');
const { page } = phone;
await signInOnPhone(phone, email);
const board = page.getByRole('button', { name: /^Board \d/ }).first();
await board.waitFor();

const starts: number[] = [];
for (let round = 0; round < ROUNDS; round++) {
  await page.reload();
  await board.waitFor();
  starts.push(await page.evaluate(() => performance.now()));
}
console.log(`from page load to the boards (ms)   ${median(starts).toFixed(0)}`);

/** How long each frame takes while something moves. */
const framesOf = (move: 'slide' | 'scroll') =>
  page.evaluate(async (move) => {
    const texts = [...document.querySelectorAll('button')];
    let list = texts.find(({ textContent }) => /^Board \d/.test(textContent))?.parentElement;
    while (list && list.scrollHeight <= list.clientHeight + 1) list = list.parentElement;
    if (!list) throw new Error('Nothing scrolls.');
    const frames: number[] = [];
    let before = await new Promise(requestAnimationFrame);
    if (move === 'slide') {
      document.querySelector<HTMLElement>('[aria-label="Channels"]')?.click();
    }
    for (let frame = 0; frame < (move === 'slide' ? 30 : 300); frame++) {
      if (move === 'scroll') list.scrollTop += 40;
      const now = await new Promise(requestAnimationFrame);
      frames.push(now - before);
      before = now;
    }
    return frames;
  }, move);

function report(what: string, frames: number[]): void {
  const late = frames.filter((time) => time > 1.5 * SMOOTH).length;
  const columns = [
    median(frames).toFixed(1),
    Math.max(...frames).toFixed(1),
    `${late}/${frames.length}`,
  ];
  console.log(`  ${what.padEnd(26)}${columns.map((column) => column.padStart(9)).join('')}`);
}

console.log('\na frame while it moves (ms)    median    worst     late');
report(`${BOARDS} boards scroll`, await framesOf('scroll'));
report('the panel slides aside', await framesOf('slide'));

await closeBrowser();
await stop();
