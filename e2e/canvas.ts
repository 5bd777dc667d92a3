import { createCanvas, loadImage } from '@napi-rs/canvas';
import type { Page } from 'playwright-core';
import { expect } from 'vitest';

/** The part of the window that the toolbar and what opens beside it leave free. */
const PAGE = { x: 400, y: 80, width: 966, height: 840 };

/** Colours that differ less than this look alike. */
const TOLERANCE = 40;

/** They come and go by themselves. */
const WITHOUT_NOTICES = '#plim-toast-window { opacity: 0 !important }';

/** What the page of the board, or another part of the window, looks like now, or would in this style. */
export async function pixelsOf(page: Page, area = PAGE, style = ''): Promise<Uint8ClampedArray> {
  const image = await loadImage(
    await page.screenshot({ clip: area, style: WITHOUT_NOTICES + style }),
  );
  const context = createCanvas(area.width, area.height).getContext('2d');
  context.drawImage(image, 0, 0);
  return context.getImageData(0, 0, area.width, area.height).data;
}

export const differenceOf = (a: Uint8ClampedArray, b: Uint8ClampedArray): number =>
  a.reduce((count, value, at) => count + (Math.abs(value - (b[at] ?? 0)) > TOLERANCE ? 1 : 0), 0);

/** Waits until both tablets show the same. */
export const expectSameLook = (one: Page, other: Page) =>
  expect
    .poll(async () => differenceOf(await pixelsOf(one), await pixelsOf(other)), { timeout: 10_000 })
    .toBe(0);

/** Waits until the tablet shows again what it showed then. */
export const expectLook = (page: Page, look: Uint8ClampedArray, area = PAGE) =>
  expect
    .poll(async () => differenceOf(look, await pixelsOf(page, area)), { timeout: 10_000 })
    .toBe(0);

/** Does something, and waits until it is seen on another device. */
export async function expectSeenBy(
  other: Page,
  work: () => Promise<void>,
  area = PAGE,
): Promise<void> {
  const before = await pixelsOf(other, area);
  await work();
  await expect
    .poll(async () => differenceOf(before, await pixelsOf(other, area)), { timeout: 10_000 })
    .toBeGreaterThan(100);
}

/** Moves the mouse along these points while it is held. */
export async function drag(page: Page, points: readonly (readonly [number, number])[]) {
  const [first = [0, 0], ...others] = points;
  await page.mouse.move(...first);
  await page.mouse.down();
  for (const point of others) await page.mouse.move(...point, { steps: 5 });
}
