/*
 * Draws a pen stroke on a board, goes home, reloads the page and opens the board again to compare
 * its pixels with those taken before. The Select tool is taken before both pictures, so that they
 * are made in the same state.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { drag, expectLook, expectSeenBy, pixelsOf } from './canvas.ts';
import { closeBrowser, openBrowser, openDevice } from './device.ts';
import { boardCalled } from './home.ts';
import { signInByMail } from './sign-in.ts';
import { takeTool } from './toolbar.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

test('what is drawn on a board is there again after a restart', async () => {
  const tablet = await openDevice('ipad');
  const { page, errors } = tablet;
  await signInByMail(tablet, 'maya@harbour.example');
  const open = async () => {
    await boardCalled(page, 'Summer in the north').click();
    await page.getByRole('heading', { name: 'Summer in the north' }).waitFor();
  };
  await open();
  await takeTool(page, 'Pen');
  await expectSeenBy(page, () =>
    drag(page, [
      [400, 500],
      [700, 400],
      [900, 600],
    ]),
  );
  // `drag` leaves the mouse button down, so the stroke ends here, before its look is taken.
  await page.mouse.up();
  await takeTool(page, 'Select');
  const look = await pixelsOf(page);

  await page.getByRole('button', { name: 'Back to the canvases' }).click();
  // Keys that are pressed at home are not meant for the canvas below.
  await page.keyboard.press('Control+z');
  await page.reload();
  await open();
  await takeTool(page, 'Select');
  await expectLook(page, look);
  expect(errors).toEqual([]);
});
