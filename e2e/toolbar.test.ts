/*
 * Tries the pen toolbar of a shared board in a browser. Pens are set and drawn with, then brushes
 * are dragged to another place or out of the bar, and the outcome is compared after a reload and
 * on a board opened again for the same user. The helpers work with the mouse at fixed places of
 * the page and read colours back from its pixels, so they depend on where things lie. Each test
 * ends by checking that the pages reported no errors.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { drag, expectLook, pixelsOf } from './canvas.ts';
import { closeBrowser, openBrowser } from './device.ts';
import { centreOf, Fingers } from './fingers.ts';
import { openSharedBoard } from './shared-board.ts';
import { takeTool } from './toolbar.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

/** Where the brushes lie, also when pulled out. Icons below them may be smoothed anew each time. */
const BRUSHES = { x: 0, y: 200, width: 100, height: 245 };

/** Sets the pen whose editor is open. */
async function setPen(page: Page, ...choices: readonly string[]) {
  // Clicked in the order given. The whole name must match, as 'Thick' would otherwise also find
  // 'Very thick'.
  for (const name of choices) await page.getByRole('radio', { name, exact: true }).click();
  await page.getByRole('button', { name: 'Close' }).click();
}

/** The colour and height of a level line that is drawn now. */
async function inkOfLine(page: Page, y: number) {
  await drag(page, [
    [500, y],
    [900, y],
  ]);
  await page.mouse.up();
  // One pixel wide and 50 high across the middle of the line: for y = 790 it covers 765 to 814,
  // which puts the line itself in row 25.
  const column = { x: 700, y: y - 25, width: 1, height: 50 };
  await page.waitForTimeout(300);
  const pixels = await pixelsOf(page, column);
  // Each pixel takes four values, of which the first three are kept: row 25 is read from 100 to
  // 102.
  const rows = Array.from({ length: column.height }, (_, row) => [
    ...pixels.slice(4 * row, 4 * row + 3),
  ]);
  // One channel below 230 makes a row count as ink. White rows drop out, while a pale marker still
  // counts.
  const width = rows.filter((channels) => channels.some((channel) => channel < 230)).length;
  return { color: rows[25], width };
}

const brushes = (page: Page) => page.getByTestId(/^canvas_toolbar_brush_/);
/**
 * The names come in document order, which is how the tests read the arrangement.
 */
const brushNames = async (page: Page) =>
  Promise.all((await brushes(page).all()).map((brush) => brush.getAttribute('aria-label')));

/** Holds a brush until it comes along, and lets it go so far below. */
async function dragBrush(page: Page, at: number, below: number) {
  const box = await brushes(page).nth(at).boundingBox();
  const [x, y] = [30, (box?.y ?? 0) + (box?.height ?? 0) / 2];
  // Listening starts before the drag, since an answer that came earlier would be missed and the
  // wait would run out.
  const saved = page.waitForResponse(/users\/preference/);
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.waitForTimeout(400);
  await page.mouse.move(x, y + below, { steps: 8 });
  await page.mouse.up();
  await saved;
}

test('pens of one’s own draw as they are set, and stay as they were arranged', async () => {
  const { page, errors } = await openSharedBoard('ines@harbour.example');
  await takeTool(page, 'Pen');
  // The eraser is at 0, so 1 is the first pen.
  await brushes(page).nth(1).click();
  await setPen(page, 'Blue', 'Very thick');
  const blue = await inkOfLine(page, 790);

  const add = page.getByRole('button', { name: 'Add a pen' });
  await add.click();
  await setPen(page, 'Marker', 'Green', 'Medium');
  const green = await inkOfLine(page, 840);

  await add.click();
  await setPen(page, 'Pen', 'Red', 'Medium');
  const red = await inkOfLine(page, 890);

  expect(blue.color).toEqual([0x15, 0x86, 0xf8]);
  expect(red.color).toEqual([0xe8, 0x48, 0x38]);
  // White shines through a marker.
  const [r = 0, g = 0, b = 0] = green.color ?? [];
  // Compared in tens, which leaves some room for blending: 17 stands for 165 to 174.
  expect([r, g, b].map((channel) => Math.round(channel / 10))).toEqual([17, 22, 19]);
  expect(blue.width).toBeGreaterThan(2 * red.width);
  expect(green.width).toBeGreaterThan(2 * red.width);

  expect(await brushNames(page)).toEqual(['Eraser', 'Pen', 'Marker', 'Marker', 'Pen']);
  // The last brush, a pen, goes up past both markers. That makes the brush at 3 a marker, which is
  // then pulled out of the bar, so five names become four.
  await dragBrush(page, 4, -140);
  await dragBrush(page, 3, 200);
  expect(await brushNames(page)).toEqual(['Eraser', 'Pen', 'Pen', 'Marker']);

  // Every picture is taken with the same tool in hand and the pointer outside the compared area,
  // so that a chosen or hovered brush makes no difference.
  const putEraserInHand = async (tablet: Page) => {
    await takeTool(tablet, 'Eraser');
    await tablet.mouse.move(700, 40);
  };
  await putEraserInHand(page);
  await page.waitForTimeout(500);
  const look = await pixelsOf(page, BRUSHES);
  await page.reload();
  await putEraserInHand(page);
  await expectLook(page, look, BRUSHES);

  const second = await openSharedBoard('ines@harbour.example');
  await putEraserInHand(second.page);
  await expectLook(second.page, look, BRUSHES);
  expect([...errors, ...second.errors]).toEqual([]);
});

test('all tools and their kinds can be reached in a low window', async () => {
  const { page, errors } = await openSharedBoard('ines@harbour.example');
  const height = 480;
  await page.setViewportSize({ width: 1024, height });
  await takeTool(page, 'Note');
  // An element that isn't visible has no box. The answer is then null, which is not true either,
  // so the poll goes on.
  const isWithin = async () => {
    const box = await page.getByRole('radio').last().boundingBox();
    return box && box.y + box.height <= height;
  };
  await expect.poll(isWithin).toBe(true);

  await takeTool(page, 'Pen');
  const pen = await centreOf(brushes(page).nth(1));
  const finger = await Fingers.on(page);
  await finger.press(1, { ...pen, x: 30 });
  await finger.move(1, { x: 30, y: pen.y - 70 });
  await finger.lift(1);
  // The finger went up by 70, so the bar has scrolled once the same brush lies higher than where
  // it was touched.
  await expect.poll(async () => (await centreOf(brushes(page).nth(1))).y).toBeLessThan(pen.y);
  expect(errors).toEqual([]);
});
