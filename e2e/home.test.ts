/*
 * Tests the home with its boards, folders, stars, workspaces and trash, by touch, by pointer and
 * by keyboard. Each test signs in on a tablet of its own and mostly undoes what it changed, while
 * it collects the page's errors and expects none at the end. Steps wait for what they bring about,
 * such as a board that comes or goes, before the next one begins.
 */
import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { expectAccessible } from './accessibility.ts';
import { closeBrowser, openBrowser, openDevice } from './device.ts';
import { centreOf, Fingers } from './fingers.ts';
import { boardCalled } from './home.ts';
import { signInByMail } from './sign-in.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

/**
 * Returns only when the account button is there, so a test can press things in the home at once.
 */
async function openHome(email = 'maya@harbour.example') {
  const tablet = await openDevice('ipad');
  await signInByMail(tablet, email);
  await tablet.page.getByRole('button', { name: 'Your account' }).waitFor();
  return tablet;
}

const row = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function choose(page: Page, name: string, item: string): Promise<void> {
  await page.getByRole('button', { name: `More for “${name}”` }).click();
  await page.getByRole('menuitem', { name: item, exact: true }).click();
}

/**
 * Waits until the dialog is gone, because it would otherwise still lie over what the next step
 * presses.
 */
async function confirm(page: Page, name: string): Promise<void> {
  const question = page.getByRole('dialog');
  await question.getByRole('button', { name, exact: true }).click();
  await question.waitFor({ state: 'detached' });
}

const star = (page: Page, name: string) => page.getByRole('switch', { name: `Star “${name}”` });

/**
 * Fits only letters that find exactly one board, since the heading must count 1. Waiting for it
 * keeps the caller from acting on the list as it was before the search.
 */
async function find(page: Page, letters: string): Promise<void> {
  await page.getByRole('textbox', { name: /^Search/ }).fill(letters);
  await page.getByRole('heading', { name: 'Canvases (1)' }).waitFor();
}

test('find a board and star it, drag two others into a folder, and undo it all', async () => {
  const { page, errors } = await openHome();
  // Locators look for their element anew at each use, so these three serve in each list the test
  // opens.
  const [kitchen, untitled, summer] = [
    boardCalled(page, 'Kitchen, second try'),
    boardCalled(page, 'Untitled'),
    boardCalled(page, 'Summer in the north'),
  ];
  await expectAccessible(page);
  await row(page, 'Search').click();
  await find(page, 'kitch');
  await expectAccessible(page);
  await star(page, 'Kitchen, second try').click();
  await row(page, 'Starred').click();
  await kitchen.waitFor();

  await row(page, 'Private').click();
  await untitled.waitFor();
  const fingers = await Fingers.on(page);
  // The finger stays down until the lift below. Resting on the board selects it, and the count
  // that appears shows that the selection has begun.
  await fingers.press(1, await centreOf(untitled));
  await page.getByText('1 canvas').waitFor();
  // A second finger adds a board while the first still holds its own. If the first were lifted
  // before this, there would be no drag to add to.
  await fingers.tap(2, summer);
  await page.getByText('2 canvases').waitFor();
  // Only the first finger moves, yet the dialog has to speak of 2 canvases: the whole selection
  // goes along.
  await fingers.move(1, await centreOf(row(page, 'Book club')));
  await fingers.lift(1);
  await page.getByRole('dialog', { name: 'Move 2 canvases to “Book club”?' }).waitFor();
  await expectAccessible(page);
  await confirm(page, 'Move');

  await row(page, 'Book club').click();
  // This board belongs to the folder, so its coming shows that the folder's list has replaced the
  // one before.
  await boardCalled(page, 'Books for the autumn').waitFor();
  await choose(page, 'Untitled', 'Move out of folder');
  await confirm(page, 'Move');
  await untitled.waitFor({ state: 'detached' });

  // The other one came from a folder without a star, which the column doesn't show.
  await page.getByRole('button', { name: /^All folders/ }).click();
  await expectAccessible(page);
  // The star puts the folder into the navigation, where it can take a dropped board. The button
  // there is the goal of the next drag.
  await star(page, 'Trips').click();
  const trips = page.getByRole('navigation').getByRole('button', { name: 'Trips' });
  await trips.waitFor();
  // The folder may now be named on more than one button, and a click on several matches would
  // fail.
  await row(page, 'Book club').first().click();
  await summer.waitFor();
  await fingers.press(1, await centreOf(summer));
  await page.getByText('1 canvas').waitFor();
  // The position is asked for only now, as the column has changed since the folder got its star.
  await fingers.move(1, await centreOf(trips));
  await fingers.lift(1);
  await confirm(page, 'Move');
  await summer.waitFor({ state: 'detached' });
  await trips.click();
  await summer.waitFor();
  await page.getByRole('button', { name: /^All folders/ }).click();
  // The same switch takes the star away again, and the folder must leave the navigation with it.
  await star(page, 'Trips').click();
  await trips.waitFor({ state: 'detached' });

  await row(page, 'Starred').click();
  // Here the star is removed from within the starred list, so the board has to vanish from the
  // very list that is open.
  await star(page, 'Kitchen, second try').click();
  await kitchen.waitFor({ state: 'detached' });
  expect(errors).toEqual([]);
});

test('switch to a workspace and back', async () => {
  const { page, errors } = await openHome();
  await row(page, 'Personal space').click();
  await expectAccessible(page);
  await page.getByRole('menuitem', { name: 'Harbour Studio' }).click();
  await boardCalled(page, 'Weekly plan').waitFor();
  // A board of the personal space must go, or the new list would only have been added to the old
  // one.
  await boardCalled(page, 'Summer in the north').waitFor({ state: 'detached' });
  await row(page, 'Harbour Studio').click();
  await page.getByRole('menuitem', { name: 'Personal space' }).click();
  await boardCalled(page, 'Summer in the north').waitFor();
  expect(errors).toEqual([]);
});

test('delete a board and bring it back from the trash', async () => {
  const { page, errors } = await openHome();
  const board = boardCalled(page, 'Kitchen, second try');
  await choose(page, 'Kitchen, second try', 'Delete');
  await confirm(page, 'Delete');
  await board.waitFor({ state: 'detached' });
  await row(page, 'Trash').click();
  await board.waitFor();
  await expectAccessible(page);
  await choose(page, 'Kitchen, second try', 'Restore');
  // Restoring has to take the board out of the trash as well as put it back among the private
  // ones; both are checked.
  await board.waitFor({ state: 'detached' });
  await row(page, 'Private').click();
  await board.waitFor();
  expect(errors).toEqual([]);
});

/** Goes from one control to the next, as people do who use no pointer. */
async function tabTo(page: Page, view: Locator): Promise<void> {
  // Tab is pressed before the first check. A control that already has the focus is therefore left,
  // and is found again only if the focus comes round within 60 presses.
  for (let presses = 0; presses < 60; presses++) {
    await page.keyboard.press('Tab');
    if (await view.evaluate((element) => element === document.activeElement)) return;
  }
  throw new Error(`The keyboard doesn't reach ${view}.`);
}

test('find, star and open a board by keyboard alone', async () => {
  const { page, errors } = await openHome();
  // Reaches the control by Tab first, so the key goes to that control and to nothing before it.
  const press = async (view: Locator, key: string) => {
    await tabTo(page, view);
    await page.keyboard.press(key);
  };
  await press(row(page, 'Search'), 'Enter');
  await tabTo(page, page.getByRole('textbox', { name: /^Search/ }));
  // The letters are typed into whatever has the focus, which also proves that the field takes
  // them; filling it would not need the focus.
  await page.keyboard.type('kitch');
  await page.getByRole('heading', { name: 'Canvases (1)' }).waitFor();
  const toggle = star(page, 'Kitchen, second try');
  await press(toggle, 'Space');
  await expect.poll(() => toggle.isChecked()).toBe(true);
  // The focus is still on the switch. Going there again would first tab away from it.
  await page.keyboard.press('Space');
  await expect.poll(() => toggle.isChecked()).toBe(false);

  await press(row(page, 'More for “Kitchen, second try”'), 'Enter');
  await page.getByRole('menu').waitFor();
  await page.keyboard.press('Escape');
  // The next control is looked for only when the menu is gone, since an open menu could hold the
  // focus.
  await page.getByRole('menu').waitFor({ state: 'detached' });
  await press(boardCalled(page, 'Kitchen, second try'), 'Enter');
  await page.getByRole('heading', { name: 'Kitchen, second try' }).waitFor();
  expect(errors).toEqual([]);
});
