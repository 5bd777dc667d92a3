/*
 * Tests the phone outside of its boards: signing in by mail, by an account elsewhere or through a
 * company, the channels, the menu, and signing out. Each test opens a device of its own and starts
 * signed out. Others have a page that opens in a window of its own, while the result is expected
 * in the first page. The last two tests are about people who use a keyboard or other aids.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { expectAccessible } from './accessibility.ts';
import { drag } from './canvas.ts';
import { closeBrowser, openBrowser, openDevice } from './device.ts';
import { signInOnPhone } from './phone.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

test.each(['iphone', 'android'] as const)(
  'on an %s people sign in by e-mail, find their boards and sign out',
  async (kind) => {
    const device = await openDevice(kind);
    const { page, errors } = device;
    await signInOnPhone(device, 'maya@harbour.example');
    await page.getByRole('button', { name: 'Summer in the north' }).waitFor();
    // The user must still be signed in after this; the steps below don't sign in again.
    await page.reload();

    // A trial waits until the button could be clicked, but doesn't click it. So the home is ready
    // when the finger starts.
    await page.getByRole('button', { name: 'Channels' }).click({ trial: true });
    // A finger that comes in from the left edge opens the channels, without their button.
    await drag(page, [
      [8, 400],
      [220, 400],
    ]);
    await page.mouse.up();
    await page.getByRole('button', { name: 'Book club' }).click();
    await page.getByRole('heading', { name: 'Book club' }).waitFor();
    // This board isn't in the chosen channel, so it has to leave the list.
    await page.getByRole('button', { name: 'Summer in the north' }).waitFor({ state: 'detached' });

    await page.getByRole('button', { name: 'Menu' }).click();
    await page.getByRole('menuitem', { name: 'Sign Out' }).click();
    const question = page.getByRole('dialog');
    // Looked for within the dialog, as the entry of the menu has the same name.
    await question.getByRole('button', { name: 'Sign Out' }).click();
    await page.getByRole('heading', { name: 'Sign in' }).waitFor();
    // Signing out has to last, and not just change what is on show.
    await page.reload();
    await page.getByRole('heading', { name: 'Sign in' }).waitFor();
    expect(errors).toEqual([]);
  },
);

test('on Android the back key closes the menu, and stays on the home', async () => {
  const device = await openDevice('android');
  const { page } = device;
  await signInOnPhone(device, 'maya@harbour.example');
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('menuitem', { name: 'About Plim' }).waitFor();
  await page.keyboard.press('Escape');
  await page.getByRole('menuitem', { name: 'About Plim' }).waitFor({ state: 'detached' });
  // Nothing is open any more, so this press must do nothing. The click on the board shows that the
  // home is still there.
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Summer in the north' }).click();
});

test('on the phone, an account elsewhere leads back by a link', async () => {
  const { page, errors } = await openDevice('iphone');
  // The window may open as soon as the button is pressed, so the wait for it begins before.
  const opening = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Continue with Google' }).click();
  const provider = await opening;
  const jonas = provider.getByRole('listitem').filter({ hasText: 'Jonas Okafor' });
  // Each account has such a button, so it is looked for in the entry of Jonas alone.
  await jonas.getByRole('button', { name: 'Continue' }).click();
  // The menu appears in the first page, which has learned of the sign-in from the other window.
  await page.getByRole('button', { name: 'Menu' }).waitFor();
  expect(errors).toEqual([]);
});

test('on Android, an address of a company leads to the company’s own sign-in', async () => {
  const { page, errors } = await openDevice('android');
  await page.getByRole('button', { name: 'Sign in with Email' }).click();
  await page.getByRole('textbox', { name: 'Email address' }).fill('ines@sso.example');
  await page.getByRole('button', { name: 'Continue', exact: true }).click();
  const opening = page.waitForEvent('popup');
  // The address decides what is offered: for this one it is the way through the company.
  await page.getByRole('button', { name: 'Sign In with SSO' }).click();
  const company = await opening;
  await company.getByRole('button', { name: 'Continue' }).first().click();
  await page.getByRole('button', { name: 'Menu' }).waitFor();
  expect(errors).toEqual([]);
});

test('with a keyboard alone, what opens has the focus, keeps it and gives it back', async () => {
  const device = await openDevice('iphone');
  const { page } = device;
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await signInOnPhone(device, 'maya@harbour.example');
  // Each press begins only when the one before it is done, so the keys arrive in the order given.
  const press = (...keys: string[]) =>
    keys.reduce((before, key) => before.then(() => page.keyboard.press(key)), Promise.resolve());
  // Polled, since the focus may move a little later than the key is pressed.
  const expectFocus = (role: 'button' | 'menuitem' | 'dialog', name: string) =>
    expect
      .poll(() =>
        page.getByRole(role, { name, exact: true }).evaluate((it) => it.matches(':focus')),
      )
      .toBe(true);

  await page.getByRole('button', { name: 'Channels' }).press('Enter');
  await expectFocus('button', 'All boards');
  await press('Escape');
  await expectFocus('button', 'Channels');
  // The focus is back on "Channels", so Enter opens them again. This time they are closed by their
  // button, and the focus must return just the same.
  await press('Enter');
  await page.getByRole('button', { name: 'Close' }).press('Enter');
  await expectFocus('button', 'Channels');

  // Two steps on from "Channels" is the menu. Opened by a key, it gives the focus to its first
  // entry.
  await press('Tab', 'Tab', 'Enter');
  await expectFocus('menuitem', 'Join with code');
  await page.getByRole('menuitem', { name: 'Sign Out' }).press('Enter');
  await expectFocus('dialog', 'Sign Out');
  const transform = await page.getByRole('dialog').evaluate((it) => getComputedStyle(it).transform);
  // This matrix changes nothing: the dialog stands in its place, neither moved nor scaled.
  expect(transform).toBe('matrix(1, 0, 0, 1, 0, 0)');
  // However often Tab is pressed, the focus must stay in the dialog; after three times it is on
  // this button.
  await press('Tab', 'Tab', 'Tab');
  await expectFocus('button', 'Sign Out');
  await press('Escape');
  // The dialog was opened from an entry of the menu, but the focus goes back to the button that
  // opened the menu.
  await expectFocus('button', 'Menu');

  await page.getByRole('button', { name: 'Page 2' }).press('Enter');
  await page.getByRole('button', { name: 'Back' }).press('Enter');
  // After a whole board was opened and left, the focus is on the very page that led there.
  await expectFocus('button', 'Page 2');
});

test('everybody can use the phone’s pages', async () => {
  const device = await openDevice('iphone');
  const { page } = device;
  await page.getByRole('heading', { name: 'Sign in' }).waitFor();
  await expectAccessible(page);
  await signInOnPhone(device, 'maya@harbour.example');
  await page.getByRole('button', { name: 'Summer in the north' }).click();
  await expectAccessible(page);
  await page.getByRole('button', { name: 'Channels' }).click();
  await expectAccessible(page);
  // Closed before the menu is opened, so that each is checked by itself.
  await page.getByRole('button', { name: 'Close' }).click();
  await page.getByRole('button', { name: 'Menu' }).click();
  await expectAccessible(page);
  await page.getByRole('menuitem', { name: 'Sign Out' }).click();
  await page.getByRole('dialog').waitFor();
  await expectAccessible(page);
});
