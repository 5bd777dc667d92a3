/*
 * Cuts the network of one tablet while two people present, follow, write or set a color together,
 * and checks that they are in step again afterwards. A test lets Maya and Ines arrive on the same
 * board, each with a `Network` of her own, so that one can drop out while the other goes on.
 * Whether one screen follows the other is read from the zoom that both show. At the end neither
 * page may have collected an error.
 */
import type { Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import {
  addressOf,
  closeBrowser,
  closeDevices,
  type Device,
  openBrowser,
  openDevice,
} from './device.ts';
import { Network } from './network.ts';
import { goToBoard } from './shared-board.ts';
import { takeTool } from './toolbar.ts';

beforeAll(openBrowser);
afterEach(closeDevices);
afterAll(closeBrowser);

const kickOff = { id: 'be0H0jzoj2KLN2TEDK8RuR', name: 'Lighthouse kick-off' };

/**
 * The exact name keeps "Maya Lindqvist" from matching "Maya Lindqvist (You)". Where several
 * buttons carry the name, the first is taken, as Playwright would refuse an ambiguous click.
 */
const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).first().click();
const scaleOf = (page: Page) => page.getByTestId('canvas_pagination_zoom').innerText();

/** On the board, with a network that can be cut. */
async function arrive(email: string): Promise<Device & { network: Network }> {
  // `openDevice` has loaded the page before the network is taken hold of, so the page is loaded
  // once more with that in place before it goes to the board.
  const tablet = await openDevice('ipad');
  const network = await Network.of(tablet.context);
  await tablet.page.reload();
  await goToBoard(tablet, email, kickOff);
  return { ...tablet, network };
}

/**
 * Cuts the connection for about 300 ms and returns two seconds after it is back. Without the
 * second wait, the checks that follow could pass on a text still left from before the break.
 */
async function breakFor({ page, network }: Awaited<ReturnType<typeof arrive>>): Promise<void> {
  await network.cut();
  await page.waitForTimeout(300);
  await network.restore();
  // By then everybody knows of it.
  await page.waitForTimeout(2000);
}

test('a presentation and its audience get over short breaks, whomever they befall', async () => {
  const maya = await arrive('maya@harbour.example');
  const ines = await arrive('ines@harbour.example');
  const [presenter, watcher] = [maya.page, ines.page];
  await watcher.getByRole('button', { name: 'Maya Lindqvist', exact: true }).waitFor();

  await press(presenter, 'Present');
  await press(watcher, 'Join');
  await presenter.getByText('1 of 1 watching').waitFor();

  // The first round breaks the presenter's connection, the second the watcher's. The next frame is
  // shown after the break, so equal zooms have to come over the restored connection.
  for (const tablet of [maya, ines]) {
    await breakFor(tablet);
    await presenter.getByText('1 of 1 watching').waitFor();
    await watcher.getByText('Watching').waitFor();
    await press(presenter, 'Next frame');
    await expect
      .poll(async () => (await scaleOf(watcher)) === (await scaleOf(presenter)))
      .toBe(true);
  }
  expect([...maya.errors, ...ines.errors]).toEqual([]);
});

test('a call, its followers and an answer get over short breaks, too', async () => {
  const maya = await arrive('maya@harbour.example');
  const ines = await arrive('ines@harbour.example');
  const [caller, follower] = [maya.page, ines.page];
  await follower.getByRole('button', { name: 'Maya Lindqvist', exact: true }).waitFor();
  // Zooming in first makes the caller's scale differ from the one before, so the follower has to
  // receive something new to match it.
  const expectTogether = async () => {
    await follower.getByText('Following').waitFor();
    await press(caller, 'Zoom in');
    await expect.poll(async () => (await scaleOf(follower)) === (await scaleOf(caller))).toBe(true);
  };

  await press(caller, 'Maya Lindqvist (You)');
  await caller.getByRole('menuitem', { name: 'Ask everyone to follow me' }).click();
  await press(follower, 'Follow');
  await breakFor(maya);
  await caller.getByText('1 of 1 following').waitFor();
  await expectTogether();

  // Up to here Ines followed because she was asked. Now she follows of her own accord from the
  // menu, and that has to outlast a break on either side, too.
  await press(caller, 'Stop');
  await press(follower, 'Maya Lindqvist');
  await follower.getByRole('menuitem', { name: 'Follow' }).click();
  for (const tablet of [maya, ines]) {
    await breakFor(tablet);
    await expectTogether();
  }

  await follower.getByRole('button', { name: /^Comments/ }).click();
  await follower.getByRole('button', { name: /^#1 / }).click();
  const answer = follower.getByRole('textbox', { name: 'Reply' });
  await answer.fill('On my way');
  // The answer is sent while the network is cut, so it fails visibly. The second "Send" comes
  // without filling the field again, which works only if the text was kept.
  await ines.network.cut();
  await press(follower, 'Send');
  await follower.getByText('Couldn’t add your comment').waitFor();
  await ines.network.restore();
  await press(follower, 'Send');
  // The reply field may hold the same words, so it is left out, and what is found is the answer in
  // the thread.
  await follower
    .getByText('On my way', { exact: true })
    .and(follower.locator(':not(textarea)'))
    .waitFor();
  expect(await answer.inputValue()).toBe('');
  expect([...maya.errors, ...ines.errors]).toEqual([]);
});

test('whoever writes stays at it when the colleague whom they followed is back', async () => {
  const maya = await arrive('maya@harbour.example');
  const ines = await arrive('ines@harbour.example');
  const { page } = ines;
  await press(page, 'Maya Lindqvist');
  await page.getByRole('menuitem', { name: 'Follow' }).click();
  await page.getByText('Following').waitFor();
  await takeTool(page, 'Note');
  await page.mouse.click(600, 700);
  await page.keyboard.type('Bring the ');
  // Maya turns the page before her connection breaks, so her return has somewhere to lead Ines,
  // who is in the middle of a sentence. The words typed before and after must end up in one text
  // field.
  await press(maya.page, 'Next page');
  await breakFor(maya);
  await page.keyboard.type('tickets');
  expect(await page.locator('textarea').inputValue()).toMatch(/Bring the tickets$/);
  expect([...maya.errors, ...ines.errors]).toEqual([]);
});

test('whoever takes over from a presenter without a connection goes on when that one is back', async () => {
  const maya = await arrive('maya@harbour.example');
  const ines = await arrive('ines@harbour.example');
  await press(maya.page, 'Present');
  await press(ines.page, 'Not now');
  await press(ines.page, 'Got it');
  await maya.network.cut();
  // Ines starts presenting while Maya, cut off, can't hear of it. Once back, Maya has to learn
  // that her own presentation is over, and can join as a watcher.
  await press(ines.page, 'Present');
  await maya.network.restore();
  await maya.page.getByText('the presentation has ended').waitFor();
  await press(maya.page, 'Join');
  await maya.page.getByText('Watching').waitFor();
  await ines.page.getByText('1 of 1 watching').waitFor();
  expect([...maya.errors, ...ines.errors]).toEqual([]);
});

test('a color chosen without a network outlasts a restart, and reaches the others afterwards', async () => {
  const maya = await arrive('maya@harbour.example');
  const ines = await arrive('ines@harbour.example');
  for (const { page } of [maya, ines]) {
    await press(page, 'Settings and feedback');
    await page.getByRole('menuitem', { name: 'Canvas settings' }).click();
  }
  await maya.network.cut();
  const color = { name: 'Pale blue', checked: true };
  await maya.page.getByRole('radio', { name: color.name }).click();
  // Until then even a refused one shows.
  await maya.page.waitForTimeout(4000);
  await maya.page.getByRole('radio', color).waitFor();
  // The reload comes before the network does, so the page in which the color was chosen is gone by
  // the time it can be sent. The choice must have been kept on the device.
  await maya.page.reload();
  await maya.network.restore();
  // Nor need she open the board again.
  await maya.page.goto(addressOf('ipad'));
  await ines.page.getByRole('radio', color).waitFor({ timeout: 45_000 });
  expect([...maya.errors, ...ines.errors]).toEqual([]);
}, 120_000);
