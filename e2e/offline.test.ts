/*
 * Loads the application once with the network and once without it, and expects the same board both
 * times, and the user's name without it.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openBrowser, openDevice } from './device.ts';
import { boardCalled } from './home.ts';
import { servicePage } from './service.ts';
import { signInByMail } from './sign-in.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

test('a tablet that starts without the network shows the boards it knows', async () => {
  const tablet = await openDevice('ipad');
  const { page, context, errors } = tablet;
  await signInByMail(tablet, 'maya@harbour.example');
  const board = boardCalled(page, 'Summer in the north');
  await board.waitFor();

  // Cut off only after the board was seen, as signing in needs the service.
  await context.route(`${servicePage}/**`, (route) => route.abort('internetdisconnected'));
  // Routes for requests don't take in WebSockets, so the live connection needs one of its own.
  await context.routeWebSocket(/\/connect/, (socket) => socket.close());
  await page.reload();
  await board.waitFor();
  await page.getByRole('button', { name: 'Your account' }).click();
  await page.getByText('Maya Lindqvist').waitFor();
  expect(errors).toEqual([]);
});
