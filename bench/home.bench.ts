/*
 * Measures the home screen of somebody with 2000 boards. The boards are made through the service
 * first, and then a device signs in as the same user. It times the switch between templates and
 * boards, scrolls the boards as cards and as rows, and at last renames one board from outside to
 * count what is redrawn. The count relies on the script that is added before the reload.
 */
import { TestUser } from '../service/testing/test-user';
import { reportFrames, scrollFrames } from './frames';
import { median } from './median';
import { watchRedraws } from './redraws';
import { openSystem } from './system';

const BOARDS = 2000;
const ROUNDS = 5;
const FLINGS = 10;

const system = await openSystem();

const email = 'priya@harbour.example';
const priya = await TestUser.signIn(system.service, email);
/**
 * In the order of creation, so that Board n has its id at n - 1.
 */
const ids: string[] = [];
for (let at = 1; at <= BOARDS; at++) {
  const made = await priya.call('POST /boards', { query: { board_name: `Board ${at}` } });
  ids.push(made.body.board_id);
}

const tablet = await system.openDevice('ipad');
const { page } = tablet;
await page.addInitScript(watchRedraws);
// An init script runs when a page loads, so the page already open needs another load to get it.
await page.reload();
await system.signInByMail(tablet, email);
await page.getByTestId(/allcanvas_thumbnail1$/).waitFor();

/** Milliseconds from a tap on a row of the column until a card of its boards is drawn. */
const timeToCards = (name: string, isThere: string) =>
  page.evaluate(
    async ([label, wanted]) => {
      // This function runs in the browser and can't see the variables of this module; the label
      // and the wanted name are therefore passed as arguments.
      const start = performance.now();
      document.querySelector<HTMLElement>(`nav [aria-label="${label}"]`)?.click();
      while (performance.now() - start < 10_000) {
        // Looks once per frame, so the answer is exact to about one frame. After ten seconds it
        // gives up with an error.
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
  // The two rows take turns, so that each tap leads to a list other than the one on show.
  times.Templates?.push(await timeToCards('Templates', 'Mind map'));
  times.Private?.push(await timeToCards('Private', 'Board'));
}
console.log('from a tap to the cards (ms)');
console.log(`  templates        ${median(times.Templates ?? []).toFixed(0)}`);
console.log(`  ${BOARDS} boards      ${median(times.Private ?? []).toFixed(0)}`);

const shownBoards = page.getByTestId(/allcanvas_thumbnail/);
const flings: number[][] = [];
while (flings.length < FLINGS) flings.push(await scrollFrames(shownBoards.first()));
// The flings are joined for the overall figures; the worst frame of each is printed apart, to tell
// one slow fling from a steady problem.
reportFrames(`scrolling ${BOARDS} boards as cards`, flings.flat());
const worst = flings.map((frames) => Math.max(...frames).toFixed(1));
console.log(`  the worst of each fling: ${worst.join(', ')} ms`);
await page.getByRole('main').getByRole('button', { name: 'Private', exact: true }).click();
await page.getByRole('menuitem', { name: 'List', exact: true }).click();
await page.waitForTimeout(500);
reportFrames('scrolling them as rows', await scrollFrames(shownBoards.first()));

const name = (await shownBoards.first().getAttribute('aria-label')) ?? '';
/**
 * Finds the id of the first card from its label: "Board 1999" gives 1999, and so ids[1998].
 */
const boardId = ids[Number(name.split(' ')[1]) - 1];
// Forgets what signing in, scrolling and the change to rows have drawn, so that the rename alone
// is counted.
await page.evaluate(() => redraws.clear());
await priya.call('PUT /boards', { query: { board_id: boardId ?? '', board_name: 'Renamed' } });
await page.getByLabel('Renamed', { exact: true }).waitFor();
// Leaves time for redraws that follow after the new name has appeared.
await page.waitForTimeout(500);
console.log(`\nredrawn when one board is renamed: ${await page.evaluate(() => redraws.size)}`);

await system.close();
