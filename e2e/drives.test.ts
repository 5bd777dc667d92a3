/*
 * Connects a cloud drive, keeps a new board there, and lets two tablets of the same person draw on
 * it in turn. Unlike on a shared board, a change is fetched by going home and opening the board
 * again, so `draw` returns home after the drive has confirmed the line. The last part reloads the
 * page with an unsaved line, waits for its upload, and disconnects the drive.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { expectAccessible } from './accessibility.ts';
import { drag, expectSameLook } from './canvas.ts';
import { closeBrowser, openBrowser, openDevice } from './device.ts';
import { boardCalled, newCanvas } from './home.ts';
import { signInByMail } from './sign-in.ts';
import { takeTool } from './toolbar.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

async function openHome() {
  const tablet = await openDevice('ipad');
  await signInByMail(tablet, 'maya@harbour.example');
  await tablet.page.getByRole('button', { name: 'Your account' }).waitFor();
  return tablet;
}

/**
 * The entry's name ends with the source in use, such as "This device", so its beginning has to do.
 */
async function openSources(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Personal space' }).click();
  await page.getByRole('menuitem', { name: /^Canvases from/ }).click();
}

async function showBoardsOf(page: Page, source: string): Promise<void> {
  await openSources(page);
  await page.getByRole('menuitem', { name: source }).click();
}

/** Draws a line, and goes back to the home once the drive has it. */
async function draw(page: Page, ...points: Parameters<typeof drag>[1]): Promise<void> {
  // Nothing is drawn as long as the home lies over the canvas.
  await wayBack(page).click({ trial: true });
  await takeTool(page, 'Pen');
  await drag(page, points);
  await page.mouse.up();
  await page.getByRole('status', { name: 'Saved to OneDrive' }).waitFor();
  await goBack(page);
}

const wayBack = (page: Page) => page.getByRole('button', { name: 'Back to the canvases' });
const goBack = (page: Page) => wayBack(page).click();

/** Changes wait for ten seconds before they go up. */
const PATIENCE = 120_000;

test('a board is kept on a drive, and two tablets draw on it in turn', {
  timeout: PATIENCE,
}, async () => {
  // Both sign in with the same address but have storage of their own, so the second tablet knows
  // nothing of what the first keeps locally.
  const [maya, elsewhere] = [await openHome(), await openHome()];
  const [one, other] = [maya.page, elsewhere.page];
  await openSources(one);
  await one.getByRole('menuitem', { name: 'Manage cloud drives' }).click();
  // The consent opens as a page of its own. The wait for it starts along with the click, as the
  // page could otherwise open unnoticed.
  const [consent] = await Promise.all([
    maya.context.waitForEvent('page'),
    one.getByRole('button', { name: 'Connect OneDrive' }).click(),
  ]);
  await consent.getByRole('button', { name: 'Allow', exact: true }).click();
  await one.getByRole('radio', { name: 'OneDrive', checked: true }).waitFor();
  await expectAccessible(one);
  await one.getByRole('button', { name: 'Close' }).click();
  // The list of sources is still open under the dialog that was just closed, so the drive can be
  // picked directly.
  await one.getByRole('menuitem', { name: 'OneDrive' }).click();
  await one.getByText('No canvases here yet').waitFor();
  await newCanvas(one);
  await draw(one, [400, 300], [900, 300]);

  await one.reload();
  await showBoardsOf(one, 'OneDrive');
  await boardCalled(one, 'Untitled').click();
  await other.reload();
  await showBoardsOf(other, 'OneDrive');
  await boardCalled(other, 'Untitled').click();
  await expectSameLook(one, other);

  // Through the middle of the page, which then is shown in the same place again.
  await draw(other, [683, 444], [683, 644]);
  // Both tablets are at home at some point after the line was saved, and each opens the board anew
  // to show the drive's state.
  await boardCalled(other, 'Untitled').click();
  await goBack(one);
  await boardCalled(one, 'Untitled').click();
  await expectSameLook(one, other);

  // What isn't saved yet when the application ends goes up after the next start by itself.
  await goBack(other);
  await takeTool(one, 'Pen');
  await drag(one, [
    [400, 600],
    [900, 600],
  ]);
  await one.mouse.up();
  await one.getByRole('status', { name: 'Not saved yet' }).waitFor();
  // The listener is set before the reload, since the upload may start as soon as the page does. No
  // board is opened before it is awaited, so the start alone must send the line.
  const isSaved = one.waitForResponse(
    (response) => response.request().method() === 'PUT' && response.url().includes('/onedrive/'),
  );
  await one.reload();
  await isSaved;

  await showBoardsOf(one, 'OneDrive');
  await openSources(one);
  await one.getByRole('menuitem', { name: 'Manage cloud drives' }).click();
  await one.getByRole('button', { name: 'Disconnect OneDrive' }).click();
  await one.getByText('Drive disconnected').waitFor();
  await one.getByRole('button', { name: 'Close' }).click();
  // With the drive gone, the device itself is the source again.
  await one.getByRole('menuitem', { name: 'Canvases from This device' }).waitFor();
  expect([...maya.errors, ...elsewhere.errors]).toEqual([]);
});
