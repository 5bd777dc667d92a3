import type { Page } from 'playwright-core';
import { build } from 'vite';
import { startSystem } from '../scripts/running-system';
import { TestUser } from '../service/testing/test-user';
import { median } from './median';
import { watchRedraws } from './redraws';

const BOARDS = 2000;
const ROUNDS = 5;
const SMOOTH = 1000 / 60;

await build({ logLevel: 'error' });
const stop = await startSystem();
const { closeBrowser, openBrowser, openDevice } = await import('../e2e/device');
const { signInByMail } = await import('../e2e/sign-in');

const email = 'priya@harbour.example';
const priya = await TestUser.signIn({ url: process.env.PLIM_SERVICE_URL ?? '' }, email);
const ids: string[] = [];
for (let at = 1; at <= BOARDS; at++) {
  const made = await priya.call('POST /boards', { query: { board_name: `Board ${at}` } });
  ids.push(made.body.board_id);
}

await openBrowser();
const tablet = await openDevice('ipad');
const { page } = tablet;
await page.addInitScript(watchRedraws);
await page.reload();
await signInByMail(tablet, email);
await page.getByTestId(/allcanvas_thumbnail1$/).waitFor();

/** Milliseconds from a tap on a row of the column until a card of its boards is drawn. */
const timeToCards = (name: string, isThere: string) =>
  page.evaluate(
    async ([label, wanted]) => {
      const start = performance.now();
      document.querySelector<HTMLElement>(`nav [aria-label="${label}"]`)?.click();
      while (performance.now() - start < 10_000) {
        await new Promise(requestAnimationFrame);
        const card = document.querySelector(`main [data-testid][aria-label^="${wanted}"]`);
        if (card) return performance.now() - start;
      }
      throw new Error(`No card of ${label} came.`);
    },
    [name, isThere] as const,
  );

const times: Record<string, number[]> = { Templates: [], Private: [] };
for (let round = 0; round < ROUNDS; round++) {
  times.Templates?.push(await timeToCards('Templates', 'Mind map'));
  times.Private?.push(await timeToCards('Private', 'Board'));
}
console.log('from a tap to the cards (ms)');
console.log(`  templates        ${median(times.Templates ?? []).toFixed(0)}`);
console.log(`  ${BOARDS} boards      ${median(times.Private ?? []).toFixed(0)}`);

/** Scrolls as fast as a finger flings, and says how long each frame took. */
const scroll = (on: Page) =>
  on.evaluate(async () => {
    const card = document.querySelector('main [data-testid*=allcanvas_thumbnail]');
    let list = card?.parentElement;
    while (list && list.scrollHeight <= list.clientHeight + 1) list = list.parentElement;
    if (!list) throw new Error('Nothing scrolls.');
    list.scrollTop = 0;
    const frames: number[] = [];
    let before = await new Promise(requestAnimationFrame);
    for (let frame = 0; frame < 300; frame++) {
      list.scrollTop += 60;
      const now = await new Promise(requestAnimationFrame);
      frames.push(now - before);
      before = now;
    }
    return frames;
  });

async function reportScrolling(view: string): Promise<void> {
  const frames = await scroll(page);
  const late = frames.filter((time) => time > 1.5 * SMOOTH).length;
  const columns = [median(frames).toFixed(1), Math.max(...frames).toFixed(1), `${late}/300`];
  console.log(`  ${view.padEnd(14)}${columns.map((column) => column.padStart(8)).join('')}`);
}

console.log(
  `\na frame while ${BOARDS} boards scroll (ms)\n                  median   worst    late`,
);
await reportScrolling('cards');
await page.getByRole('main').getByRole('button', { name: 'Private', exact: true }).click();
await page.getByRole('menuitem', { name: 'List', exact: true }).click();
await page.waitForTimeout(500);
await reportScrolling('rows');

const [shown] = await page.getByTestId(/allcanvas_thumbnail/).all();
const name = (await shown?.getAttribute('aria-label')) ?? '';
const boardId = ids[Number(name.split(' ')[1]) - 1];
await page.evaluate(() => redraws.clear());
await priya.call('PUT /boards', { query: { board_id: boardId ?? '', board_name: 'Renamed' } });
await page.getByLabel('Renamed', { exact: true }).waitFor();
await page.waitForTimeout(500);
console.log(`\nredrawn when one board is renamed: ${await page.evaluate(() => redraws.size)}`);

await closeBrowser();
await stop();
