import type { Request } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { addressOf, closeBrowser, openBrowser, openDevice } from './device.ts';
import { Network } from './network.ts';
import { linkOf, servicePage } from './service.ts';
import { goToBoard, openWorkshop } from './shared-board.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

const kickOff = { id: 'be0H0jzoj2KLN2TEDK8RuR', name: 'Lighthouse kick-off' };
const everyRequest = `${servicePage}/**`;
/** Milliseconds for which nothing is answered once the user is signed in. */
const BREAK = 3000;

const isSignIn = (request: Request) => new URL(request.url()).pathname.endsWith('/auth/sessions');

test('what a tablet asks for as it starts comes in the end, though no answer came at first', async () => {
  const tablet = await openDevice('ipad');
  const { page, context } = tablet;
  await goToBoard(tablet, 'maya@harbour.example', kickOff);

  const lost = new Set<string>();
  const asked = new Set<string>();
  let signedInAt = Number.POSITIVE_INFINITY;
  await context.route(everyRequest, async (route) => {
    const request = route.request();
    if (isSignIn(request)) signedInAt = Date.now();
    const { pathname, searchParams } = new URL(request.url());
    // Until the teams are there, requests name none.
    searchParams.delete('team_id');
    const question = `${pathname}?${searchParams}`;
    const isLost = !isSignIn(request) && Date.now() < signedInAt + BREAK;
    if (request.method() === 'GET') {
      asked.add(pathname);
      if (isLost) lost.add(question);
      else lost.delete(question);
    }
    await (isLost ? route.abort('internetdisconnected') : route.fallback());
  });
  await page.reload();
  await expect.poll(() => [...asked].join()).toContain('/oauth/app/all');
  await expect.poll(() => [...lost]).toEqual([]);
  expect(tablet.errors).toEqual([]);
});

test.each([
  ['with an account', kickOff, 'maya@harbour.example'],
  ['without one', openWorkshop, ''],
])(
  'a link that starts a tablet without a network opens in the end, %s',
  async (_, board, email) => {
    const tablet = await openDevice('ipad');
    const { page, context } = tablet;
    const network = await Network.of(context);
    if (email) await goToBoard(tablet, email, board);
    await network.cut();
    await page.goto(addressOf('ipad', `&link=${encodeURIComponent(linkOf(board.id))}`));
    await page.getByText('Couldn’t open the canvas from this link').waitFor();
    await network.restore();
    await page.getByRole('heading', { name: board.name }).waitFor();
    expect(tablet.errors).toEqual([]);
  },
);
