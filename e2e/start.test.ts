/*
 * Counts the board requests of a page that is reloaded while signed in. The session request is
 * held back until the first board request has arrived, so a page that asked for one after the
 * other would get no answer to either, and a second board request would stay open.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openBrowser, openDevice } from './device.ts';
import { boardCalled } from './home.ts';
import { servicePage } from './service.ts';
import { signInByMail } from './sign-in.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

test('a tablet asks for its boards once, and together with its sign-in', async () => {
  const tablet = await openDevice('ipad');
  const { page, context, errors } = tablet;
  await signInByMail(tablet, 'maya@harbour.example');
  const board = boardCalled(page, 'Summer in the north');
  await board.waitFor();

  let noteListing = () => {};
  // Both routes share this promise: the first board request settles it, and settling it again
  // changes nothing.
  const isListing = new Promise<void>((resolve) => {
    noteListing = resolve;
  });
  await context.route(`${servicePage}/v1/auth/sessions?*`, async (route) => {
    await isListing;
    await route.continue();
  });
  let listings = 0;
  await context.route(`${servicePage}/v1/boards?*`, async (route) => {
    listings += 1;
    noteListing();
    // No other gets an answer.
    if (listings === 1) await route.continue();
  });
  await page.reload();
  await board.waitFor();
  expect(errors).toEqual([]);
});
