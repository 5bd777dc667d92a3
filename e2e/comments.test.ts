/*
 * Lets two people comment on a shared board and answer, resolve and reopen what was said, then
 * place stickers, and checks what the other one sees as unread or new. These states are read from
 * the names of the buttons, such as "Comment 1, unread, resolved", so the steps depend on who has
 * opened what before. A second test fills one thread with many replies and checks that it opens at
 * the last of them.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openBrowser } from './device.ts';
import { openSharedBoard } from './shared-board.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

/** The comment that is open beside its marker. */
const thread = (page: Page) => page.locator('#plim-thread-view');

/**
 * Playwright refuses to click when several buttons match, so the exact name must belong to one
 * button on the page.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

async function write(page: Page, field: string, text: string) {
  await page.getByRole('textbox', { name: field }).fill(text);
  await press(page, 'Send');
}

test('two people talk about a place on the canvas, and see each other’s stickers', async () => {
  const maya = await openSharedBoard('maya@harbour.example');
  const ines = await openSharedBoard('ines@harbour.example');

  await maya.page.getByRole('button', { name: /^Comments/ }).click();
  await maya.page.mouse.click(300, 700);
  await write(maya.page, 'Add a comment', 'Who brings the tent?');
  await maya.page.getByRole('heading', { name: 'Comment 1' }).waitFor();

  await press(ines.page, 'Comments, some unread');
  await ines.page.getByRole('button', { name: 'Comment 1, unread' }).waitFor();
  await press(ines.page, '#1 Maya Lindqvist');
  await write(ines.page, 'Reply', 'I do.');
  // A locator is looked up anew at each use, so the same one serves to see the reply come and,
  // below, to see it go with the closed thread.
  const answer = maya.page.getByText('I do.');
  await answer.waitFor();

  await thread(maya.page).getByRole('button', { name: 'Close' }).click();
  // The next reply must arrive when the thread is closed on Maya's tablet, or it would not count
  // as unread there.
  await answer.waitFor({ state: 'detached' });
  await write(ines.page, 'Reply', 'It is dry again.');
  await maya.page.getByRole('button', { name: 'Comment 1, unread' }).waitFor();
  await maya.page.getByLabel('New replies').waitFor();

  await thread(ines.page).getByRole('button', { name: 'Mark as resolved' }).click();
  await press(maya.page, 'Comment 1, unread, resolved');
  await thread(maya.page).getByText('It is dry again.').waitFor();
  // Pressing "Resolved" takes the mark back, and Ines's marker then bears its plain name again.
  await press(maya.page, 'Resolved');
  await ines.page.getByRole('button', { name: 'Comment 1', exact: true }).waitFor();

  const addSticker = async (name: string, x: number) => {
    await maya.page.mouse.click(x, 800);
    await press(maya.page, name);
  };
  await press(maya.page, 'Stickers');
  await addSticker('Love it', 300);
  await press(ines.page, 'Stickers, some new');
  await ines.page.getByRole('button', { name: '😍 from Maya Lindqvist' }).waitFor();
  // The plain name, without "some new", shows that the first sticker now counts as seen. So the
  // second one is the single sticker marked "New" further down.
  await press(ines.page, 'Stickers');

  await addSticker('Party', 600);
  await press(ines.page, 'Stickers, some new');
  await ines.page.getByRole('button', { name: '🎉 from Maya Lindqvist' }).waitFor();
  expect(await ines.page.getByLabel('New', { exact: true }).count()).toBe(1);
  await ines.page.getByRole('button', { name: 'Stickers', exact: true }).waitFor();
  expect([maya.errors, ines.errors]).toEqual([[], []]);
});

test('a long talk opens at its newest answer', async () => {
  const { page, context, errors } = await openSharedBoard('maya@harbour.example');
  await page.getByRole('button', { name: /^Comments/ }).click();
  await page.mouse.click(700, 500);
  await write(page, 'Add a comment', 'Who comes?');
  await page.getByRole('textbox', { name: 'Reply' }).waitFor();
  // The wait starts before the reply is sent, as a request that has already gone out would be
  // missed. Its address and headers then serve to post further replies without the interface.
  const asked = page.waitForRequest(/\/comments$/);
  await write(page, 'Reply', 'I do.');
  const request = await asked;
  const headers = await request.allHeaders();
  const answer = async (message: string) => {
    const reply = await context.request.post(request.url(), { headers, data: { message } });
    expect(reply.ok()).toBe(true);
  };
  // Six rounds of 30 make 180 replies, with no more than 30 under way at once. The last answer is
  // posted after all of them have come back, which makes it the newest.
  for (let count = 0; count < 180; count += 30) {
    await Promise.all(Array.from({ length: 30 }, () => answer('So do I.')));
  }
  await answer('That makes all of us.');

  await page.reload();
  await page.getByRole('button', { name: /^Comments/ }).click();
  await page
    .getByRole('button', { name: /^#\d+ Maya Lindqvist/ })
    .first()
    .click();
  const newest = thread(page).getByText('That makes all of us.');
  const field = page.getByRole('textbox', { name: 'Reply' });
  // Measures `y`, the upper edge of a box, and takes 0 for an element that has none.
  const bottomOf = async (box: typeof field) => (await box.boundingBox())?.y ?? 0;
  await expect
    .poll(async () => (await bottomOf(field)) - (await bottomOf(newest)))
    .toBeLessThan(120);
  // The poll above also passes on negative distances: with the field at 900 and the answer at 2000
  // it gets -1100. This line makes sure that the answer stands above the field.
  expect(await bottomOf(newest)).toBeLessThan(await bottomOf(field));
  expect(errors).toEqual([]);
});
