/*
 * Drives the app with pairs of quick presses on one spot and checks that the second does nothing
 * to what the first has opened, closed or uncovered. Most of this goes through tapTwice, which
 * closedAgain repeats for a list of button names and the canvas test wraps in a helper that reads
 * the Undo button. The last three tests use single mouse events instead: on a menu without a
 * place, on a target that moves during the press, and on a panel that holdSlides stops halfway.
 * Each test opens a device of its own in the one browser they share.
 */
import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openBrowser, openDevice } from './device.ts';
import { centreOf, type Point } from './fingers.ts';
import { boardCalled, newCanvas } from './home.ts';
import { signInOnPhone } from './phone.ts';
import { signInByMail } from './sign-in.ts';
import { takeTool } from './toolbar.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

/**
 * Milliseconds between the two taps. The press and release of one tap go out together, so this is
 * also the time from release to next press.
 */
const MOMENT = 130;
/** Until whatever a second tap has closed would be gone. */
const SETTLED = 700;

/** By the clock, however long the page takes to answer the first tap. */
async function tapTwice(page: Page, what: string | Locator | Point): Promise<void> {
  const named = (name: string) => page.getByRole('button', { name, exact: true }).first();
  const view = typeof what === 'string' ? named(what) : what;
  // A point is told from a locator by its x. A locator is measured once, before the first tap, so
  // both taps fall on the same spot even when the button has moved or gone by then.
  const { x, y } = 'x' in view ? view : await centreOf(view);
  await page.mouse.move(x, y);
  // Raw protocol commands can be sent without waiting for the page to deal with them. Such
  // sessions exist in Chromium only.
  const session = await page.context().newCDPSession(page);
  const send = (type: 'mousePressed' | 'mouseReleased') =>
    session.send('Input.dispatchMouseEvent', { type, x, y, button: 'left', clickCount: 1 });
  const sent: Promise<unknown>[] = [];
  for (const _ of [1, 2]) {
    // Not awaited here: a slow answer to the first tap would put off the second. The taps leave at
    // about 0 and 130 ms whatever the page is doing.
    sent.push(send('mousePressed'), send('mouseReleased'));
    await new Promise((resolve) => setTimeout(resolve, MOMENT));
  }
  // Replies have to be in before the session is detached, as pending commands would fail with it.
  await Promise.all(sent);
  await session.detach();
  await page.waitForTimeout(SETTLED);
}

/** Which of the buttons open nothing that stays when they are tapped twice. */
async function closedAgain(page: Page, names: readonly string[]): Promise<string[]> {
  const closed: string[] = [];
  for (const name of names) {
    await tapTwice(page, name);
    const opened = page.locator('[role="dialog"], [role="menu"]');
    // Nothing is open 700 ms after the taps, so either the second closed it again or nothing ever
    // opened. Both count as closed.
    if ((await opened.count()) === 0) closed.push(name);
    // One Escape may close just the uppermost of several layers. The next name needs a page with
    // nothing open, or its count would include what this one left.
    while ((await opened.count()) > 0) {
      await page.keyboard.press('Escape');
      await page.waitForTimeout(SETTLED);
    }
  }
  return closed;
}

test('a second tap closes nothing that the first has opened', async () => {
  const tablet = await openDevice('ipad');
  await signInByMail(tablet, 'maya@harbour.example');
  const { page, errors } = tablet;
  await page.getByRole('button', { name: 'Your account' }).waitFor();
  const atHome = ['New canvas', 'Join a canvas', 'Your account', 'More for “Untitled”'];
  expect(await closedAgain(page, atHome)).toEqual([]);

  await boardCalled(page, 'Kitchen, second try').click();
  await page.getByRole('button', { name: 'Invite' }).waitFor();
  const onCanvas = ['Kitchen, second try', 'Invite', 'Settings and feedback', 'Insert'];
  expect(await closedAgain(page, onCanvas)).toEqual([]);
  // This button leads to another page and opens no dialog, so closedAgain can't judge it. What
  // counts is that the home stays after the second tap.
  await tapTwice(page, 'Back to the canvases');
  expect(await page.getByRole('button', { name: 'New canvas' }).first().isVisible()).toBe(true);
  expect(errors).toEqual([]);
});

test('a second tap answers nothing that the first has made the system ask', async () => {
  const { page, errors } = await openDevice('ipad');
  await page.getByRole('button', { name: 'Continue with Apple' }).waitFor();
  await tapTwice(page, 'Continue with Apple');
  const question = page.getByRole('dialog', { name: 'Sign in with Apple' });
  // The click needs the question to be standing still after both taps. Had the second tap answered
  // it, there would be no Cancel to press.
  await question.getByRole('button', { name: 'Cancel' }).click();
  await page.getByText('Couldn’t sign you in').waitFor();
  expect(errors).toEqual([]);
});

test('a second tap does nothing to the canvas and the lists that the first has uncovered', {
  timeout: 120_000,
}, async () => {
  const tablet = await openDevice('ipad');
  await signInByMail(tablet, 'maya@harbour.example');
  const { page, errors } = tablet;
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true });
  const item = (name: string) => page.getByRole('menuitem', { name, exact: true });
  const open = async (name: string | RegExp) => {
    await button(name).first().click();
    await page.waitForTimeout(SETTLED);
  };
  const undo = button('Undo');
  const drawn: string[] = [];
  // Undo being enabled is the sign that a tap went through and drew. Everything is then undone, so
  // that a stroke is put down to the place that caused it and not to the next one as well.
  const tap = async (name: string, what: Locator | Point) => {
    await tapTwice(page, what);
    if (await undo.isEnabled()) drawn.push(name);
    while (await undo.isEnabled()) await undo.click();
  };

  await newCanvas(page);
  // With the pen in hand, a tap that reaches the canvas leaves a stroke, and that is what tap
  // looks for.
  await takeTool(page, 'Pen');
  await open('Back to the canvases');
  await tap('a card of the home', page.getByTestId(/profile_allcanvas_thumbnail/).first());
  await open('Pen');
  await tap('the closing button of an editor', button('Close'));
  await open('Untitled');
  await tap('beside a menu', { x: 700, y: 700 });

  await open('New page');
  await page.getByText('2 / 2').waitFor();
  await open('Previous page');
  await tap('the last step through the pages', button('Next page'));
  // The text may be right for a moment and change after it. Waiting first keeps the next line from
  // passing too early.
  await page.waitForTimeout(SETTLED);
  await page.getByText('2 / 2').waitFor();

  await open('Pages and layers');
  await open(/^Menu/);
  await tap('an entry of the menu in a list', item('Duplicate'));
  // Two pages have become three. A second tap that duplicated again would have made four.
  await page.getByText(/ 3$/).waitFor();
  await open('Show in the whole window');
  await open('Pages');
  await tap('what begins a choice in a list', item('Delete pages'));
  await page.getByText('Choose pages').waitFor();
  await open('Cancel');
  await tap('a card in the whole window', button(/^2\./));
  await page.getByText('2 / 3').waitFor();
  await open('Pages and layers');
  await page.getByRole('tab', { name: 'Presentation' }).click();
  await open('Add a frame');
  await tap('an answer to a notice', button('Cancel'));
  expect(drawn).toEqual([]);

  // What is drawn elsewhere, and one stroke after the other, goes on at once.
  await open('Untitled');
  // The click at 700 only closes the menu. The two at 800 draw, the first because it is elsewhere,
  // the second because it follows a stroke and no closing. That makes two strokes, so two steps
  // back must leave nothing to undo.
  for (const x of [700, 800, 800]) await page.mouse.click(x, 700);
  for (const _ of [1, 2]) await undo.click();
  expect(await undo.isEnabled()).toBe(false);
  expect(errors).toEqual([]);
});

test('on the phone a second tap does nothing to what has come to its place', async () => {
  const phone = await openDevice('iphone');
  const { page, errors } = phone;
  await signInOnPhone(phone, 'maya@harbour.example');
  await page.getByRole('button', { name: 'Summer in the north' }).click();
  await page.getByRole('button', { name: 'Page 1' }).click();
  await tapTwice(page, 'Comments, some unread');
  expect(await page.getByRole('textbox').count()).toBe(0);
  await tapTwice(page, 'Exit');
  await tapTwice(page, 'Back');
  // A trial click checks that the button is in view, at rest and uncovered, without pressing it.
  // Exit and Back must each have gone one step only.
  await page.getByRole('button', { name: 'Channels' }).click({ trial: true });
  expect(errors).toEqual([]);
});

test('a menu that has not come to its place takes no tap', async () => {
  const tablet = await openDevice('ipad');
  await signInByMail(tablet, 'maya@harbour.example');
  const { page, errors } = tablet;
  const space = page.getByRole('button', { name: 'Personal space' });
  await space.waitFor();
  // Only who measures the menu can place it.
  await page.evaluate(() => {
    // Without a measurement the menu stays where it was first put. This has to happen before it
    // opens.
    ResizeObserver.prototype.observe = () => {};
  });
  await space.click();
  const { x, y } = await centreOf(page.getByRole('menuitem', { name: 'Harbour Studio' }));
  await page.waitForTimeout(SETTLED);
  // A click by coordinates goes out at once, whereas a locator's click would first wait until the
  // entry can take it.
  await page.mouse.click(x, y);
  await page.waitForTimeout(SETTLED);
  expect(await space.isVisible()).toBe(true);
  expect(errors).toEqual([]);
});

test('a press belongs to what it began on, though that slides away meanwhile', async () => {
  const tablet = await openDevice('ipad');
  await signInByMail(tablet, 'maya@harbour.example');
  const { page, errors } = tablet;
  await page.getByRole('button', { name: 'Settings' }).click();
  const about = page.getByRole('radio', { name: 'Canvas browser' });
  await about.click({ trial: true });
  const { x, y } = await centreOf(about);
  await page.mouse.move(x, y);
  await page.mouse.down();
  // The release now falls on something else than the press did, for which a browser sends the
  // radio no click of its own.
  await about.evaluate((tab) => {
    tab.style.transform = 'translateY(-200px)';
  });
  await page.mouse.up();
  await expect.poll(() => about.isChecked()).toBe(true);
  expect(errors).toEqual([]);
});

/** Stops whatever slides in on its way, as on a slow device, until the page hears "go on". */
const holdSlides = (page: Page) =>
  page.evaluate(() => {
    const draw = window.requestAnimationFrame.bind(window);
    const held: FrameRequestCallback[] = [];
    // Between 30 and 300 pixels counts as under way: 120 is held, 0 and 400 are not. Without a
    // translateY in pixels the number is NaN, and both comparisons fail.
    const isUnderWay = ({ style }: HTMLElement) => {
      const way = Number(/translateY\((.+?)px/.exec(style.transform)?.[1]);
      return way > 30 && way < 300;
    };
    // While anything is under way, all frames the page asks for are held, not just those of the
    // slide.
    window.requestAnimationFrame = (frame) => {
      const moved = document.querySelectorAll<HTMLElement>('[style*="translateY"]');
      return [...moved].some(isUnderWay) ? held.push(frame) : draw(frame);
    };
    window.addEventListener('go on', () => {
      window.requestAnimationFrame = draw;
      held.forEach(draw);
    });
  });

test.each([
  { kind: 'ipad', signIn: signInByMail, opener: 'Join a canvas', wayOut: 'Close' },
  { kind: 'iphone', signIn: signInOnPhone, opener: 'Scan a QR code', wayOut: 'Back' },
] as const)(
  'what slides in on an $kind takes no tap on its way, nor does what lies below',
  async ({ kind, signIn, opener, wayOut }) => {
    const device = await openDevice(kind);
    await signIn(device, 'maya@harbour.example');
    const { page, errors } = device;
    // Waits until the opener is at rest, so that no movement of the sign-in is caught by
    // holdSlides.
    await page.getByRole('button', { name: opener }).click({ trial: true });
    await holdSlides(page);
    await page.getByRole('button', { name: opener }).click();
    const leave = page.getByRole('button', { name: wayOut, exact: true });
    await leave.waitFor();
    await page.waitForTimeout(SETTLED);
    const { x, y } = await centreOf(leave);
    await page.mouse.click(x, y);
    await page.mouse.click(10, 10);
    await page.evaluate(() => window.dispatchEvent(new Event('go on')));
    // Still there after both clicks, so neither the way out nor what lies below has taken one.
    await leave.click({ trial: true });
    // Proves that the clicks came midway: if the button was held at 400, it must end above 380.
    expect((await centreOf(leave)).y).toBeLessThan(y - 20);
    expect(errors).toEqual([]);
  },
);
