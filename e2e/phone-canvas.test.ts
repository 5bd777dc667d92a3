/*
 * Tests a board on the phone: what is drawn elsewhere, comments and their threads, and the way
 * back. In the first test a tablet has the same board open under the same account, and each device
 * must show what the other one sends. The tests share one service, so comments of an earlier one
 * are still there for the next, and places and numbers are chosen with that in mind.
 */
import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { expectAccessible } from './accessibility.ts';
import { drag, expectSeenBy } from './canvas.ts';
import { closeBrowser, type DeviceKind, openBrowser, openDevice } from './device.ts';
import { boardCalled } from './home.ts';
import { signInOnPhone } from './phone.ts';
import { signInByMail } from './sign-in.ts';
import { takeTool } from './toolbar.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

const maya = 'maya@harbour.example';
const board = 'Summer in the north';

/** The middle of a phone's canvas, which no bar covers. */
const MIDDLE = { x: 0, y: 120, width: 390, height: 500 };

/**
 * Goes the whole way from signing in over the board to its first page, and comes back once the
 * canvas has its bar.
 */
async function openOnPhone(kind: DeviceKind) {
  const phone = await openDevice(kind);
  await signInOnPhone(phone, maya);
  const { page } = phone;
  await page.getByRole('button', { name: board }).click();
  await page.getByRole('button', { name: 'Page 1' }).click();
  await page.getByRole('button', { name: 'Next page' }).waitFor();
  return phone;
}

const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).click();

async function write(page: Page, field: string, text: string) {
  await page.getByRole('textbox', { name: field }).fill(text);
  await press(page, 'Done');
}

test.each([
  ['iphone', 60],
  ['android', 300],
] as const)(
  'on an %s people see what a tablet draws, and talk with it about a place on the board',
  async (kind, place) => {
    const tablet = await openDevice('ipad');
    await signInByMail(tablet, maya);
    await boardCalled(tablet.page, board).click();
    const { page, errors } = await openOnPhone(kind);
    // The tablet has to have the board open before it can draw on it.
    await tablet.page.getByRole('button', { name: /^Comments/ }).waitFor();

    await takeTool(tablet.page, 'Pen');
    const draw = async () => {
      await drag(tablet.page, [
        [500, 700],
        [900, 750],
      ]);
      await tablet.page.mouse.up();
    };
    await expectSeenBy(page, draw, MIDDLE);

    await press(page, /^Comments/);
    // The place differs between the two kinds, so the second run doesn't hit the comment that the
    // first one left at 60.
    await page.mouse.click(place, 250);
    await write(page, 'Add a comment.', `Who brings the tent, ${kind}?`);
    await page.getByRole('heading', { name: /^#\d on Page 1$/ }).waitFor();
    await expectAccessible(page);

    await tablet.page.getByRole('button', { name: /^Comments/ }).click();
    // The pattern leaves out thread 1. The first of the others must be the one just begun on the
    // phone, or the answer would not appear there.
    await tablet.page
      .getByRole('button', { name: /^#[2-9] Maya/ })
      .first()
      .click();
    await tablet.page.getByRole('textbox', { name: 'Reply' }).fill('I do.');
    await tablet.page.getByRole('button', { name: 'Send' }).click();
    await page.getByText('I do.').waitFor();
    await write(page, 'Reply', 'Good.');
    await tablet.page.getByText('Good.').first().waitFor();
    const field = page.getByRole('textbox', { name: 'Reply' });
    for (const answer of ['And a stove?', 'Two would be better.', 'They are small.']) {
      // The button has just come back.
      await page.waitForTimeout(500);
      await write(page, 'Reply', answer);
      // Only an empty field is ready for the next answer; filling it earlier would replace what is
      // still in it.
      await expect.poll(() => field.inputValue()).toBe('');
    }
    // An answer shows where it went.
    const edgeOf = async (view: Locator) => (await view.boundingBox())?.y ?? Number.NaN;
    const answer = page.getByText('They are small.');
    // The answer must begin above the field. As long as one of them has no box, its edge is NaN,
    // which is never less than anything, so the poll goes on.
    await expect.poll(async () => (await edgeOf(answer)) < (await edgeOf(field))).toBe(true);
    expect([errors, tablet.errors]).toEqual([[], []]);
  },
);

test('on Android the back key leads from a thread to the canvas, and stays there', async () => {
  const { page } = await openOnPhone('android');
  // The back key reaches the page as Escape.
  const back = () => page.keyboard.press('Escape');
  await press(page, /^Comments/);
  await page.getByRole('button', { name: /^Comment 1/ }).click();
  const thread = page.getByRole('heading', { name: '#1 on Page 1' });
  await thread.waitFor();
  await back();
  await thread.waitFor({ state: 'detached' });

  // Where the comments of the other tests don't stand.
  await page.mouse.click(60, 650);
  await page.getByRole('textbox', { name: 'Add a comment.' }).fill('Half a thought');
  await back();
  // Back gives up the comment that was begun, so no field may be left.
  await page.getByRole('textbox').waitFor({ state: 'detached' });
  await press(page, /^Comments/);
  await page.getByRole('heading', { name: 'Comments' }).waitFor();
  await back();
  // The button is still there after the key closed the list: the key led to the canvas and no
  // further. Only the button leads home.
  await press(page, 'Back');
  await page.getByRole('button', { name: 'Channels' }).waitFor();
});

test('a thread is found in the list of all, also when it stands on another page', async () => {
  const { page, errors } = await openOnPhone('iphone');
  await press(page, 'Next page');
  await press(page, /^Comments/);
  // The button has another name when something is unread, and other tests may have left such
  // comments.
  await press(page, /^(All comments|Comments, some unread)$/);
  await page.getByText('Other Pages').waitFor();
  await page.getByText('The boat is full').click();
  // The phone was on the second page, so the thread has to be opened across pages.
  await page.getByRole('heading', { name: '#1 on Page 1' }).waitFor();
  expect(errors).toEqual([]);
});
