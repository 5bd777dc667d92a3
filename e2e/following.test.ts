/*
 * Runs one call on a shared board with three people, each on a page of their own. One presents,
 * one follows and may only watch, and one declines; the test compares what each sees. Then the
 * presenter's context closes without a goodbye, and the two who stay must get their tools back and
 * see each other's strokes.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { drag, expectLook, expectSeenBy, pixelsOf } from './canvas.ts';
import { closeBrowser, openBrowser } from './device.ts';
import { openSharedBoard } from './shared-board.ts';
import { takeTool } from './toolbar.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

/** People of two teams work on it. Its first page has frames to present. */
const kickOff = { id: 'be0H0jzoj2KLN2TEDK8RuR', name: 'Lighthouse kick-off' };

/**
 * The exact match keeps “Maya Lindqvist” apart from “Maya Lindqvist (You)”. The first is taken
 * because Playwright refuses to click when several buttons match.
 */
const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).first().click();
const scaleOf = (page: Page) => page.getByTestId('canvas_pagination_zoom').innerText();

test('one calls and presents, one follows, one stays away, and in the end all can draw', async () => {
  const maya = await openSharedBoard('maya@harbour.example', kickOff);
  const ines = await openSharedBoard('ines@harbour.example', kickOff);
  const jonas = await openSharedBoard('jonas@fieldnote.example', kickOff);
  const [presenter, follower, other] = [maya.page, ines.page, jonas.page];
  const toolbar = follower.getByRole('button', { name: /^(Brushes|Other tools)$/ });
  // Her name on his page shows that the two are connected, so her questions can reach him.
  await other.getByRole('button', { name: 'Maya Lindqvist', exact: true }).waitFor();

  await press(presenter, 'Maya Lindqvist (You)');
  await presenter.getByRole('menuitem', { name: 'Followers can only watch' }).click();
  await presenter.getByRole('menuitem', { name: 'Ask everyone to follow me' }).click();
  await press(other, 'Not now');
  await press(follower, 'Follow');
  await presenter.getByText('1 of 2 following').waitFor();
  await toolbar.waitFor({ state: 'hidden' });

  // Taken before the presentation starts, so that the later comparison shows whether his view was
  // moved by it.
  const before = await pixelsOf(other);
  await press(presenter, 'Present');
  await press(other, 'Not now');
  // They learn how to join later.
  await press(other, 'Got it');
  await follower.getByText('Watching').waitFor();
  for (const _frame of ['first', 'second']) {
    // The zoom is compared as well: a frame could be seen and still be shown at another scale.
    await expectSeenBy(follower, () => press(presenter, 'Next frame'));
    await expect.poll(() => scaleOf(follower)).toBe(await scaleOf(presenter));
  }
  await expectLook(other, before);

  // Without a word: her tablet has lost the network, or its power.
  await maya.context.close();
  // The button comes back only once the follower is no longer bound to the presenter, so nothing
  // may be drawn before.
  await follower.getByRole('button', { name: 'Invite' }).waitFor();
  for (const page of [follower, other]) {
    // Both views are fitted first, as a stroke made in one view might otherwise lie outside the
    // other.
    await page.getByTestId('canvas_pagination_zoom').click();
    await page.getByRole('menuitem', { name: 'Fit everything' }).click();
  }
  for (const [one, another] of [
    [follower, other],
    [other, follower],
  ] as const) {
    await takeTool(one, 'Pen');
    // The button is still down after the drag, so the other has to see the stroke while it's being
    // drawn.
    await expectSeenBy(another, () =>
      drag(one, [
        [500, 700],
        [900, 750],
      ]),
    );
    await one.mouse.up();
  }
  // Only the two who stayed are checked, as the third context was closed in the middle of its
  // work.
  expect([...ines.errors, ...jonas.errors]).toEqual([]);
});
