/*
 * Uses the app with the keyboard and checks where the focus is after each change of screen, dialog
 * or menu. Going to a control means pressing Tab until it has the focus, so a control that can't
 * be reached fails the test. The first test follows one long way from sign-in to sharing; the
 * second looks at places where the focused control disappears and the focus has to land on
 * something near.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { expectAccessible } from './accessibility.ts';
import { pixelsOf } from './canvas.ts';
import { closeBrowser, openBrowser, openDevice } from './device.ts';
import { openMail, signInByMail } from './sign-in.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

type Role = Parameters<Page['getByRole']>[0];

/** What the keyboard is on. */
const focused = (page: Page) => page.locator(':focus');

/** What is selected on the canvas has a menu with many colors. */
const MOST_STEPS = 80;

/** Goes there by the Tab key alone. */
async function tabTo(page: Page, role: Role, name: string | RegExp): Promise<void> {
  const named = page.getByRole(role, { name, exact: true });
  // Waits for the control before the first Tab, as steps spent on a page still loading would count
  // against the limit.
  await named.first().waitFor();
  // Matches only if the focused element is also the one that's named, so its count is 1 on arrival
  // and 0 before.
  const wanted = focused(page).and(named);
  // Looks before it presses, so no Tab is sent if the focus is there already. A run without
  // success ends after 80 steps and fails below with the role and name.
  for (let steps = 0; steps < MOST_STEPS && (await wanted.count()) === 0; steps += 1) {
    await page.keyboard.press('Tab');
    // After the last thing on a page the browser's own controls have their turn.
    await page.waitForTimeout(30);
  }
  expect(await wanted.count(), `${role} “${name}”`).toBe(1);
}

async function press(page: Page, name: string | RegExp, role: Role = 'button'): Promise<void> {
  await tabTo(page, role, name);
  await page.keyboard.press('Enter');
}

/**
 * Presses nothing: the app itself must have put the focus there. The name may be just a part here,
 * unlike when tabbing.
 */
const expectFocus = (page: Page, role: Role, name: string | RegExp) =>
  focused(page).and(page.getByRole(role, { name })).waitFor();

test('a keyboard alone leads from the sign-in to a written note, its sharing, and back', async () => {
  const { page, context, errors } = await openDevice('ipad', '', { isUserNew: true });
  const email = 'keys@harbour.example';
  await page.getByRole('textbox', { name: 'Email address' }).waitFor();
  await tabTo(page, 'textbox', 'Email address');
  await page.keyboard.type(email);
  await expectAccessible(page);
  await page.keyboard.press('Enter');
  await expectFocus(page, 'heading', 'Check your email');
  await expectAccessible(page);
  await openMail(context, email);

  // The tour of the home covers it.
  await expectFocus(page, 'dialog', 'Welcome');
  await expectAccessible(page);
  await press(page, 'Skip');
  await expectFocus(page, 'heading', 'Private');
  await expect.poll(() => page.title()).toBe('Private – Plim');
  await expectAccessible(page);

  await press(page, 'New canvas');
  await expectFocus(page, 'dialog', 'New canvas');
  await expectAccessible(page);
  // The search field serves only to fill the clipboard: the text is typed, selected and cut, which
  // leaves the field empty again. It's pasted onto the canvas later.
  await tabTo(page, 'textbox', 'Type keyword');
  await page.keyboard.type('High tide at 14:20');
  await page.keyboard.press('Control+a');
  await page.keyboard.press('Control+x');
  await press(page, 'Infinite canvas');

  await expectFocus(page, 'dialog', 'Welcome to your canvas');
  await expectAccessible(page);
  await page.keyboard.press('Escape');
  await expectFocus(page, 'heading', 'Untitled');
  await expect.poll(() => page.title()).toBe('Untitled – Plim');
  // The look of the empty canvas, taken before the paste. A single value that differs afterwards
  // is enough to show that something was put on it.
  const empty = await pixelsOf(page);
  await page.keyboard.press('Control+v');
  await expect
    .poll(async () => (await pixelsOf(page)).some((each, at) => each !== empty[at]))
    .toBe(true);
  await expectAccessible(page);

  await press(page, 'Invite');
  // A canvas still called “Untitled” asks for a name before anyone can be invited. That is why the
  // field for addresses comes only after the next Enter.
  await expectFocus(page, 'textbox', 'Name the canvas first');
  await page.keyboard.type('Tides');
  await expectAccessible(page);
  await page.keyboard.press('Enter');
  await tabTo(page, 'textbox', 'Email addresses');
  await page.keyboard.type('ines@harbour.example');
  // Enter completes the address; the invitation is sent only with the button after it.
  await page.keyboard.press('Enter');
  await press(page, 'Invite');
  await page.getByText('Invitation sent').waitFor();
  await expectAccessible(page);
  await page.keyboard.press('Escape');
  // Closing gives the focus back to the button that opened the dialog.
  await expectFocus(page, 'button', 'Invite');

  await press(page, /^Back/);
  await expectFocus(page, 'heading', 'Private');
  await expectAccessible(page);
  await press(page, 'Tides');
  await expectFocus(page, 'heading', 'Tides');
  await expect.poll(() => page.title()).toBe('Tides – Plim');
  expect(errors).toEqual([]);
});

test('where what the keyboard is on goes away, it goes on nearby', async () => {
  const tablet = await openDevice('ipad');
  const { page, errors } = tablet;
  // Sends the keys one after another to whatever has the focus at that moment, which may change
  // between two of them.
  const keys = async (...all: string[]) => {
    for (const key of all) await page.keyboard.press(key);
  };
  await signInByMail(tablet, 'maya@harbour.example');
  await press(page, 'More for “Summer in the north”');
  await expectFocus(page, 'menuitem', 'Remove star');
  // End goes to the last entry of the menu and Space chooses it; the dialog that asks about
  // deleting follows.
  await keys('End', 'Space');
  await press(page, 'Delete');
  // The deleted board had the focus last, so the focus has to pass to another board instead of
  // being lost.
  await expectFocus(page, 'button', 'Untitled');

  const title = page.getByRole('heading', { name: 'Private' }).getByRole('button');
  // The focus is set directly here, since what matters is where it goes afterwards and not how it
  // got there.
  await title.focus();
  await keys('Enter');
  await press(page, 'Move canvases', 'menuitem');
  await expectFocus(page, 'checkbox', 'Untitled');
  await keys('Escape');

  await press(page, 'Settings');
  await expectFocus(page, 'dialog', 'Settings');
  // It takes no tap, beside it neither, until it has come to its place.
  await page.getByRole('dialog', { name: 'Settings' }).click({ trial: true });
  // A click beside the dialog closes it. Though the pointer did this, the focus must return to the
  // button that opened it.
  await page.mouse.click(20, 900);
  await expectFocus(page, 'button', 'Settings');

  await press(page, 'Kitchen, second try');
  await expectFocus(page, 'heading', 'Kitchen, second try');
  await press(page, 'Pages and layers');
  await press(page, 'Close');
  // The pressed “Close” goes away with its panel, so the focus returns to what opened the panel.
  await expectFocus(page, 'button', 'Pages and layers');
  await press(page, 'Note');
  await expectFocus(page, 'radio', 'Light yellow');
  // Longer than the kinds of notes stay for those who point.
  await page.waitForTimeout(3500);
  // The choice must still be open after the wait. The arrow goes to another kind and Enter takes
  // it, which closes the choice.
  await keys('ArrowDown', 'Enter');
  await expectFocus(page, 'button', 'Note');
  await press(page, 'Brushes');
  await press(page, 'Pen');
  // The first press took the pen; a second Enter on the same button opens the choice of pens.
  await keys('Enter');
  await expectFocus(page, 'radio', 'Pen');
  // The arrow alone changes the tool: after Escape the same button is called “Marker”.
  await keys('ArrowRight', 'Escape');
  await expectFocus(page, 'button', 'Marker');

  // A letter takes a tool only where nothing lies over the canvas.
  const eraser = page.getByRole('button', { name: 'Eraser' });
  await press(page, 'Invite');
  // The pattern accepts any name that isn't empty, as only the dialog matters here.
  await expectFocus(page, 'dialog', /./);
  await keys('e', 'Escape');
  await expectFocus(page, 'button', 'Invite');
  // Read once the dialog is closed, so a letter that had slipped through to the canvas would show.
  // The same key then has to work.
  expect(await eraser.getAttribute('aria-current')).toBeNull();
  await keys('e');
  await expect.poll(() => eraser.getAttribute('aria-current')).toBe('true');
  expect(errors).toEqual([]);
});
