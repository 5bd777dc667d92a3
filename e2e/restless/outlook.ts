import type { Page } from 'playwright-core';
import { pixelsOf } from '../canvas.ts';
import { addressOf } from '../device.ts';
import { linkOf } from '../service.ts';
import { controlsOf, press } from './controls.ts';
import type { Player } from './player.ts';

/** On the home of a phone everything else is a canvas. */
const phoneControls = /^(Channels|Scan a QR code|Menu|Page \d+)$/;

/** The names of the canvases that the home lists, in the order of the alphabet. */
export async function listedBoards({ page, kind }: Player): Promise<string[]> {
  if (kind !== 'ipad') {
    const names = (await controlsOf(page)).map(({ name }) => name);
    return names.filter((name) => !phoneControls.test(name)).sort();
  }
  const cards = await page.getByTestId(/profile_allcanvas_thumbnail/).all();
  const names = await Promise.all(cards.map((card) => card.getAttribute('aria-label')));
  return names.map((name) => name ?? '').sort();
}

/** Toolbar and bars lie beside it, on whatever side the user has put them. */
const drawnOn = { x: 160, y: 100, width: 1040, height: 820 };

/** What the window shows of a canvas. */
export type Look = Uint8ClampedArray;

/** Shows the canvas to which a link leads. */
export async function followLink(page: Page, boardId: string): Promise<void> {
  await page.goto(addressOf('ipad', `&link=${encodeURIComponent(linkOf(boardId))}`));
  await page.getByRole('button', { name: 'Back to the canvases' }).waitFor();
  // Devices are not started by the same link again.
  await page.evaluate((address) => history.replaceState(null, '', address), addressOf('ipad'));
}

/** Fits the open canvas into the window. */
export async function lookOf(page: Page): Promise<Look> {
  await press(page, /^\d+%$/);
  await press(page, /^Fit /);
  await page.waitForTimeout(1500);
  return pixelsOf(page, drawnOn);
}
