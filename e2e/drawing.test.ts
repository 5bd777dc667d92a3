/*
 * Draws, writes and pastes pictures on a shared board, and compares what two tablets show, mostly
 * by their pixels. Work is done on one page inside `expectSeenBy`, which waits until the other
 * page has changed, and `expectSameLook` then asks for the same picture on both. Some tests cut
 * one tablet's network or hold back a file, so that changes pile up on one side and have to be
 * merged later. Since the tool in hand can change the look, tools are taken before many of the
 * comparisons.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { drag, expectLook, expectSameLook, expectSeenBy, pixelsOf } from './canvas.ts';
import { closeBrowser, openBrowser, openDevice } from './device.ts';
import { boardCalled, newCanvas } from './home.ts';
import { Network } from './network.ts';
import { goToBoard } from './shared-board.ts';
import { takeTool } from './toolbar.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

/**
 * The network is taken hold of before the board is opened, so that it can be cut and restored
 * later without another reload.
 */
async function openBoard(email: string) {
  const tablet = await openDevice('ipad');
  const network = await Network.of(tablet.context);
  await goToBoard(tablet, email);
  return { ...tablet, network };
}

test('two people draw on one board, with and without the network', async () => {
  const maya = await openBoard('maya@harbour.example');
  const ines = await openBoard('ines@harbour.example');
  const [one, other] = [maya.page, ines.page];
  // `expectSeenBy` counts any change of the picture, so both boards must have finished loading
  // before the first stroke. Otherwise late content could pass for the stroke.
  await expectSameLook(one, other);

  await takeTool(one, 'Pen');
  await expectSeenBy(other, () =>
    drag(one, [
      [500, 850],
      [700, 750],
      [900, 850],
    ]),
  );
  await one.mouse.up();
  await expectSameLook(one, other);

  await takeTool(other, 'Note');
  await expectSeenBy(one, () => other.mouse.click(600, 400));
  await expectSeenBy(one, () => other.keyboard.type('Bring the tickets'));
  await takeTool(other, 'Select');
  await expectSeenBy(one, () =>
    drag(other, [
      [600, 340],
      [800, 600],
    ]),
  );
  await other.mouse.up();
  await takeTool(other, 'Pen');
  await expectSameLook(one, other);

  // Both draw while Maya is cut off, at different heights, 200 and 300. After the restore her line
  // must reach Ines, and the same look on both proves that Ines's line has come the other way,
  // too.
  await maya.network.cut();
  await takeTool(one, 'Pen');
  await drag(one, [
    [450, 200],
    [900, 200],
  ]);
  await one.mouse.up();
  await takeTool(other, 'Marker');
  await drag(other, [
    [450, 300],
    [900, 300],
  ]);
  await other.mouse.up();
  await expectSeenBy(other, () => maya.network.restore());
  await expectSameLook(one, other);

  await takeTool(one, 'Note');
  await expectSeenBy(other, () => one.mouse.click(870, 400));
  await expectSeenBy(other, () => one.keyboard.insertText('Back at ten'));
  // The picture is taken from Ines's tablet, which has the text over the network. Maya's page is
  // reloaded while she is still writing, and must come back to that same picture, while Ines's
  // must not change.
  const written = await pixelsOf(other);
  await one.reload();
  await expectLook(one, written);
  await expectLook(other, written);
  expect([...maya.errors, ...ines.errors]).toEqual([]);
});

test('what somebody draws while one is at home is on the page on the return', async () => {
  const maya = await openBoard('maya@harbour.example');
  const ines = await openBoard('ines@harbour.example');
  const [one, other] = [maya.page, ines.page];
  await expectSameLook(one, other);
  await one.getByRole('button', { name: 'Back to the canvases' }).click();
  await takeTool(other, 'Pen');
  // Here the tablet that draws is also the one watched, as Maya is at home and can't see the board
  // yet.
  await expectSeenBy(other, () =>
    drag(other, [
      [500, 650],
      [700, 550],
      [900, 650],
    ]),
  );
  await other.mouse.up();
  await one.getByRole('button', { name: 'Personal space' }).click();
  await one.getByRole('menuitem', { name: 'Harbour Studio' }).click();
  await one.getByRole('button', { name: 'Clients', exact: true }).click();
  await boardCalled(one, 'Ferry timetable').click();
  await one.getByRole('heading', { name: 'Ferry timetable' }).waitFor();
  await takeTool(one, 'Pen');
  await expectSameLook(one, other);
  expect([...maya.errors, ...ines.errors]).toEqual([]);
});

test('two people write on one note, and neither loses a word, even without the network', async () => {
  const maya = await openBoard('maya@harbour.example');
  const ines = await openBoard('ines@harbour.example');
  const pages = [maya.page, ines.page];
  // The key puts the cursor at the start or the end of the text, so that the two write at
  // different places.
  const write = async (page: Page, key: string, words: string) => {
    await page.keyboard.press(key);
    await page.keyboard.type(words);
  };
  const expectWords = async (words: string) => {
    for (const page of pages)
      await expect.poll(() => page.locator('textarea').inputValue()).toBe(words);
  };
  // Both click on the same spot, which opens the one note there for both.
  const open = async () => {
    for (const page of pages) await page.mouse.click(480, 480);
  };
  await takeTool(maya.page, 'Note');
  await takeTool(ines.page, 'Note');
  await expectSeenBy(ines.page, async () => {
    await maya.page.mouse.click(480, 480);
    await maya.page.keyboard.type('tea');
    await maya.page.keyboard.press('Escape');
  });

  await open();
  await write(maya.page, 'End', ' milk');
  await write(ines.page, 'Home', 'hot ');
  // From "tea", Maya makes "tea milk" and Ines puts "hot " before it. Both fields must arrive at
  // the merged text.
  await expectWords('hot tea milk');

  await maya.network.cut();
  // Apart from each other, Maya has "hot tea milk now" and Ines "No hot tea milk". Both leave the
  // note before the network returns, so the merged text is read from a note opened afresh.
  await write(maya.page, 'End', ' now');
  await write(ines.page, 'Home', 'No ');
  for (const page of pages) await page.keyboard.press('Escape');
  await expectSeenBy(ines.page, () => maya.network.restore());
  await open();
  await expectWords('No hot tea milk now');
  expect([...maya.errors, ...ines.errors]).toEqual([]);
});

/**
 * Makes a red PNG of 800 by 600 inside the page and hands it over in a paste event of its own
 * making, so the clipboard of the system isn't needed.
 */
async function pasteRedPicture(page: Page) {
  await page.evaluate(async () => {
    const canvas = new OffscreenCanvas(800, 600);
    const context = canvas.getContext('2d');
    if (context) context.fillStyle = '#ff0000';
    context?.fillRect(0, 0, 800, 600);
    const clipboardData = new DataTransfer();
    clipboardData.items.add(new File([await canvas.convertToBlob()], '', { type: 'image/png' }));
    document.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true }));
  });
}

async function isRedSeen(page: Page): Promise<boolean> {
  const pixels = await pixelsOf(page);
  const isRed = (at: number) => (pixels[at] ?? 0) > 240 && (pixels[at + 1] ?? 255) < 16;
  // Each pixel takes four values, red, green, blue and opacity, so pixel 3 starts at index 12.
  // More than 20,000 red pixels are asked for, about a fortieth of the 966 by 840 that are looked
  // at.
  const places = Array.from({ length: pixels.length / 4 }, (_, place) => 4 * place);
  return places.filter(isRed).length > 20_000;
}

test('a picture stays in sight while the service gets it, and if it never came back', async () => {
  const { page } = await openBoard('maya@harbour.example');
  const asked: string[] = [];
  // Requests for the board's files are noted and aborted. The picture on the screen must therefore
  // come from what the tablet already has, and the list must stay empty to the end.
  await page.context().route('**/v1/files/board/**', async (route) => {
    asked.push(route.request().url());
    await route.abort();
  });
  await takeTool(page, 'Select');
  const isSeen = () => isRedSeen(page);
  const uploaded = page.waitForResponse(/files\/file\?/);
  await pasteRedPicture(page);
  await expect.poll(isSeen).toBe(true);
  await uploaded;
  // For three seconds after the upload the picture is looked at again and again, as a short gap,
  // while the local picture gives way, would escape a single look.
  const end = Date.now() + 3000;
  while (Date.now() < end) expect(await isSeen()).toBe(true);
  expect(asked).toEqual([]);
});

test('the page follows whoever writes below the window, and touches hit what is seen there', async () => {
  const { page, errors } = await openBoard('maya@harbour.example');
  await takeTool(page, 'Text');
  // So near that there is room on the page below the window.
  await page.mouse.move(850, 750);
  await page.keyboard.down('Control');
  for (let step = 0; step < 8; step += 1) await page.mouse.wheel(0, -200);
  await page.keyboard.up('Control');
  await page.mouse.click(900, 900);
  const field = page.locator('textarea');
  // Twelve lines and "last" make 13, begun at a height of 900 in a window of 1024. They fit above
  // the lower edge only if the page moves up.
  await page.keyboard.insertText('one\n'.repeat(12));
  await page.keyboard.type('last');
  const box = await field.boundingBox();
  const bottom = (box?.y ?? 0) + (box?.height ?? 0);
  expect(bottom).toBeLessThan(1024);
  await page.keyboard.press('Escape');
  // Ten points above the lower edge of the field lies its last line. The field opens again there
  // only if touches are reckoned with the page's new position.
  await page.mouse.click(910, bottom - 10);
  expect(await field.inputValue()).toContain('last');
  expect(errors).toEqual([]);
});

test('nothing waits for a photo, which still comes to its canvas when another one is open', async () => {
  const maya = await openBoard('maya@harbour.example');
  const ines = await openBoard('ines@harbour.example');
  const [one, other] = [maya.page, ines.page];
  // The upload waits for this promise until `goOn` is called. The function is set at once, as a
  // promise runs its executor while it is being created.
  let goOn = () => {};
  const isReleased = new Promise<void>((resolve) => {
    goOn = resolve;
  });
  await maya.context.route(/files\/file\?/, async (route) => {
    await isReleased;
    await route.continue();
  });
  await takeTool(one, 'Select');
  // With the upload held back, Ines sees a change but, as checked below, no red yet. Maya's next
  // stroke must reach her all the same.
  await expectSeenBy(other, () => pasteRedPicture(one));
  await takeTool(one, 'Pen');
  await expectSeenBy(other, () =>
    drag(one, [
      [500, 850],
      [700, 900],
    ]),
  );
  await one.mouse.up();
  expect(await isRedSeen(other)).toBe(false);

  await one.getByRole('button', { name: 'Back to the canvases' }).click();
  await newCanvas(one);
  await one.getByRole('heading', { name: 'Untitled' }).waitFor();
  // The new canvas is open while the photo of the old one still waits. Letting it go must bring
  // the red to Ines's board, and then end the saving here.
  await one.getByText('Saving…').waitFor();
  goOn();
  await expect.poll(() => isRedSeen(other)).toBe(true);
  await one.getByText('Saved').waitFor();
  expect([...maya.errors, ...ines.errors]).toEqual([]);
});
