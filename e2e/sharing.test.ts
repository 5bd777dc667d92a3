/*
 * Plays through what people do with shared boards, folders, settings and accounts, each test
 * signed in as somebody through openHome. The helpers press and choose find buttons and menu
 * entries by their visible names, so a changed label breaks the steps that use it. Most checks are
 * waits: a text or heading that doesn't come fails the test by running out of time. The sharing
 * test keeps several tablets open at once and looks on one for what was done on another. Errors
 * collected by the pages are compared at the end of each test.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { expectAccessible } from './accessibility.ts';
import { addressOf, closeBrowser, type Device, openBrowser, openDevice } from './device.ts';
import { boardCalled } from './home.ts';
import { signInByMail } from './sign-in.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

const BOARD = 'Kitchen, second try';

/**
 * Returns once the account button is there, so callers can start on the home without waiting
 * themselves.
 */
async function openHome(email: string): Promise<Device> {
  const tablet = await openDevice('ipad');
  await signInByMail(tablet, email);
  await tablet.page.getByRole('button', { name: 'Your account' }).waitFor();
  return tablet;
}

/**
 * The last match is taken, since a dialog may repeat the name of the button that opened it, as
 * with “Invite”. For a pattern Playwright ignores exact, so patterns bring their own ^ where they
 * need it.
 */
const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).last().click();
/**
 * Has no last(), so exactly one entry may carry the name. Playwright throws when there are two.
 */
const choose = (page: Page, name: string) =>
  page.getByRole('menuitem', { name, exact: true }).click();
const boardTitle = (page: Page) => page.getByRole('heading', { name: BOARD, exact: true });

test('a board is shared by address, link and join code, and the right taken back', async () => {
  const { page, errors } = await openHome('maya@harbour.example');
  await boardCalled(page, BOARD).click();
  await boardTitle(page).waitFor();
  await press(page, 'Invite');
  const field = page.getByRole('textbox', { name: 'Email addresses' });
  await field.fill('nobody');
  await field.press('Enter');
  await page.getByText('This isn’t an email address.').waitFor();
  await field.fill('');
  // Typed key by key, because the space at the end is what completes the address. It is then
  // removed again, which leaves Samuel as the only one invited.
  await field.pressSequentially('ines@fieldnote.example ');
  await press(page, 'Remove ines@fieldnote.example');
  await field.fill('samuel@fieldnote.example');
  await field.press('Enter');
  await press(page, 'Invite');
  await page.getByText('Invitation sent').waitFor();
  await expectAccessible(page);

  const invited = await openHome('samuel@fieldnote.example');
  await press(invited.page, 'Shared with me');
  await boardCalled(invited.page, BOARD).click();
  await invited.page.getByRole('button', { name: /View only/ }).waitFor();
  await press(page, /^What Samuel Reyes may do/);
  await choose(page, 'Can edit');
  // Samuel's tablet is neither reloaded nor touched: the new right has to reach the open board by
  // itself.
  await invited.page.getByRole('button', { name: /View only/ }).waitFor({ state: 'detached' });
  await press(page, /^What Samuel Reyes may do/);
  await choose(page, 'Remove');
  // The menu entry only asks; this button of the same name confirms.
  await press(page, 'Remove');
  const notice = invited.page.getByRole('dialog');
  await notice.getByRole('button', { name: 'Back to the canvases' }).click();
  await boardTitle(invited.page).waitFor({ state: 'detached' });

  await press(page, 'Only invited people');
  await choose(page, 'Anyone with the link');
  await press(page, 'Share the link with other apps');
  const link = (await page.getByText(/^http.*\/smart\./).textContent()) ?? '';
  const guest = await openHome('aiko@fieldnote.example');
  // Aiko was not invited, so only the right given to the link can let her in. The link is encoded
  // to stay one parameter of the app's own address.
  await guest.page.goto(addressOf('ipad', `&link=${encodeURIComponent(link)}`));
  await boardTitle(guest.page).waitFor();

  await page.getByRole('button', { name: 'Cancel' }).click();
  // The link's right is taken back before the code is made, so that Priya's way in depends on the
  // code alone.
  await press(page, 'Anyone with the link');
  await choose(page, 'Only people you invite');
  await press(page, 'Get a join code');
  const code = (await page.getByRole('button', { name: /^Copy \d/ }).textContent()) ?? '';
  const joining = await openHome('priya@harbour.example');
  await press(joining.page, 'Join a canvas');
  // Only the digits are typed: “123-456-7890” becomes “1234567890”.
  await joining.page.getByRole('textbox').last().pressSequentially(code.replace(/\D/g, ''));
  await boardTitle(joining.page).waitFor();
  expect([errors, invited.errors, guest.errors, joining.errors].flat()).toEqual([]);
});

test('boards are moved to folders, in the personal space and in a workspace', async () => {
  const { page, errors } = await openHome('maya@harbour.example');
  // Ends with the press on “Move”. Where the app has a further question, as in the workspace
  // below, the caller answers it.
  const move = async (board: string, folder: string) => {
    await press(page, `More for “${board}”`);
    await page.getByRole('menuitem', { name: /^Move to/ }).click();
    await page.getByRole('radio', { name: folder }).click();
    await expectAccessible(page);
    await press(page, 'Move');
  };
  const row = (name: string) => page.getByRole('button', { name, exact: true });
  await move(BOARD, 'Trips');
  await page.getByText('Moved to “Trips”').waitFor();
  await page.getByRole('button', { name: /^All folders/ }).click();
  await row('Trips').last().click();
  await boardCalled(page, BOARD).waitFor();

  await press(page, 'Personal space');
  await choose(page, 'Harbour Studio');
  await move('Weekly plan', 'Clients');
  // Everybody there may change it, so she is asked first.
  await press(page, 'Move');
  await row('Clients').first().click();
  await boardCalled(page, 'Weekly plan').waitFor();
  expect(errors).toEqual([]);
});

test('a folder of a colleague opens, and does so again once it was left', async () => {
  const { page, errors } = await openHome('tomas@harbour.example');
  await press(page, 'Personal space');
  await choose(page, 'Harbour Studio');
  // Used before and after leaving, so that both times take the same way. The board inside shows
  // that the folder's content has come, not just its name.
  const openFolder = async () => {
    await page.getByRole('button', { name: /^All folders/ }).click();
    await press(page, 'Clients');
    await boardCalled(page, 'Bakery packaging').waitFor();
  };
  await openFolder();
  // Inside the folder its name is a button too, and opens the menu for leaving.
  await press(page, 'Clients');
  await choose(page, 'Leave folder');
  await press(page, 'Leave');
  await page.getByRole('heading', { name: 'Private' }).waitFor();
  await openFolder();
  expect(errors).toEqual([]);
});

test('what was set is there again after a restart', async () => {
  const { page, errors } = await openHome('maya@harbour.example');
  const settings = { Toolbar: 'Right', Pens: 'Simple' };
  await press(page, 'Settings');
  for (const [name, value] of Object.entries(settings)) {
    // Matches the button whatever its present value, such as “Toolbar: ” with anything after it.
    // The check after the reload names the value as well.
    await press(page, new RegExp(`^${name}: `));
    await choose(page, value);
  }
  await expectAccessible(page);
  await page.getByRole('radio', { name: 'Canvas browser' }).click();
  await press(page, 'Canvases: Grid');
  await choose(page, 'List');
  await page.reload();
  await press(page, 'Settings');
  for (const [name, value] of Object.entries(settings)) {
    await page.getByRole('button', { name: `${name}: ${value}` }).waitFor();
  }
  await page.getByRole('radio', { name: 'Canvas browser' }).click();
  await page.getByRole('button', { name: 'Canvases: List' }).waitFor();
  expect(errors).toEqual([]);
});

async function openProfile(page: Page, tab: string): Promise<void> {
  await press(page, 'Your account');
  await choose(page, 'Profile');
  await page.getByRole('tab', { name: tab }).click();
  await expectAccessible(page);
}

/**
 * Needs the account tab to be open, and stops after “Continue”, as the answer depends on whether a
 * workspace is still owned.
 */
async function askForDeletion(page: Page, email: string): Promise<void> {
  await press(page, 'Delete account');
  await page.getByRole('textbox').fill(email);
  await press(page, 'Continue');
}

test('who owns a workspace hands it over, and then deletes the account', async () => {
  const email = 'jonas@fieldnote.example';
  const { page, context, errors } = await openHome(email);
  await openProfile(page, 'Account');
  await askForDeletion(page, email);
  await page.getByRole('dialog', { name: 'You own a workspace' }).waitFor();
  // Listening starts before the press, or a page that opens quickly would be missed.
  const opened = context.waitForEvent('page');
  await press(page, 'Manage workspaces');
  const site = await opened;
  await site.getByRole('heading', { name: 'Fieldnote Labs' }).waitFor();
  // The site knows who is asking without a new sign-in, but no token may stay in its address.
  expect(site.url()).not.toContain('token');
  const aiko = site.getByRole('listitem').filter({ hasText: 'aiko@fieldnote.example' }).first();
  await aiko.getByRole('combobox').selectOption('Owner');
  // The page loads anew once the form is sent. Closing it before that could break off the saving.
  const saved = site.waitForEvent('load');
  await aiko.getByRole('button', { name: 'Save' }).click();
  await saved;
  await site.close();

  // The app's own page still shows the account tab, since the workspace was handed over in
  // another. The same request now gets as far as the mail.
  await askForDeletion(page, email);
  await page.getByRole('dialog', { name: 'Check your email' }).waitFor();
  await press(page, 'Sign out');
  await page.getByRole('textbox', { name: 'Email address' }).waitFor();
  expect(errors).toEqual([]);
});
