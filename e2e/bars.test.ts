/*
 * Opens a shared board as two people and checks that its bars and an invitation stay usable in
 * narrow windows. The first test goes through window widths with the side panel closed and then
 * open, and gathers the buttons that can't be hit. Both tests also expect that no page has
 * reported errors.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openBrowser } from './device.ts';
import { openSharedBoard } from './shared-board.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

const PANEL = 320;
/** The bars stand so near to the upper and the lower edge. */
const BARS = 112;

/** The buttons of the bars that something covers, or that reach out of the canvas. */
const outOfReach = (page: Page, width: number) =>
  page.evaluate(
    ({ width, bars }) =>
      [...document.querySelectorAll<HTMLElement>('[role=button], button')]
        .filter((button) => {
          const { x, y, width: own, height } = button.getBoundingClientRect();
          const middle = { x: x + own / 2, y: y + height / 2 };
          // Judged by the middle of a button: at a height of 800, those above 112 or below 688
          // belong to the bars.
          const isInBars = middle.y < bars || middle.y > innerHeight - bars;
          const isShown = own > 0 && !button.closest('[inert], [aria-hidden=true]');
          // What begins to the right of the canvas is part of the panel and doesn't count.
          if (!isShown || !isInBars || x >= width) return false;
          const hit = document.elementFromPoint(middle.x, middle.y);
          // The topmost element may be an icon inside the button or something around it; anything
          // else covers it.
          return x + own > width || !hit || !(button.contains(hit) || hit.contains(button));
        })
        .map((button) => button.ariaLabel ?? button.textContent),
    { width, bars: BARS },
  );

test('everything in the bars can be reached, however narrow the canvas is', async () => {
  // Has to be there first, or the other one would find nobody to follow.
  const maya = await openSharedBoard('maya@harbour.example');
  const { page, errors } = await openSharedBoard('ines@harbour.example');
  await page.getByRole('button', { name: 'Maya Lindqvist', exact: true }).click();
  await page.getByRole('menuitem', { name: 'Follow' }).click();
  await page.getByText('Following').waitFor();
  const found: Record<string, string[]> = {};
  for (const panel of [0, PANEL]) {
    // Wide again, as the round before ended at 375, before the panel is opened.
    await page.setViewportSize({ width: 1366, height: 800 });
    if (panel > 0) await page.getByRole('button', { name: 'Pages and layers' }).click();
    // With the panel open, widths up to 480 are left out: 507 is the narrowest, with 187 left for
    // the canvas.
    for (const width of [1366, 1194, 1024, 768, 560, 507, 375].filter(
      (each) => each > 1.5 * panel,
    )) {
      await page.setViewportSize({ width, height: 800 });
      await page.waitForTimeout(600);
      found[`${width} - ${panel}`] = await outOfReach(page, width - panel);
    }
  }
  // Compares whole entries, so a failure names the width, the panel and the buttons.
  expect(Object.entries(found).filter(([, names]) => names.length > 0)).toEqual([]);
  expect([...maya.errors, ...errors]).toEqual([]);
});

test('an invitation can be read in a narrow window', async () => {
  const { page, errors } = await openSharedBoard('maya@harbour.example');
  const ines = await openSharedBoard('ines@harbour.example');
  await ines.page.setViewportSize({ width: 375, height: 800 });
  await page.getByRole('button', { name: 'Maya Lindqvist (You)' }).click();
  await page.getByRole('menuitem', { name: 'Ask everyone to follow me' }).click();
  const text = ines.page.getByText('asks everyone to follow');
  // Text that is cut off still counts in full in scrollWidth, which then exceeds the visible
  // width.
  const isCut = await text.evaluate(({ scrollWidth, clientWidth }) => scrollWidth > clientWidth);
  expect(isCut).toBe(false);
  expect([...ines.errors, ...errors]).toEqual([]);
});
