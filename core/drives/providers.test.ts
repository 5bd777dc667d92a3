/*
 * Runs the drives against one simulated device that the tests share: a test opens a drive on it,
 * puts files straight into its store and checks what the drive makes of them. The cases cover
 * searching, opening as PDF, small pictures, team and shared folders, name clashes and failing
 * answers. Faults set on the device are cleared after each test, so that they don't leak into the
 * next.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { drawLandscape } from '../../service/pictures/landscapes';
import type { NewItem } from '../../service/records/drive-files';
import { readBlobAsString } from '../base/files/read-blob';
import { type Dir, RFile, RImageFile } from '../model/drives/entries';
import { type ProviderApp, providerApps } from '../model/drives/providers';
import { GoogleSearch } from './image-search/google-search';
import { startDevice } from './testing';

// Waits end at once, so code that pauses before another try doesn't slow the tests down.
vi.mock('../base/async/delay', () => ({ delay: async () => {} }));

/** Only what the drives need of the platform's. */
class FileReader {
  result = '';
  onload = () => {};
  async readAsDataURL(blob: Blob) {
    const bytes = Buffer.from(await blob.arrayBuffer());
    // The result has to be there before onload is called, because the handler gets no event and
    // can only read it from the reader.
    this.result = `data:${blob.type};base64,${bytes.toString('base64')}`;
    this.onload();
  }
}

let device: Awaited<ReturnType<typeof startDevice>>;
beforeAll(async () => {
  for (const level of ['debug', 'info', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
  vi.stubGlobal('FileReader', FileReader);
  device = await startDevice();
});
afterAll(() => device.close());
afterEach(() => device.faults.clear());

/**
 * The content defaults to the bytes of the name, so a test can recognise a file by its text. As
 * the extra fields are spread last, an explicit "bytes: undefined" removes the content, which is
 * how the tests below make folders.
 */
const file = (name: string, more: Partial<NewItem> = {}): NewItem => ({
  name,
  parentId: '',
  bytes: Buffer.from(name),
  ...more,
});

async function filesIn(open: ReturnType<typeof device.open>, dir: Dir = open.drive.rootDir) {
  const { files, pageToken } = await open.drive.opendir(dir);
  // When the first page carries a token, the result is the second page alone, not both together,
  // and a third is not read.
  return pageToken ? (await open.drive.opendir(dir, { pageToken })).files : files;
}

const contentOf = async (entry?: Dir | RFile) =>
  entry instanceof RFile ? readBlobAsString((await entry.open()).blob) : '';

test.each(Object.values(providerApps))('a keyword on %s may hold a quote', async (provider) => {
  const open = device.open(provider, { keyword: "mia's" });
  for (const name of ["Mia's plan.pdf", 'Plan.pdf']) {
    open.files.add(file(name, { type: 'application/pdf' }));
  }
  expect((await filesIn(open)).map(({ name }) => name)).toEqual(["Mia's plan.pdf"]);
});

test.each<[ProviderApp, string]>([
  ['dropbox', 'slides.pptx'],
  ['onedrive', 'slides.pptx'],
  ['google', 'Notes'],
])('%s opens %s as a PDF', async (provider, name) => {
  const open = device.open(provider);
  open.files.add(file(name, { type: 'application/vnd.google-apps.document' }));
  open.files.add(file('movie.mp4', { type: 'video/mp4' }));
  // With the types blank, OneDrive has only the names to tell the slides from the film, which must
  // not be listed.
  if (provider === 'onedrive') for (const item of open.files.items) item.type = '';
  const entries = await filesIn(open);
  expect(entries.map((entry) => entry.name)).toEqual([name]);
  expect(await contentOf(entries[0])).toMatch(/^%PDF/);
});

test.each(Object.values(providerApps))('pictures on %s have a small one', async (provider) => {
  const open = device.open(provider);
  const bytes = drawLandscape('winter');
  open.files.add(file('a.png', { bytes, type: 'image/png' }));
  // Its bytes are just the text "broken.png", so no small picture can be drawn from them. A
  // missing one or a web link is accepted below, but not a data URL.
  open.files.add(file('broken.png', { type: 'image/png' }));
  const [picture, broken] = (await filesIn(open)) as RFile[];
  expect(picture).toBeInstanceOf(RImageFile);
  expect(await picture?.thumbnail_url).toMatch(/^(data:|http)/);
  expect((await broken?.thumbnail_url) ?? 'none').toMatch(/^(none|http)/);
});

test("a team's files can be opened, changed and deleted", async () => {
  const open = device.open('google', { driveMode: 'team_drive' });
  open.files.teamDrives.set('studio', 'Harbour Studio');
  open.files.add(file('plan.pdf', { parentId: 'studio', type: 'application/pdf' }));
  const [studio] = await filesIn(open);
  const [plan] = await filesIn(open, studio as Dir);
  expect(await contentOf(plan)).toBe('plan.pdf');
  const id = plan?.id ?? '';
  await open.drive.updatefile(id, { name: 'new.pdf' });
  // The copy is made before the original is deleted, so exactly one item, the one with the copy's
  // id, must remain.
  const copyId = await open.drive.copyfile('studio', id, 'copy.pdf');
  await open.drive.deletefile(id);
  expect(open.files.items.map((item) => item.id)).toEqual([copyId]);

  const search = device.open('google', { keyword: 'plan' });
  search.files.teamDrives.set('studio', 'Harbour Studio');
  search.files.add(file('plan.pdf', { parentId: 'studio', type: 'application/pdf' }));
  // No drive mode is given here: a search by keyword has to find files on team drives too.
  expect(await filesIn(search)).toHaveLength(1);
});

test('folders of others are read from the drive on which they lie', async () => {
  const open = device.open('onedrive', { driveMode: 'shared_with_me' });
  const { id } = open.files.add(file('Theirs', { bytes: undefined, sharedAt: 1 }));
  open.files.add(file('map.pdf', { parentId: id }));
  const [folder] = await filesIn(open);
  const [map] = await filesIn(open, folder as Dir);
  expect(await contentOf(map)).toBe('map.pdf');
});

test('a folder that Box has already is taken as it is, a file of that name is not', async () => {
  const { drive, files } = device.open('box');
  const folder = { id: '', name: 'plim', contentType: 'application/dir', blob: new Blob([]) };
  const { id } = files.add(file('Plim', { bytes: undefined }));
  // "plim" and "Plim" differ only in case, and still the id of the existing folder must come back
  // instead of an error.
  expect(await drive.savefile('0', folder)).toMatchObject({ id });
  files.add(file('boards'));
  await expect(drive.savefile('0', { ...folder, name: 'boards' })).rejects.toThrow('identifier');
});

test('what Box has not ready yet is no file, whatever comes in its place', async () => {
  const open = device.open('box');
  open.files.add(file('a.png'));
  const [picture] = await filesIn(open);
  // Set only after the listing, so that the fault meets the opening and the small picture, not the
  // search for the file.
  device.faults.add({ kind: 'unready', path: '/drives/box/*', method: 'GET', left: undefined });
  await expect(contentOf(picture)).rejects.toThrow('no content');
  expect(await (picture as RFile).thumbnail_url).toBeNull();
});

test('a page that tells of a failure is no picture from the web', async () => {
  const drive = new GoogleSearch({ provider: 'search' });
  const url = `${device.url}/nothing/here.png`;
  const picture = { api: drive, id: '1', name: 'a', contentType: 'image/png', size: 1, url };
  // The address answers with an error page; its body must not be handed on as the picture's
  // content.
  await expect(new RFile(picture).open()).rejects.toThrow('404');
});
