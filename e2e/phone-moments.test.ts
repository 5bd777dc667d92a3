/*
 * Tests moments in which something comes between on a phone: a lost network, a link that arrives
 * over an open board, a dark ground under a button, a finger that moves sideways. Routes fail or
 * delay requests at a chosen point, and are taken away again to see how the phone recovers. Where
 * nothing is expected to happen, a pause comes first, so that it would have had the time.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { pixelsOf } from './canvas.ts';
import { closeBrowser, type DeviceKind, openBrowser, openDevice } from './device.ts';
import { centreOf, Fingers } from './fingers.ts';
import { signInOnPhone } from './phone.ts';
import { linkOf, servicePage } from './service.ts';
import { ferryTimetable } from './shared-board.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

const everything = `${servicePage}/**`;

async function start(kind: DeviceKind) {
  const device = await openDevice(kind);
  await signInOnPhone(device, 'maya@harbour.example');
  return device;
}

async function openBoard(page: Page, name: RegExp) {
  await page.getByRole('button', { name }).click();
  await page.getByRole('button', { name: 'Page 1' }).click();
  await page.getByRole('button', { name: /^Comments/ }).waitFor();
}

test('without a network the phone keeps its user, and asks for the boards until they come', async () => {
  const { page, context, errors } = await start('android');
  const board = page.getByRole('button', { name: /^Summer/ });
  await board.waitFor();
  // Set before the page is loaded again, so that the phone has to know its user without asking.
  await context.route(everything, (route) => route.abort('internetdisconnected'));
  await page.reload();
  await page.getByText('Network disconnected').waitFor();
  await context.unroute(everything);
  // The live session needs no list.
  await context.route(`${servicePage}/v1/boards?**`, (route) => route.abort('connectionreset'));
  // Other requests get through by now; the list alone still fails, and the phone must say so.
  await page.getByRole('heading', { name: 'Network Disconnected' }).waitFor();
  await context.unroute(`${servicePage}/v1/boards?**`);
  // Nobody presses anything or reloads, so the board can only come if the phone asks again by
  // itself.
  await board.waitFor();
  expect(errors).toEqual([]);
});

test('a link over an open board takes nothing along, and opens nothing that was declined', async () => {
  const { page, context, errors } = await start('iphone');
  await openBoard(page, /^Summer/);
  // The link is sent over a channel that the page listens to. A channel doesn't hear its own
  // messages, so another one is made to send it.
  const follow = () =>
    page.evaluate(
      (link) => new BroadcastChannel('links/iphone').postMessage({ link }),
      linkOf(ferryTimetable.id),
    );
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();
  await follow();
  await page.getByRole('dialog').waitFor();
  // Each request waits for a second, which leaves time to press "Cancel" while the board is still
  // on its way.
  await context.route(everything, async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 1000));
    await route.fallback();
  });
  const opening = page.waitForResponse((reply) => reply.url().includes(ferryTimetable.id));
  await press('Open');
  await press('Cancel');
  // Only after the answer has come could the declined board open by mistake; before that, its
  // absence would mean nothing.
  await opening;
  await context.unroute(everything);
  await page.waitForTimeout(500);
  await page.getByRole('button', { name: /^Summer/ }).waitFor();

  const field = page.getByRole('textbox', { name: 'Add a comment.' });
  const comment = async () => {
    await press(/^Comments/);
    await page.getByRole('heading', { name: 'Comments' }).waitFor();
    await page.waitForTimeout(500);
    await page.mouse.click(200, 560);
    await field.waitFor();
  };
  await comment();
  await field.fill('Only for this board');
  await follow();
  await press('Open');
  await page.getByRole('button', { name: ferryTimetable.name }).waitFor();
  await comment();
  // The text was begun on the board before and must not be taken along to this one.
  expect(await field.inputValue()).toBe('');
  expect(errors).toEqual([]);
});

test('on a dark board the way back stands on light ground', async () => {
  const { page } = await start('iphone');
  await openBoard(page, /^Kitchen/);
  const box = await page.getByRole('button', { name: 'Back' }).boundingBox();
  const { x, y, width, height } = box ?? { x: 0, y: 0, width: 1, height: 1 };
  // A square of 24 pixels around the middle of the button. With x = 10 and a width of 40 it begins
  // at 10 + 20 - 12 = 18.
  const middle = { x: x + width / 2 - 12, y: y + height / 2 - 12, width: 24, height: 24 };
  const lightness = async () => {
    const pixels = await pixelsOf(page, middle);
    // A pixel has four values in a row, of which just the first is looked at. Of the 576 pixels,
    // more than 288 must have one above 200.
    const light = pixels.filter((value, at) => at % 4 === 0 && value > 200);
    return light.length / (24 * 24);
  };
  await expect.poll(lightness).toBeGreaterThan(0.5);
});

// What the finger starts on, what becomes of the page, the distance from the left edge, and how
// far below the middle of the field.
test.each([
  ['inside a field', 'stays', 120, 0],
  ['below a field', 'stays', 120, 60],
  ['from the edge', 'closes', 12, 0],
] as const)('when a finger moves to the right %s, the page %s', async (_, end, x, below) => {
  const { page } = await openDevice('iphone');
  await page.getByRole('button', { name: 'Sign in with Email' }).click();
  const field = page.getByRole('textbox', { name: 'Email address' });
  await field.fill('maya@harbour.exmaple');
  // It slides in.
  await page.waitForTimeout(500);
  const { y } = await centreOf(field);
  const fingers = await Fingers.on(page);
  await fingers.press(0, { x, y: y + below });
  // 240 pixels to the right and only 10 down, so the movement is clearly a sideways one: from 12
  // to 252, or from 120 to 360.
  await fingers.move(0, { x: x + 240, y: y + below + 10 }, 12);
  await fingers.lift(0);
  await page.waitForTimeout(700);
  // Counting doesn't wait, so the page was given time to leave. Only the movement that starts 12
  // pixels from the edge closes it.
  expect(await field.count()).toBe(end === 'stays' ? 1 : 0);
});
