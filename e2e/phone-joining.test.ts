/*
 * Tests the ways in which a phone gets to a board of somebody else, by a typed code or a scanned
 * one, and how it lets another device in. The page of the service plays the other side: it shows
 * the codes and tells who has signed in. Codes reach the scanner as a picture or as text, so no
 * camera is needed.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { expectAccessible } from './accessibility.ts';
import { closeBrowser, type Device, openBrowser, openDevice } from './device.ts';
import { signInOnPhone } from './phone.ts';
import { joinCodeOf, servicePage } from './service.ts';
import { ferryTimetable } from './shared-board.ts';

/** Maya has shared it with Jonas. */
const sharedBoard = 'Summer in the north';

beforeAll(openBrowser);
afterAll(closeBrowser);

/**
 * Waits by itself for the menu to open, as a click waits for its target.
 */
const openMenuItem = async ({ page }: Device, name: string) => {
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('menuitem', { name }).click();
};

test('on the phone, people join a board by its code', async () => {
  const device = await openDevice('iphone');
  const { page, errors } = device;
  await signInOnPhone(device, 'jonas@fieldnote.example');
  await openMenuItem(device, 'Join with code');
  const code = page.getByRole('textbox', { name: 'Please enter a 10-digit board code.' });
  // Nine digits are one too few, and the message is about the length. The ten digits tried next
  // have the right length but belong to no invitation, so the message is another one.
  await code.fill('123456789');
  await page.getByRole('button', { name: 'Join' }).click();
  await page.getByText('Code has 10 digits').waitFor();
  await code.fill('1234567890');
  await page.getByRole('button', { name: 'Join' }).click();
  await page.getByText('The invitation code is no longer valid.').waitFor();

  // A valid code, got for Maya's account, while Jonas is the one who joins. It is sent by the
  // Enter key, where the tries before used the button.
  await code.fill(await joinCodeOf(ferryTimetable.id, 'maya@harbour.example'));
  await code.press('Enter');
  await page.getByText(ferryTimetable.name).waitFor();
  // What was open beneath the canvas has gone.
  await page.getByRole('button', { name: 'Back' }).click();
  // The click only succeeds if nothing lies over the home any more.
  await page.getByRole('button', { name: 'Menu' }).click();
  expect(errors).toEqual([]);
});

test('on the phone, people scan codes to let a device in and to open a board', async () => {
  const device = await openDevice('android');
  const { page, errors, context } = device;
  await signInOnPhone(device, 'jonas@fieldnote.example');

  // A second page in the same browser context, next to that of the phone.
  const service = await context.newPage();
  await service.goto(servicePage);
  await service.getByRole('button', { name: 'Sign in a waiting device' }).click();
  // The picture of the code is kept here and given to the phone as a file further down.
  const picture = await service.getByRole('img', { name: 'QR code' }).screenshot();
  await page.bringToFront();

  await openMenuItem(device, 'Scan to login on Plim');
  // Here the back key is the system's.
  await page.keyboard.press('Escape');
  // Listened for before the click, or the event could be over before anybody waits for it.
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Choose a picture of a code' }).click();
  const chooser = await choosing;
  await chooser.setFiles({ name: 'code.png', mimeType: 'image/png', buffer: picture });
  // The proof is on the other side: the waiting device now has the user of the phone.
  await service.getByRole('heading', { name: 'Jonas Okafor is signed in' }).waitFor();

  // The scanner closes by itself. A tap just then is still meant for it.
  await page.waitForTimeout(1500);
  await page.getByRole('button', { name: 'Scan a QR code' }).click();
  await service.goto(servicePage);
  await service.getByRole('combobox', { name: 'Board' }).selectOption(sharedBoard);
  await service.getByRole('button', { name: 'Share a board' }).click();
  await service.getByRole('heading', { name: sharedBoard }).waitFor();
  // The second code is handed over as text, which tries the other way into the scanner.
  const shared = await service.getByRole('code').innerText();
  await page.bringToFront();
  await page.getByRole('textbox', { name: 'Text of the code' }).fill(shared);
  await page.getByRole('button', { name: 'Read' }).click();
  const offer = page.getByRole('dialog');
  // A scanned board is only offered at first; it opens after a press within this dialog.
  await offer.getByRole('heading', { name: sharedBoard }).waitFor();
  await expectAccessible(page);
  await offer.getByRole('button', { name: 'Open' }).click();
  await offer.waitFor({ state: 'detached' });
  await page.getByText('1 / ').waitFor();

  // Closed again, the board is among those that others have shared.
  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('heading', { name: 'Shared with me' }).waitFor();
  await page.getByRole('button', { name: sharedBoard }).waitFor();
  expect(errors).toEqual([]);
});
