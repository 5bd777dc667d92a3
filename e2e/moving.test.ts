/*
 * Takes one board through its moves: it's named, exported, taken offline, drawn on without a
 * network and put online again. The strokes are the measure, one made before the board goes
 * offline and one while the network is cut. At the end a second tablet opens the board from the
 * service and must show the same as the first.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { drag, expectSameLook } from './canvas.ts';
import { closeBrowser, openBrowser, openDevice } from './device.ts';
import { boardCalled, newCanvas } from './home.ts';
import { Network } from './network.ts';
import { signInByMail } from './sign-in.ts';
import { takeTool } from './toolbar.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

async function openHome() {
  const tablet = await openDevice('ipad');
  const network = await Network.of(tablet.context);
  // The page loads again after the network control is attached to its context, so the home runs
  // with it from the start.
  await tablet.page.reload();
  await signInByMail(tablet, 'maya@harbour.example');
  await tablet.page.getByRole('button', { name: 'Your account' }).waitFor();
  return { ...tablet, network };
}

async function draw(page: Page, ...points: Parameters<typeof drag>[1]) {
  await drag(page, points);
  // The drag leaves the button down, and the stroke is finished only by this.
  await page.mouse.up();
}

async function chooseFromMenu(page: Page, board: string, item: string) {
  await page.getByRole('heading', { name: board }).getByRole('button').click();
  await page.getByRole('menuitem', { name: item }).click();
}

/**
 * The button has the same name in the dialog that asks once more. On a busy machine the first dialog may
 * still slide in and slip away from under the press.
 */
async function pressAndConfirm(page: Page, name: string, question: string) {
  const first = page.getByRole('dialog').getByRole('button', { name }).first();
  const second = page.getByRole('dialog', { name: question });
  const ask = async () => {
    // Presses only while the question isn't there. A press that worked late has then already done
    // its part and isn't repeated.
    if (!(await second.isVisible())) await first.click({ timeout: 2000 });
    await second.waitFor({ timeout: 2000 });
  };
  // Either step may fail within 2 seconds, and the pair is tried again until it succeeds or 20
  // seconds have passed.
  await vi.waitFor(ask, { timeout: 20_000 });
  await second.getByRole('button', { name }).click();
}

test('a board is named, exported, taken offline, and put online again with all on it', async () => {
  const { page, network, errors } = await openHome();
  await newCanvas(page);
  await page.getByRole('heading', { name: 'Untitled' }).waitFor();
  await takeTool(page, 'Pen');
  await draw(page, [400, 300], [900, 300]);

  await chooseFromMenu(page, 'Untitled', 'Rename');
  const naming = page.getByRole('dialog', { name: 'Rename' });
  await naming.getByRole('textbox').fill('Crew 2/3');
  await naming.getByRole('button', { name: 'Done' }).click();
  await chooseFromMenu(page, 'Crew 2/3', 'Export as PDF');
  // Waits for the download from before the click, which may start it at once.
  const saving = page.waitForEvent('download');
  await page.getByRole('link', { name: 'Save to this computer' }).click();
  // A slash can't be part of a file name, so “Crew 2/3” is saved as “Crew 2_3”.
  expect((await saving).suggestedFilename()).toBe('Plim - Crew 2_3.pdf');
  await page.getByText('PDF exported').waitFor();

  await chooseFromMenu(page, 'Crew 2/3', 'Take offline');
  await pressAndConfirm(page, 'Take offline', 'Take the canvas offline?');
  await page.getByRole('button', { name: 'Kept offline' }).waitFor();
  // It has no bounds, which its copy on the device must not make up.
  await page.getByTestId('canvas_pagination_zoom').click();
  await page.getByRole('menuitem', { name: 'Fit everything' }).waitFor();
  await page.keyboard.press('Escape');
  // The board must take this stroke with no service in reach. Putting it online later has to carry
  // it along.
  await network.cut();
  await draw(page, [400, 500], [900, 500]);
  await network.restore();

  await page.getByRole('button', { name: 'Invite' }).click();
  await pressAndConfirm(page, 'Put online', 'Put the canvas online?');
  await page.getByRole('button', { name: 'Kept offline' }).waitFor({ state: 'hidden' });

  // A new tablet with the same account has nothing of the first one's copy, so what it shows comes
  // from the service.
  const other = await openHome();
  await boardCalled(other.page, 'Crew 2/3').click();
  // The first tablet still has the pen, so the second takes it too before the two are compared.
  await takeTool(other.page, 'Pen');
  await expectSameLook(page, other.page);
  expect([...errors, ...other.errors]).toEqual([]);
  // The service takes its time for each file.
}, 120_000);
