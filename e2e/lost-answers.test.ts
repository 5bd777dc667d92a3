/*
 * Tests what the app does when answers fail to come or come late. Routes placed between the page
 * and the service abort or delay requests, and the network can be cut as a whole. The first two
 * tests expect the app to ask again by itself until all is there; the last draws and scrolls while
 * answers are pending and expects them to disturb nothing.
 */
import type { Request } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { differenceOf, drag, expectLook, pixelsOf } from './canvas.ts';
import { addressOf, closeBrowser, openBrowser, openDevice } from './device.ts';
import { newCanvas } from './home.ts';
import { Network } from './network.ts';
import { linkOf, servicePage } from './service.ts';
import { goToBoard, openWorkshop } from './shared-board.ts';
import { signInByMail } from './sign-in.ts';
import { takeTool } from './toolbar.ts';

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
  // Infinity makes every request before the sign-in count as lost. If the sign-in is asked for at
  // 10,000, requests are lost until 13,000 and answered from then on.
  let signedInAt = Number.POSITIVE_INFINITY;
  await context.route(everyRequest, async (route) => {
    const request = route.request();
    if (isSignIn(request)) signedInAt = Date.now();
    const { pathname, searchParams } = new URL(request.url());
    // Until the teams are there, requests name none.
    searchParams.delete('team_id');
    // The query without the team is part of the key, so a question asked again with a team still
    // clears the one lost without it.
    const question = `${pathname}?${searchParams}`;
    // The sign-in itself always gets through; otherwise the break would never end.
    const isLost = !isSignIn(request) && Date.now() < signedInAt + BREAK;
    // Only reading is tracked, though other requests are aborted during the break too.
    if (request.method() === 'GET') {
      asked.add(pathname);
      if (isLost) lost.add(question);
      else lost.delete(question);
    }
    // Requests that aren't lost go on to handlers registered earlier, or else to the network.
    await (isLost ? route.abort('internetdisconnected') : route.fallback());
  });
  await page.reload();
  // The set of lost questions is empty at the start as well. Waiting for this request first makes
  // sure that the start has got far enough for an empty set to mean something.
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
    // With an account, the board is visited while there is still a network; the sign-in could not
    // succeed later.
    if (email) await goToBoard(tablet, email, board);
    await network.cut();
    await page.goto(addressOf('ipad', `&link=${encodeURIComponent(linkOf(board.id))}`));
    // The message proves that the first try failed. Nothing is pressed after it, so the board must
    // open by itself once the network is back.
    await page.getByText('Couldn’t open the canvas from this link').waitFor();
    await network.restore();
    await page.getByRole('heading', { name: board.name }).waitFor();
    expect(tablet.errors).toEqual([]);
  },
);

/** Milliseconds after which the service answers. */
const LATE = 2000;
/** What the toolbar and an open panel leave free of the page. */
const BETWEEN = { x: 400, y: 100, width: 600, height: 800 };

test('late answers turn no page and move no view under the hand of who draws on', async () => {
  const tablet = await openDevice('ipad');
  const { page, context, errors } = tablet;
  await signInByMail(tablet, 'maya@harbour.example');
  await newCanvas(page);
  await takeTool(page, 'Pen');
  await page.getByText('1 / 1').waitFor();
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  // Matches “page”, “pages”, “frame” and “frames” only as whole parts of a path. Reading goes on
  // at once; what makes or changes something waits for 2 seconds.
  await context.route(/\/(pages?|frames?)(\/|\?|$)/, async (route) => {
    if (route.request().method() !== 'GET') await page.waitForTimeout(LATE);
    await route.fallback();
  });

  await press('New page');
  const stroke = [
    [450, 300],
    [700, 350],
    [950, 300],
  ] as const;
  // The stroke begins while the new page is still unanswered, and the button stays down, so the
  // answer arrives in the middle of it.
  await drag(page, stroke);
  await page.getByText('1 / 2').waitFor();
  // The stroke goes on after the page count has changed, and only then is the button released.
  await page.mouse.move(500, 600, { steps: 5 });
  await page.mouse.up();
  await page.waitForTimeout(500);
  await page.getByText('1 / 2').waitFor();
  const drawn = await pixelsOf(page, BETWEEN);
  await press('Undo');
  // Undo must visibly take the stroke away. This shows that it was kept on the page in sight and
  // wasn't lost when the answer came.
  await expect
    .poll(async () => differenceOf(drawn, await pixelsOf(page, BETWEEN)))
    .toBeGreaterThan(500);
  await press('Redo');

  await press('Pages and layers');
  await page.getByRole('tab', { name: 'Presentation' }).click();
  await press('Add a frame');
  await page.waitForTimeout(500);
  // Starts listening before the press, so the answer can't slip by.
  const added = page.waitForResponse(/frame/);
  await press('Set');
  // Moves the view while the frame's answer is held back. An answer that still set the view would
  // now pull it away from where the hand left it.
  await page.mouse.move(700, 500);
  await page.mouse.wheel(0, 200);
  await page.waitForTimeout(500);
  // Taken before the answer is awaited. The same look is expected half a second after it.
  const look = await pixelsOf(page, BETWEEN);
  await added;
  await page.waitForTimeout(500);
  await expectLook(page, look, BETWEEN);
  expect(errors).toEqual([]);
});
