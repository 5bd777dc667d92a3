/*
 * Drives the panel of pages, layers and presentations, and the tour of the home, as a user with a
 * tablet would. Controls are found by their accessible names, so a changed label breaks a step
 * here. Helpers open the panel, choose from the menus and read the list of pages; what is drawn is
 * compared by its pixels within one fixed part of the window. Changes take a moment to show, so
 * results are polled, and a fixed pause stands where a movement must end first.
 */
import type { Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { expectAccessible } from './accessibility.ts';
import { drag, expectLook, pixelsOf } from './canvas.ts';
import { closeBrowser, closeDevices, openBrowser, openDevice } from './device.ts';
import { centreOf } from './fingers.ts';
import { newCanvas } from './home.ts';
import { openSharedBoard } from './shared-board.ts';
import { signInByMail } from './sign-in.ts';
import { takeTool } from './toolbar.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);
// Who still presents would be told of on the next one's canvas.
afterEach(closeDevices);

/** What the toolbar and an open panel leave free of the page. */
const BETWEEN = { x: 400, y: 80, width: 600, height: 840 };

/**
 * Comes back only when the panel shows its tabs, so a test can act in it at once. The limit of ten
 * seconds is set after the board was opened and holds for the later steps alone.
 */
async function openPanel() {
  const tablet = await openSharedBoard('maya@harbour.example');
  const { page } = tablet;
  page.setDefaultTimeout(10_000);
  await press(page, 'Pages and layers');
  await page.getByRole('tab', { name: 'Pages' }).waitFor();
  return tablet;
}

/**
 * With a string the whole name must fit, or "Delete" would also find longer names, and a click
 * that fits several buttons fails. A regular expression is matched as it is.
 */
const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).click();

/** The cards of pages, by where they stand. */
async function pageNames(page: Page): Promise<string[]> {
  // A name starts with the number of the page and a dot, so "2." is a page without a name. The
  // call takes the cards that are there at this moment and doesn't wait for others.
  const cards = await page.getByRole('button', { name: /^\d+\./ }).all();
  const names = await Promise.all(cards.map((card) => card.getAttribute('aria-label')));
  // Sorted by number and not as text, which would put "10." before "2.".
  return names
    .map((name) => name ?? '')
    .sort((a, b) => Number.parseInt(a, 10) - Number.parseInt(b, 10));
}
/**
 * Reads the list anew until it fits, since the cards follow a click with some delay.
 */
const expectPages = (page: Page, names: readonly string[]) =>
  expect.poll(() => pageNames(page)).toEqual(names);

/**
 * The menus are counted from 0 in the order of the document, so 0 is the menu of the first card.
 */
async function choose(page: Page, menuOf: number, entry: string) {
  await page.getByRole('button', { name: 'Menu' }).nth(menuOf).click();
  await page.getByRole('menuitem', { name: entry, exact: true }).click();
}

/**
 * The entry of the menu and the field that it opens bear the same label, so one text finds both.
 */
async function rename(page: Page, menuOf: number, entry: string, name: string) {
  await choose(page, menuOf, entry);
  await page.getByRole('textbox', { name: entry }).fill(name);
  await page.keyboard.press('Enter');
}

test('pages are added, copied, named, moved and deleted', async () => {
  const { page, errors } = await openPanel();
  await rename(page, 0, 'Add name', 'Summer');
  await expectPages(page, ['1. Summer']);
  await choose(page, 0, 'Add page below');
  await expectPages(page, ['1. Summer', '2.']);
  await rename(page, 1, 'Add name', 'Winter');
  // The copy stands right below its original and bears its name, which moves Winter from 2 to 3.
  await choose(page, 0, 'Duplicate');
  await expectPages(page, ['1. Summer', '2. Summer', '3. Winter']);

  // The cards are on their way to their places.
  await page.waitForTimeout(500);
  // A point within the card, 60 pixels from its left and upper edges.
  const card = async (name: string) => {
    const box = await page.getByRole('button', { name, exact: true }).boundingBox();
    return [(box?.x ?? 0) + 60, (box?.y ?? 0) + 60] as const;
  };
  const [from, to] = [await card('3. Winter'), await card('1. Summer')];
  // First 30 pixels up, then to 20 above the point on the first card. Let go there, Winter becomes
  // 1 and both Summers move down by one.
  await drag(page, [from, [from[0], from[1] - 30], [to[0], to[1] - 20]]);
  await page.mouse.up();
  await expectPages(page, ['1. Winter', '2. Summer', '3. Summer']);

  // Winter is the first card by now. The entry of the menu only asks; the button of the same name
  // confirms.
  await choose(page, 0, 'Delete');
  await press(page, 'Delete');
  const left = ['1. Summer', '2. Summer'];
  await expectPages(page, left);
  // The new order must have been kept, and not just be shown by the open panel.
  await page.reload();
  await press(page, 'Pages and layers');
  await expectPages(page, left);

  // What the panel covers in the whole window can't be reached by keyboard either.
  const takesFocus = () =>
    page.evaluate(() => {
      // An element that is hidden or inert doesn't take the focus, which then stays elsewhere. A
      // missing button would give false as well, but the last check, with the panel closed,
      // expects true again.
      const wayHome = document.querySelector<HTMLElement>('[aria-label="Back to the canvases"]');
      wayHome?.focus();
      return document.activeElement === wayHome;
    });
  expect(await takesFocus()).toBe(true);
  await press(page, 'Show in the whole window');
  await expect.poll(takesFocus).toBe(false);
  await press(page, 'Close');
  await expect.poll(takesFocus).toBe(true);
  expect(errors).toEqual([]);
});

test('the panel opens where the page on show stands among many', async () => {
  const tablet = await openDevice('ipad');
  const { page, errors } = tablet;
  await signInByMail(tablet, 'maya@harbour.example');
  await newCanvas(page);
  await press(page, 'Pages and layers');
  await page.setViewportSize({ width: 1366, height: 400 });
  const count = page.getByText(/^1\/\d$/);
  for (let pages = 2; pages <= 5; pages += 1) {
    await choose(page, 0, 'Add page below');
    await expect.poll(() => count.textContent()).toBe(`1/${pages}`);
  }
  // With another panel in its place, the list begins anew.
  await press(page, 'Comments');
  await page.waitForTimeout(500);
  await press(page, 'Comments');
  // Four turns lead from page 1 to page 5, whose card is looked for below.
  for (let turned = 0; turned < 4; turned += 1) {
    // Two presses at once are one.
    await page.waitForTimeout(500);
    await press(page, 'Next page');
  }
  const card = page.getByRole('button', { name: '5.', exact: true });
  const place = async () => (await card.boundingBox())?.y;
  // The first round opens the panel with nothing in its place, the second while the comments are
  // there.
  for (const before of ['nothing', 'comments']) {
    if (before === 'comments') await press(page, 'Comments');
    await page.waitForTimeout(500);
    await press(page, 'Pages and layers');
    await expect.poll(place).toBeGreaterThan(0);
    // A card that is scrolled out of sight has a box too, so its upper edge must be within the 400
    // pixels of the window.
    expect(await place()).toBeLessThan(400);
  }
  expect(errors).toEqual([]);
});

test('a presentation goes through the frames that were made for it', async () => {
  const { page, errors } = await openPanel();
  await page.getByRole('tab', { name: 'Presentation' }).click();
  await press(page, 'Add a frame');
  await page.getByText('Move the canvas to what the frame is to show').waitFor();
  // Where the way home was a moment ago.
  await page.mouse.click(30, 30);
  // The wheel turns what is under the mouse, which was just at the corner.
  await page.mouse.move(700, 500);
  await page.mouse.wheel(0, 400);
  await press(page, 'Set');
  await page.getByRole('button', { name: 'Pan' }).waitFor();

  await page.getByRole('button', { name: 'None' }).first().click();
  await page.getByRole('menuitem', { name: 'Push' }).click();
  await page.getByRole('radio', { name: 'Upwards' }).click();
  await expectAccessible(page);
  await page.keyboard.press('Escape');
  // The button that said "None" now bears the name of the chosen transition.
  await page.getByRole('button', { name: 'Push' }).waitFor();

  await page.getByRole('button', { name: 'Present', exact: true }).last().click();
  await press(page, 'Next frame');
  // The pixels are taken just once, so the transition must be over by then.
  await page.waitForTimeout(1500);
  const whole = await pixelsOf(page, BETWEEN);
  await press(page, 'Previous frame');
  await page.waitForTimeout(1500);
  // If both frames looked the same, the comparison after the next step would prove nothing.
  expect(await pixelsOf(page, BETWEEN)).not.toEqual(whole);
  await press(page, 'Next frame');
  await expectLook(page, whole, BETWEEN);
  expect(errors).toEqual([]);
});

test('what is drawn on a layer goes and comes with it', async () => {
  const { page, errors } = await openPanel();
  await press(page, 'Layers');
  await page.getByRole('heading', { name: 'Layer' }).waitFor();
  await takeTool(page, 'Pen');
  // Taken before there is a second layer: this is what must come back when that layer is hidden.
  const before = await pixelsOf(page, BETWEEN);
  await press(page, 'Add a layer');
  await expect.poll(() => page.getByRole('button', { name: 'Visibility' }).count()).toBe(2);
  await drag(page, [
    [450, 600],
    [700, 700],
    [950, 600],
  ]);
  await page.mouse.up();
  await page.waitForTimeout(500);
  const drawn = await pixelsOf(page, BETWEEN);
  // The first of the two switches is that of the new layer, which has the stroke.
  const eye = page.getByRole('button', { name: 'Visibility' }).first();
  await eye.click();
  await expectLook(page, before, BETWEEN);
  await eye.click();
  await expectLook(page, drawn, BETWEEN);
  // A stroke that left no trace would pass both comparisons above.
  expect(drawn).not.toEqual(before);

  // Taken by its header, the small list stays under the finger.
  await press(page, 'Small list over the canvas');
  const header = page.getByText('Layer', { exact: true }).first();
  const at = await centreOf(header);
  await drag(page, [
    [at.x, at.y],
    [700, 400],
  ]);
  // Checked while the mouse is still down: the middle of the header must be where the finger is.
  await expect.poll(() => centreOf(header)).toEqual({ x: 700, y: 400 });
  await page.mouse.up();
  expect(errors).toEqual([]);
});

test('a new user is led through the home once', async () => {
  const tablet = await openDevice('ipad', '', { isUserNew: true });
  const { page, errors } = tablet;
  await signInByMail(tablet, 'maya@harbour.example');
  const card = (name: string | RegExp) => page.getByRole('dialog', { name }).waitFor();
  await card(/^Welcome/);
  await press(page, 'Show me');
  await card('Start here');
  for (const title of ['Your canvases', 'Start from a template', 'Keep things tidy']) {
    await press(page, 'Next');
    await card(title);
  }
  await press(page, 'Next');
  await page.getByRole('radio', { name: 'List' }).click();
  await expectAccessible(page);
  await press(page, 'Next');
  await press(page, 'Get started');
  // The card leaves before the tour is over.
  await page.waitForTimeout(500);
  await page.reload();
  await page.getByRole('button', { name: 'Your account' }).click();
  // Counting doesn't wait. The click before it does, and it would fail if a card still covered the
  // button.
  expect(await page.getByRole('dialog').count()).toBe(0);
  expect(errors).toEqual([]);
});

test('the narrowest window shows both ways to list canvases whole', async () => {
  const tablet = await openDevice('ipad', '', { isUserNew: true });
  const { page } = tablet;
  await signInByMail(tablet, 'maya@harbour.example');
  await page.getByRole('dialog', { name: /^Welcome/ }).waitFor();
  await page.setViewportSize({ width: 320, height: 800 });
  await press(page, 'Show me');
  await page.getByRole('dialog', { name: 'Start here' }).waitFor();
  await press(page, 'Next');
  const pictures = page.getByRole('dialog', { name: 'Grid or list?' }).locator('[viewBox$="112"]');
  // What follows takes the pictures that are there, so the last one has to be waited for.
  await pictures.last().waitFor();
  const areWhole = await pictures.evaluateAll((all) =>
    all.map((picture) => {
      // A picture is whole when its left and right edges lie within those of its parent.
      const [inner, outer] = [picture, picture.parentElement].map((each) =>
        each?.getBoundingClientRect(),
      );
      return inner && outer && inner.left >= outer.left && inner.right <= outer.right;
    }),
  );
  // Two values are expected, so a missing picture fails as well as one that is cut off.
  expect(areWhole).toEqual([true, true]);
});
