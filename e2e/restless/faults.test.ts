/*
 * Plants faults on purpose in pages, in answers of the service and in the service itself, and
 * checks that an examination reports them in the expected words. The cast is met once and shared,
 * so what is planted in its contexts stays for whatever follows. In the long test the deeds come
 * first, while the devices still work well enough to do them, then the remaining faults, then a
 * first examination. After that four screens are blocked and a second examination, without deeds,
 * looks for devices that can't go on. The short test stands apart with a player of its own, and
 * expects no finding.
 */
import type { BrowserContext, Page, Request } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openBrowser } from '../device.ts';
import { linkOf, openToAll, servicePage } from '../service.ts';
import { findAtRest } from './at-rest.ts';
import { Cast, meetingPlace } from './cast.ts';
import { press } from './controls.ts';
import { comment, type Deed } from './deeds.ts';
import { Examination } from './examination.ts';
import { decide } from './own-canvas.ts';
import { openPlayer, type Player, signOut } from './player.ts';
import { askWhoSees } from './secrets.ts';

/**
 * Set in beforeAll, so helpers may read it while a test runs, but not while the module loads.
 */
let cast: Cast;
beforeAll(async () => {
  await openBrowser();
  cast = await Cast.meet('Personal space', 'dist/restless/faults');
});
afterAll(async () => {
  await cast.leave();
  await closeBrowser();
});

/** Puts something above all that the page shows, until the page is loaded again. */
const cover = (page: Page, styles: string, text = '', tag = 'button') =>
  page.evaluate(
    ([css = '', words = '', name = '']) => {
      const cover = document.createElement(name);
      // The caller's styles come last, so they win over the position and the z-index if they set
      // these too.
      cover.style.cssText = `position: fixed; z-index: 99999; ${css}`;
      cover.textContent = words;
      document.body.append(cover);
    },
    [styles, text, tag],
  );

/**
 * Meant for a canvas, which keeps its shape of 300 by 150 and so becomes 80 by 40. It covers 600
 * to 680 across and 500 to 540 down, inside the area that canvasOf compares, and stays visible
 * there because canvases aren't hidden. Presses go through it to what lies below.
 */
const speck = 'left: 600px; top: 500px; width: 80px; background: red; pointer-events: none';

/**
 * The first request orders one break of the path, the second uses it up, so they can't change
 * places. An error status doesn't make fetch reject, so the broken answer doesn't stop the test.
 */
async function breakService(): Promise<void> {
  await fetch(`${servicePage}/dev-tools/faults`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ kind: 'break', path: '/v1/ping', times: 1 }),
  });
  await fetch(`${servicePage}/v1/ping`);
}

const focusHidden = (page: Page) =>
  page.evaluate(() => {
    const field = document.createElement('input');
    // Hidden from assistive technology alone: a field that isn't displayed at all couldn't take
    // the focus.
    field.ariaHidden = 'true';
    document.body.append(field);
    field.focus();
  });

const openUnfocused = (page: Page) =>
  page.evaluate(() => {
    const dialog = document.createElement('div');
    dialog.ariaModal = 'true';
    document.body.append(dialog);
    // After this the body has the focus, which lies outside of the dialog.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
  });

/** Draws without a hand, until the page is loaded again. */
const drawByItself = (page: Page) =>
  page.evaluate(() => {
    const canvas = document.createElement('canvas');
    canvas.style.cssText = 'position: fixed; z-index: 99999; left: 600px; background: red';
    document.body.append(canvas);
    const start = Date.now();
    setInterval(() => {
      // Reckoned from the clock, not from the number of ticks, so late timers don't slow it down.
      // It moves one pixel in 100 ms: after 1.5 s it is at 215px, and after 50 s it starts again
      // at 200px. With its height of 150 it stays inside the area that canvasOf compares.
      canvas.style.top = `${200 + (((Date.now() - start) / 100) % 500)}px`;
    }, 100);
  });

const moveScreen = (page: Page) =>
  page.evaluate(() => {
    // Without the extra height there might be nothing to scroll, and the next line would do
    // nothing.
    document.documentElement.style.cssText = 'height: 3000px; overflow: auto';
    scrollTo(0, 40);
  });

const hide = (context: BrowserContext, selector: string) =>
  context.addInitScript((hidden) => {
    const hideIt = () => {
      const style = document.createElement('style');
      style.textContent = `${hidden} { display: none !important }`;
      document.head.append(style);
    };
    // An init script runs before the document is built, when there may be no head to append to.
    // Pages that are open already aren't changed until they load again.
    addEventListener('DOMContentLoaded', hideIt);
  }, selector);

/** Canvases of such names come to the device in no list. */
const withhold = (context: BrowserContext, name: RegExp) =>
  context.route(/\/v1\/(boards|folders).*/, async (route) => {
    // Playwright asks the route that was added last first, and fallback hands the request on to
    // those added earlier. So several faults can share one context.
    if (route.request().method() !== 'GET') return route.fallback();
    const response = await route.fetch();
    const record = await response.json();
    // An answer without boards stays without them. The pattern must not have the g flag, or test
    // would remember its position and miss names.
    record.boards = record.boards?.filter(
      (board: { board_name: string }) => !name.test(board.board_name),
    );
    await route.fulfill({ response, json: record });
  });

/** The device loses the canvases of its own whenever it starts. */
const forget = (context: BrowserContext) =>
  context.addInitScript(() => void indexedDB.deleteDatabase('ipad/boards'));

/** The device hears that all is done, and the service hears nothing. */
const swallow = (context: BrowserContext, isMeant: (request: Request) => boolean) =>
  context.route(`${servicePage}/v1/boards*`, async (route) => {
    // The single star in the pattern doesn't cross a slash: /v1/boards with a query is caught,
    // /v1/boards/abc is not.
    if (!isMeant(route.request())) return route.fallback();
    // A harmless request goes out instead of the real one, and lends its status and headers to the
    // empty answer.
    const response = await route.fetch({ method: 'GET', url: `${servicePage}/v1/ping` });
    await route.fulfill({ response, json: {} });
  });

/** The service does it, and says that it refuses to. */
const deny = (context: BrowserContext, path: string) =>
  context.route(`${servicePage}${path}`, async (route) => {
    // The fetch comes first, so the work is done by the time the status is replaced. Body and
    // headers stay as they were.
    await route.fulfill({ response: await route.fetch(), status: 403 });
  });

/** From its next start on the device hears wrong times, by which it orders its lists. */
async function mixTimes({ context, page }: Player): Promise<void> {
  let hasBegun = false;
  page.on('request', (request) => {
    // Once true it stays true, though the requests after the navigation are no navigations
    // themselves. Until then the lists come unchanged, so that the order differs before and after
    // a reload.
    hasBegun ||= request.isNavigationRequest();
  });
  await context.route(/\/v1\/(boards|folders).*/, async (route) => {
    if (!hasBegun || route.request().method() !== 'GET') return route.fallback();
    const response = await route.fetch();
    const record = await response.json();
    for (const [index, board] of (record.boards ?? []).entries()) {
      // Three canvases get 0, 1 and 2, whatever their real times: if they came with the latest
      // first, sorting by time now turns them round.
      board.last_edit_at = index;
    }
    await route.fulfill({ response, json: record });
  });
}

/** All may open a canvas by its link, of which the device hears nothing. */
async function hideSharing({ context, email }: Player, name: string): Promise<void> {
  // In place before the canvas is opened to all, so that no list fetched in between can give it
  // away.
  await context.route(/\/v1\/boards.*/, async (route) => {
    if (route.request().method() !== 'GET') return route.fallback();
    const response = await route.fetch();
    // Replaced in the raw text, so it is found at whatever depth of the answer it stands.
    const body = (await response.text()).replaceAll('"anon_edit"', '"private"');
    await route.fulfill({ response, body });
  });
  const board = (await askWhoSees()).boards.find((board) => board.name === name);
  await openToAll(board?.id ?? '', email);
}

/** The device hears of nobody else who may open a folder. */
const hidePeople = (context: BrowserContext) =>
  context.route(/\/folders\/folder\/.*\/users/, async (route) => {
    const response = await route.fetch();
    const record = await response.json();
    // The first user of the answer stays, and the others are cut off.
    await route.fulfill({ response, json: { ...record, users: record.users.slice(0, 1) } });
  });

/** Takes away what somebody has just written. */
const loseWords = (page: Page, words: string) =>
  page.evaluate((text) => {
    const field = document.createElement('textarea');
    document.body.append(field);
    field.value = text;
    // Setting a value by script raises no event, so it is sent by hand, and it bubbles to
    // listeners further up.
    field.dispatchEvent(new InputEvent('input', { bubbles: true }));
    // Removed in a later task, when the listeners have already heard the words.
    setTimeout(() => field.remove());
  }, words);

const isDeletion = (request: Request) => request.method() === 'DELETE';
/**
 * A request without a body gives undefined here, which the comparison turns into false.
 */
const isForGood = (request: Request) =>
  isDeletion(request) && request.postData()?.includes('DELETED_BOARDS') === true;

/** The service never hears that this was to go. */
async function deleteInVain(by: Player): Promise<(Deed | undefined)[]> {
  // At first only the final deletion is swallowed: the canvas has to reach the trash before it can
  // be deleted for good from there. The second route then catches plain deletions too.
  await swallow(by.context, isForGood);
  const gone = await decide(by, cast.place, 'gone');
  await swallow(by.context, isDeletion);
  return [gone, await decide(by, cast.place, 'deleted')];
}

/** What doesn't last, and what was done after all. */
async function workUnseen(by: Player): Promise<(Deed | undefined)[]> {
  const named = await decide(by, cast.place, 'named');
  const filed = await decide(by, cast.place, 'filed');
  const restored = await decide(by, cast.place, 'restored');
  const duplicated = await decide(by, cast.place, 'duplicated');
  // Comes after the four deeds, because they find their canvas in the list by this very name.
  await withhold(by.context, /^Named at/);
  await deny(by.context, '/v1/attachments/**/threads');
  return [named, filed, restored, duplicated, await comment(by, cast)];
}

async function takeInVain(by: Player): Promise<(Deed | undefined)[]> {
  const taken = await decide(by, 'Lighthouse Project', 'taken');
  // Works from the next start on, so the device can first say truthfully that the canvas is kept.
  await forget(by.context);
  return [taken];
}

const examine = async (deeds: readonly (Deed | undefined)[]) => {
  // A new one for each call, so the second round doesn't repeat findings of the first.
  const examination = new Examination(cast, 1500);
  await examination.make(deeds.filter((deed) => deed !== undefined));
  return examination.findings;
};

test('nobody is blamed for giving back what its author left before it had arrived', async () => {
  const ines = await openPlayer('Ines', 'ipad', 'ines@harbour.example');
  const { context, page } = ines;
  // Neither answers nor passes the request on, so it is still pending when Ines signs out.
  await context.route('**/v1/files/temp-file*', () => {});
  await press(page, 'Send feedback');
  await page.getByRole('textbox').fill('It jumps.');
  await press(page, 'Send');
  await signOut(ines);
  await page.getByText('Couldn’t send your feedback').waitFor();
  expect(ines.failures).toHaveLength(1);
  expect(await findAtRest(ines)).toEqual([]);
  await context.close();
});

test('each rule finds what breaks it', { timeout: 300_000 }, async () => {
  // The expected messages depend on this order: they call the first two Tablet 1 and Tablet 2.
  const [one, other, jonas, phone] = cast.all;
  if (!one || !other || !jonas || !phone) throw new Error('Somebody is missing.');

  // The players work side by side, but each one's deeds follow one another, since they share a
  // page.
  const deeds = await Promise.all([deleteInVain(one), takeInVain(other), workUnseen(jonas)]);
  await Promise.all([
    one.page.evaluate(() => void setTimeout(() => Promise.reject(new Error('On purpose')))),
    cover(one.page, speck, '', 'canvas'),
    cover(one.page, 'display: none', 'Couldn’t keep it. Copy my text'),
    withhold(other.context, /^Named at/),
    hide(other.context, '[aria-label^="#2 "]'),
    focusHidden(other.page),
    hideSharing(one, 'Kitchen, second try'),
    mixTimes(one),
    hidePeople(one.context),
    jonas.page.evaluate(
      (link) => navigator.clipboard.writeText(link),
      `${linkOf(meetingPlace)}gone`,
    ),
    loseWords(one.page, 'Who comes?'),
    openUnfocused(jonas.page),
    drawByItself(jonas.page),
    moveScreen(one.page),
    cover(phone.page, 'left: 100px; top: 600px', 'Team retrospective'),
    breakService(),
  ]);
  const findings = await examine(deeds.flat());
  for (const expected of [
    /^Tablet 1 has an error: Error: On purpose$/,
    /^Tablet 1 says “Couldn’t keep it. Copy my text”, but nothing had failed$/,
    /^Tablet 1 has lost the words “Who comes\?”$/,
    /^Tablet 1 calls “Book club” private, which .*jonas@fieldnote.example.* may open$/,
    /^Tablet 1 calls “Kitchen, second try” private, which .*jonas@fieldnote.example.* may open$/,
    /^Tablet 1 lists in another order after a reload: /,
    /^Tablet 1 can't open “.*” by the link of Jonas$/,
    /^The service has an error: .* on purpose/,
    /^Tablet 2 has the focus on something hidden/,
    /^Jonas has the focus outside of the open dialog$/,
    /^Jonas changes its canvas, though nobody touches it$/,
    /^Tablet 1 shows its whole screen moved by 40 points$/,
    /^Phone shows “Team retrospective”, which maya@harbour.example may not see$/,
    /^Phone lists before and after a reload /,
    /^The tablets of one user list /,
    /^“.*” looks different on Tablet 2, by/,
    /^“.*” looks different on Tablet 2 after a reload, by/,
    /^Tablet 1 and Tablet 2 see the comments /,
    /^Jonas named a canvas .* which isn't so$/,
    /^Tablet 1 deleted “.* which isn't so$/,
    /^Tablet 1 deleted for good .* which isn't so$/,
    /^Tablet 2 took offline .* which isn't so$/,
    /^Jonas moved to .* which isn't so$/,
    /^Jonas restored .* which isn't so$/,
    /^Jonas duplicated .* which isn't so$/,
    /^Jonas wrote .* which was reported as failed$/,
    /^Jonas says “Couldn’t add your comment”, but nothing had failed$/,
  ]) {
    // Soft, so one run shows all the messages that are missing. Further findings are allowed.
    expect.soft(findings).toContainEqual(expect.stringMatching(expected));
  }

  await Promise.all([
    cover(one.page, 'inset: 0', 'Wait'),
    cover(jonas.page, 'inset: 0'),
    other.page.evaluate(() => document.body.replaceChildren()),
    phone.page.evaluate(() => {
      // The timer lets evaluate return first; otherwise Promise.all would wait until the loop is
      // over.
      setTimeout(() => {
        // Blocks the page for 12 s, longer than the 10 s after which the expected message gives
        // up.
        const end = Date.now() + 12_000;
        while (Date.now() < end);
      });
    }),
  ]);
  const ends = await examine([]);
  for (const expected of [
    /^Tablet 1 can't go on: There is no way home from “Wait”$/,
    /^Tablet 2 can't go on: There is no way home from where nothing is offered$/,
    /^Phone can't go on: nothing happens for 10 s$/,
  ]) {
    expect.soft(ends).toContainEqual(expect.stringMatching(expected));
  }
});
