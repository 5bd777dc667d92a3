/*
 * Puts awkward content on boards through the service, then opens these in a browser as a tablet or
 * a phone and checks what is drawn. Most of the looking is done by leafThrough, which both the
 * tablet and the phone run use: it walks the pages in the order of POISONS and judges them by red
 * pixels alone. Two further tests cover odd sticker messages and a comment placed far away. Each
 * test ends by requiring that the device has gathered no errors.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { makeFarBoard, makePoisonedBoard, POISONS } from '../service/testing/poisoned-board.ts';
import { TestUser } from '../service/testing/test-user.ts';
import { pixelsOf } from './canvas.ts';
import { closeBrowser, type Device, openBrowser, openDevice } from './device.ts';
import { signInOnPhone } from './phone.ts';
import { servicePage } from './service.ts';
import { goToBoard } from './shared-board.ts';

const email = 'leila@fieldnote.example';
const makeBoard = async (name: string) =>
  makePoisonedBoard(await TestUser.signIn({ url: servicePage }, email), name);

/** For all pages together, on a machine that has much else to do. */
const timeout = 300_000;

beforeAll(openBrowser);
afterAll(closeBrowser);

type Area = Parameters<typeof pixelsOf>[1];

/** Looks at each page in turn: all but the empty ones between them have something red. */
async function leafThrough(
  { page, errors }: Device,
  { area, mayDelete }: { area?: Area; mayDelete: boolean },
) {
  const isRed = async () => {
    const pixels = await pixelsOf(page, area);
    const isDark = (at: number) => (pixels[at] ?? 0) < 50;
    // Four values make one pixel, so only every fourth index is taken as red, with green and blue
    // right after it: for index 8 these are 9 and 10. White has high values in all three and
    // doesn't count.
    return pixels.some((red, at) => at % 4 === 0 && red > 200 && isDark(at + 1) && isDark(at + 2));
  };
  const turn = () => page.getByRole('button', { name: 'Next page' }).click();
  for (const [index, message] of POISONS.entries()) {
    // The board opens on the empty page before the first poison, so only later rounds turn to
    // reach theirs. Index 1 starts on page 2, finds page 3 empty and its poison on page 4.
    if (index > 0) await turn();
    // Without this, red left over from the page before could pass for the next poison.
    await expect.poll(isRed, { message: `before ${message}` }).toBe(false);
    await turn();
    await expect.poll(isRed, { message }).toBe(true);
    if (!mayDelete) continue;
    await page.keyboard.press('Control+A');
    await page.keyboard.press('Delete');
    await expect.poll(isRed, { message: `deleted ${message}` }).toBe(false);
  }
  expect(errors).toEqual([]);
}

test('whatever somebody has put on a page, it opens on a tablet, where it can be deleted', {
  timeout,
}, async () => {
  const tablet = await openDevice('ipad');
  await goToBoard(tablet, email, await makeBoard('For the tablet'));
  await leafThrough(tablet, { mayDelete: true });
});

test('whatever somebody takes for a sticker, the tablet lists it and goes on', async () => {
  const leila = await TestUser.signIn({ url: servicePage }, email);
  const { board_id } = (
    await leila.call('POST /boards', { query: { board_name: 'Pinned' }, json: {} })
  ).body;
  const { pages } = (await leila.call('GET /pages', { query: { board_id } })).body;
  const stickers = `/attachments/board/${board_id}/page/${pages[0].page_id}/stickers`;
  // The first two are names that plain objects inherit, so a lookup by message can find something
  // that nobody put there.
  for (const message of ['constructor', '__proto__', '👍']) {
    await leila.call(`POST ${stickers}`, { json: { message } });
  }
  const tablet = await openDevice('ipad');
  await goToBoard(tablet, email, { id: board_id, name: 'Pinned' });
  await tablet.page.getByRole('button', { name: /^Stickers/ }).click();
  await tablet.page.getByRole('button', { name: /^constructor from/ }).waitFor();
  await tablet.page
    .locator('#plim-canvas')
    .getByText('constructor', { exact: true })
    .last()
    .waitFor();
  expect(tablet.errors).toEqual([]);
});

test('a comment that lies far outside is found at the end of the page', async () => {
  const leila = await TestUser.signIn({ url: servicePage }, email);
  const tablet = await openDevice('ipad');
  await goToBoard(tablet, email, await makeFarBoard(leila, 'Far'));
  const { page: screen } = tablet;
  await screen.getByRole('button', { name: /^Comments/ }).click();
  await screen.getByRole('button', { name: '#1 unknown' }).click();
  // Without an exact match, the name would also fit “Comment 10”.
  const marker = screen.getByRole('button', { name: 'Comment 1', exact: true });
  // Left of the panel.
  await expect.poll(async () => (await marker.boundingBox())?.x).toBeLessThan(1000);
  // A marker that isn't visible has no box, and undefined fails the comparison, so polling goes
  // on.
  await expect.poll(async () => (await marker.boundingBox())?.x).toBeGreaterThan(0);
  expect(tablet.errors).toEqual([]);
});

test('whatever somebody has put on a page, it opens on a phone', { timeout }, async () => {
  const { name } = await makeBoard('For the phone');
  const phone = await openDevice('iphone');
  await signInOnPhone(phone, email);
  await phone.page.getByRole('button', { name }).click();
  await phone.page.getByRole('button', { name: 'Page 1', exact: true }).click();
  // Only this part of the screen is searched, so red elsewhere doesn't count.
  await leafThrough(phone, { area: { x: 0, y: 120, width: 390, height: 500 }, mayDelete: false });
});
