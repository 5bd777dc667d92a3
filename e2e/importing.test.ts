/*
 * Brings content onto boards from paper sizes, templates, a PDF, the clipboard, a drive and an
 * image search. The tests open a home or an empty canvas, go through the dialog, and then judge by
 * what the board shows, by how many requests were made and by how many steps can be undone. Two of
 * them shape the answers or the data themselves, to get a very long folder and a broken photo.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { expectAccessible } from './accessibility.ts';
import { expectSeenBy } from './canvas.ts';
import { closeBrowser, type Device, openBrowser, openDevice } from './device.ts';
import { boardCalled, newCanvas } from './home.ts';
import { signInByMail } from './sign-in.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

/** Somebody whose boards no other test counts on. */
async function openHome(email = 'leila@fieldnote.example'): Promise<Device> {
  const tablet = await openDevice('ipad');
  await signInByMail(tablet, email);
  await tablet.page.getByRole('button', { name: 'Your account' }).waitFor();
  return tablet;
}

const goHome = (page: Page) => page.getByRole('button', { name: 'Back to the canvases' }).click();

async function chooseTab(page: Page, name: string): Promise<void> {
  await page.getByRole('button', { name: 'New canvas' }).first().click();
  await page.getByRole('tab', { name, exact: true }).click();
}

test('canvases begin from a paper size, a template and a PDF', async () => {
  const { page, errors } = await openHome();
  await page.getByRole('button', { name: 'New canvas' }).first().click();
  // Moves the pointer from the button just clicked to the dialog's heading before the page is
  // checked.
  await page.getByRole('heading', { name: 'New canvas' }).hover();
  await expectAccessible(page);
  await page.getByRole('button', { name: 'A4' }).click();
  await page.getByRole('heading', { name: 'Untitled' }).waitFor();
  await goHome(page);

  // The size is among the recent ones because the canvas before was made with it, so the order of
  // these steps matters.
  await chooseTab(page, 'Recent');
  await page.getByRole('button', { name: 'A4' }).waitFor();
  await page.getByRole('tab', { name: 'Templates', exact: true }).click();
  // Part of the name is enough for the search: “Mind M” has to find “Mind map”, whatever the case.
  await page.getByPlaceholder('Type keyword').fill('Mind M');
  await page.getByRole('button', { name: 'Mind map', exact: true }).click();
  await page.getByRole('heading', { name: 'Mind map' }).waitFor();
  await goHome(page);

  await chooseTab(page, 'Presentations');
  await page.getByRole('button', { name: 'Import PDF' }).click();
  await page.getByRole('button', { name: 'Harbour walk.pdf' }).click();
  // One is the A4 canvas from above and the other comes from the PDF; neither was given a name.
  // The import takes a while, hence the polling.
  await expect.poll(() => boardCalled(page, 'Untitled').count()).toBe(2);
  // The first of the two must be the imported one. The page count below confirms it, as the PDF
  // has 3 pages.
  await boardCalled(page, 'Untitled').first().click();
  await page.getByRole('button', { name: 'Pages and layers' }).waitFor();
  await page.getByText('1 / 3').waitFor();
  expect(errors).toEqual([]);
});

const openDialog = (page: Page) => page.getByRole('button', { name: 'Insert' }).click();
const dialogCloses = (page: Page) => page.getByRole('dialog').waitFor({ state: 'detached' });

/** How often something can be undone until the canvas is as it was when it was opened. */
async function countSteps(page: Page): Promise<number> {
  const undo = page.getByRole('button', { name: 'Undo' });
  for (let steps = 0; ; steps += 1) {
    if (await undo.isDisabled()) return steps;
    await undo.click();
  }
}

async function openDropbox({ page, context }: Pick<Device, 'page' | 'context'>) {
  // Waiting for the new page starts together with the click. If it started afterwards, a page that
  // opens quickly would be missed.
  const [consent] = await Promise.all([
    context.waitForEvent('page'),
    page.getByRole('button', { name: 'Dropbox' }).click(),
  ]);
  await consent.getByRole('button', { name: 'Allow', exact: true }).click();
}

test('a folder of many pictures asks only for those near the ones in sight', async () => {
  const { page, context } = await openHome('jonas@fieldnote.example');
  await newCanvas(page);
  await page.getByRole('heading', { name: 'Untitled' }).waitFor();
  // The true answer is fetched and only its entries are replaced, so the other fields of the list
  // stay as the service sends them.
  await context.route('**/2/files/list_folder', async (route) => {
    const response = await route.fetch();
    const { entries, ...list } = await response.json();
    const file = entries.find(({ name }: { name: string }) => name === 'Welcome.pdf');
    const pictures = Array.from({ length: 300 }, (_, number) => {
      const name = `Photo ${number}.png`;
      // Each picture copies the entry of a real file and changes only what must differ: the id,
      // the name and the paths. They run from “Photo 0.png” to “Photo 299.png”.
      return {
        ...file,
        id: `id:${number}`,
        name,
        path_lower: `/${name}`,
        path_display: `/${name}`,
      };
    });
    await route.fulfill({ response, json: { ...list, entries: pictures } });
  });
  let asked = 0;
  await context.route('**/2/files/get_thumbnail_v2', async (route) => {
    // Only POST counts, since a browser may send an OPTIONS request ahead of it, which would count
    // a picture twice. Every request is then aborted; the test needs the number and not the
    // pictures.
    if (route.request().method() === 'POST') asked += 1;
    await route.abort();
  });
  await openDialog(page);
  await page.getByRole('tab', { name: 'Files' }).click();
  await openDropbox({ page, context });
  await page.getByRole('radio', { name: 'Photo 1.png' }).waitFor();
  // Gives requests for pictures far away time to show up, as a count taken at once would be low in
  // any case.
  await page.waitForTimeout(3000);
  // Some must be asked for, or the upper limit would hold for a list that loads nothing. The limit
  // is half of the 300.
  expect(asked).toBeGreaterThan(0);
  expect(asked).toBeLessThan(150);
});

test('a photo of which only a part is there is told of, and stays off the board', async () => {
  const { page } = await openHome();
  await newCanvas(page);
  await page.getByRole('heading', { name: 'Untitled' }).waitFor();
  // The photo is made and pasted within the page, because a blob and its clipboard data exist only
  // there.
  await page.evaluate(async () => {
    const photo = new OffscreenCanvas(800, 600);
    photo.getContext('2d')?.fillRect(0, 0, 400, 600);
    const file = await photo.convertToBlob({ type: 'image/jpeg' });
    const clipboardData = new DataTransfer();
    // The first half of the bytes keeps the beginning of a JPEG and its type, so it passes for a
    // picture until it's decoded.
    clipboardData.items.add(new File([file.slice(0, file.size / 2)], '', { type: file.type }));
    document.body.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true }));
  });
  await page.getByText('This picture can’t be read').waitFor();
  // With nothing to undo, the photo left no trace on the board, not even for a moment that was
  // taken back.
  expect(await countSteps(page)).toBe(0);
});

test('pictures of a drive and of the image search come onto the open board', async () => {
  const { page, context, errors } = await openHome();
  await newCanvas(page);
  await page.getByRole('heading', { name: 'Untitled' }).waitFor();
  let downloads = 0;
  // Listens from before the import, so that no download goes uncounted.
  page.on('response', (response) => {
    if (response.url().endsWith('/files/download')) downloads += 1;
  });

  // One page both acts and is watched here: its own canvas must change by the time the dialog has
  // closed.
  await expectSeenBy(page, async () => {
    await openDialog(page);
    await page.getByRole('tab', { name: 'Files' }).click();
    await openDropbox({ page, context });
    await page.getByRole('radio', { name: 'Welcome.pdf' }).waitFor();
    await expectAccessible(page);
    await page.getByPlaceholder('Search Dropbox').fill('png');
    // Until this is pressed the files are radios, of which one can be chosen; afterwards they are
    // checkboxes.
    await page.getByRole('checkbox', { name: 'Choose several pictures' }).click();
    for (const name of ['Dunes.png', 'Forest path.png', 'Winter trip.png']) {
      await page.getByRole('checkbox', { name }).click();
    }
    await page.getByRole('button', { name: 'Import' }).click();
    await dialogCloses(page);
  });
  await expect.poll(() => downloads).toBe(3);

  await expectSeenBy(page, async () => {
    await openDialog(page);
    // The dialog opens on the drive that was browsed last.
    await page.getByRole('button', { name: 'Cancel' }).click();
    await page.getByRole('tab', { name: 'Pictures' }).click();
    // The image search lives in a frame of its own, while the progress bar and the dialog belong
    // to the page around it.
    const search = page.frameLocator('iframe');
    await search.getByRole('checkbox', { name: 'night' }).waitFor();
    // The result is ticked only after the loading has ended.
    await page.getByRole('progressbar').waitFor({ state: 'detached' });
    await search.getByRole('checkbox', { name: 'night' }).check();
    await search.getByRole('button', { name: 'Insert' }).click();
    await dialogCloses(page);
  });
  // Three pictures from the drive and one from the search: each is a step of its own, even those
  // imported together.
  expect(await countSteps(page)).toBe(4);
  expect(errors).toEqual([]);
});
