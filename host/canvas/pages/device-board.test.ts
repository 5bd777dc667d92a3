/*
 * Tests boards kept on the device along the whole way from an edit to the database and back, on a
 * fake IndexedDB that is imported first so that its globals are there for the rest. A test makes a
 * board through the store, opens its page through Pages, draws with page.edit and awaits settled
 * before it looks at what was stored. Calling start again stands for a restart: database, store
 * and pages are new, but the device name and the files stay. Files from another device are made by
 * makeNewer and brought in by createBoardFromPlimFile.
 */
import 'fake-indexeddb/auto';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { imagesIn, stepsFor } from '#drawing';
import type { OfflineModule } from '#native/offline';
import { offlineEvents } from '#native/offline';
import * as pb from '#protocol';
import { FileStore } from '../../files/file-store';
import { offlineModule } from '../../offline';
import { BoardDatabase } from '../../offline/board-database';
import { canvasModule } from '../canvas-module';
import type { CanvasEngine } from '../engine';
import type { OpenPage } from './open-page';
import { Pages } from './pages';

let device: string;
let files: FileStore;
let store: OfflineModule;
let database: BoardDatabase;
let notices: string[];
let pages: Pages;
/**
 * Emptied in place before each test, and shared by all boards, so tests filter it by their own
 * board id.
 */
const changed: string[] = [];

/** The application starts, on a device that may have something already. */
function start() {
  // The same name leads to the same stored data. Pages opened before a restart keep working on the
  // former database, which some tests make use of.
  database = new BoardDatabase(device);
  store = offlineModule(database, files);
  store.setCurrentUserId('maya');
  pages = new Pages(database, { tell: (notice) => notices.push(notice) });
}

beforeEach(async () => {
  // A new name for each test, so that none finds the boards of another.
  device = crypto.randomUUID();
  files = await FileStore.open(device);
  notices = [];
  changed.length = 0;
  vi.spyOn(console, 'info').mockImplementation(() => {});
  offlineEvents.addListener('notifyJsBoardUpdate', ({ boardId }) => changed.push(boardId));
  start();
});
afterEach(() => {
  offlineEvents.removeAllListeners('notifyJsBoardUpdate');
  vi.restoreAllMocks();
});

/**
 * The store gives a new board its first page by itself. Both ids are read back from the store, and
 * a missing one becomes '', which lets the test fail later on.
 */
async function makeBoard(source = 'local') {
  const [board] = await store.insertBoards('maya', [{ boardId: `OFFLINE__${device}`, source }]);
  const boardId = board?.boardId ?? '';
  const [page] = await store.listPages(boardId);
  return { boardId, source, pageId: page?.pageId ?? '' };
}
type Place = Awaited<ReturnType<typeof makeBoard>>;

const open = (place: Place) => pages.open(place, place.pageId);
const draw = (page: OpenPage, id: number, layerId = '0') => {
  const stroke = new pb.DrawPath.Stroke().setId(id).setLayerId(layerId);
  stroke.setPointsXYList([1, 2, 3, 4]);
  // An entry with only a new state adds an item, one with only a former state removes it, and one
  // with both changes it. It may take several steps, which are edited in order.
  for (const step of stepsFor([{ to: stroke }])) page.edit(step);
};
/**
 * Gives the keys in the order of the content, such as 'stroke 1,stroke 2'. A magnet appears by its
 * bare id, as in '7,stroke 2'.
 */
const strokesOn = ({ content }: OpenPage) => [...content.items].map(({ key }) => key).join();
/** All that was done so far has come to the device. */
const settled = () => database.change(async () => {});

test('what is drawn on a board of the device outlives a restart, goes into copies and away with it', async () => {
  const place = await makeBoard();
  const page = await open(place);
  draw(page, 1);
  draw(page, 2);
  await settled();
  start();
  expect(strokesOn(await open(place))).toBe('stroke 1,stroke 2');

  const [copy] = await store.cloneBoards('maya', 'local', '', '', [place.boardId]);
  const [copied] = await store.listPages(copy?.boardId ?? '');
  // The copy is opened only after its source is gone, so it must hold strokes of its own and not
  // lean on the first board.
  await store.deleteBoards([place.boardId], '');
  expect(
    strokesOn(await pages.open({ ...place, boardId: copy?.boardId ?? '' }, copied?.pageId ?? '')),
  ).toBe('stroke 1,stroke 2');

  // Whoever still has it open cannot bring it back.
  draw(page, 3);
  // The page object is older than the deletion. Its late stroke must not make a log that the next
  // start would find.
  await settled();
  start();
  expect(strokesOn(await open(place))).toBe('');
});

test('a page that is asked for twice at once keeps what is drawn on it meanwhile', async () => {
  const place = await makeBoard();
  // Neither is awaited before the other is asked for, so the second request comes while the first
  // is still under way. Two separate pages would leave the second without the stroke.
  const [page, again] = [open(place), open(place)];
  draw(await page, 1);
  expect(strokesOn(await again)).toBe('stroke 1');
});

test('what was begun on a page comes there, though the next board may only be looked at', async () => {
  const page = await open(await makeBoard());
  // The engine needs nothing but pages here. The permission changes after the page was opened, and
  // the stroke that follows must still be taken.
  canvasModule({ pages } as CanvasEngine).setBoardPermission('read');
  draw(page, 1);
  expect(strokesOn(page)).toBe('stroke 1');
});

test('only what is done on the canvas is told to those who bring the board to a drive', async () => {
  const place = await makeBoard('google');
  const page = await open(place);
  const area = { left: -10, top: 0, right: 90, bottom: 60 };
  const content = { left: 0, top: 10, right: 20, bottom: 30 };
  await page.keepPicture({ picture: new Blob(['look'], { type: 'image/webp' }), area, content });
  // The blob comes back as a data URL with its type, both for the page and for its board.
  const look = { previewUrlV2: 'data:image/webp;base64,bG9vaw==' };
  expect(await store.listPages(place.boardId)).toMatchObject([{ ...look, rect: area }]);
  expect(await store.listAllBoards('maya', ['google'], true)).toMatchObject([look]);
  await store.saveAsPlimFile(place.boardId, '/cache/board');
  // Up to here a picture was kept, a file saved and a version set. None of these may be told, or
  // the count below would exceed 1.
  await store.updateBoards([{ boardId: place.boardId, version: '2' }]);

  draw(page, 1);
  draw(page, 2);
  const told = () => changed.filter((boardId) => boardId === place.boardId);
  // Two strokes in a row make one notice. It comes with a delay, hence the longer wait.
  await vi.waitFor(() => expect(told()).toHaveLength(1), 3000);

  // The drive had something newer meanwhile, or the older file again: what was told is copied first.
  await store.cloneBoards('maya', 'google', '', '', [place.boardId]);
  // This file was saved before strokes 1 and 2, so the open page turns empty once the file has
  // taken its place.
  await store.createBoardFromPlimFile('maya', '/cache/board', place);
  await vi.waitFor(() => expect(strokesOn(page)).toBe(''));
  draw(page, 3);
  await settled();
  start();
  // Stroke 3 was drawn after the replacement and must be stored on top of it, without the two
  // earlier strokes.
  expect(strokesOn(await open(place))).toBe('stroke 3');
});

test('all pages of the open board are to be painted anew when something else lies behind them', async () => {
  const place = await makeBoard();
  const { boardId } = place;
  // This page is never opened by the test, yet it has to be among those painted anew.
  await store.insertPagesAt(boardId, '', [{ pageId: 'second', boardId }]);
  draw(await open(place), 1);
  const repainted: string[] = [];
  // Notes each page by its strokes: 'stroke 1' for the first and '' for the empty second one.
  pages.onBackgroundChanged = (changed) => void repainted.push(...changed.map(strokesOn));
  const change = async (fields: { backgroundColor?: string; boardName?: string }) => {
    await store.updateBoards([{ boardId, ...fields }]);
    await settled();
  };
  await change({ backgroundColor: '#18191A' });
  await vi.waitFor(() => expect(repainted).toEqual(['stroke 1', '']));
  // The color is given again but is the same, so only the name changes and nothing is to be
  // painted.
  await change({ backgroundColor: '#18191A', boardName: 'Plan' });
  expect(repainted).toHaveLength(2);
});

test('what was drawn right before a restart is told when its page opens again, until it is copied', async () => {
  const place = await makeBoard('google');
  const told = () => changed.filter((boardId) => boardId === place.boardId);
  draw(await open(place), 1);
  await vi.waitFor(() => expect(told()).toHaveLength(1));
  start();
  await open(place);
  // The board was told once before the restart. As no copy was made since, opening the page tells
  // it again, which makes 2.
  expect(told()).toHaveLength(2);
  // Saving the file counts as copying, so the next opening leaves the count at 2.
  await store.saveAsPlimFile(place.boardId, '/cache/board');
  start();
  await open(place);
  expect(told()).toHaveLength(2);
});

/** Another device had the board as it is now, and has put a stroke in its place. */
async function makeNewer({ boardId }: Place, pageId: string) {
  // Marks the present state as copied. Only what is drawn after this call counts as the device's
  // own when the newer file comes in.
  await store.saveAsPlimFile(boardId, '/cache/board');
  const steps = stepsFor([{ to: new pb.DrawPath.Stroke().setId(2) }]);
  // The page holds the step for stroke 2 and nothing else. With the id of the open page it
  // replaces that one; with another id the open page is missing from the file.
  const page = new pb.PageFile().setPageId(pageId).setPageEventsList(steps);
  // Its log was made shorter since.
  await files.write('/cache/newer', new Blob([pb.writeBoardFile(new pb.BoardFile(), [page])]));
}

test('what is drawn while a newer file takes the place of the open page stays, at whatever moment', async () => {
  const place = await makeBoard('google');
  const page = await open(place);
  const layer = new pb.CanvasLayer().setId('5').setIsVisible(true);
  // The newer file knows nothing of this layer, so stroke 10, drawn on it below, must outlast the
  // loss of its layer.
  page.edit(new pb.PageEvent().setAddLayer(new pb.PageEventAddLayer().setLayer(layer)));
  draw(page, 1);
  await settled();
  await makeNewer(place, place.pageId);

  // The ids 10 to 49. The first two are drawn before the replacement begins, the other 38 while it
  // runs.
  const mine = Array.from({ length: 40 }, (_, moment) => 10 + moment);
  draw(page, 10, '5');
  draw(page, 11);
  // Not awaited yet, so that the strokes below fall into the midst of it.
  const replacing = store.createBoardFromPlimFile('maya', '/cache/newer', place);
  for (const id of mine.slice(2)) {
    // The layers may change at any turn, so the last one is looked up anew for each stroke.
    draw(page, id, page.content.layers.at(-1)?.getId());
    // Lets the replacement go on a little between two strokes, so that they meet it at different
    // stages.
    await new Promise((resolve) => setImmediate(resolve));
  }
  await replacing;
  // Stroke 2 from the file comes first, then the device's own in the order they were drawn: 41 in
  // all.
  const all = [2, ...mine].map((id) => `stroke ${id}`).join();
  await vi.waitFor(() => expect(strokesOn(page)).toBe(all));
  await settled();
  start();
  expect(strokesOn(await open(place))).toBe(all);
});

test('what was written on a note stays, though a newer file no longer has that', async () => {
  const place = await makeBoard('google');
  const page = await open(place);
  const noteWith = (content: string) =>
    new pb.Magnet()
      .setMagnetId('7')
      .setLayerId('0')
      .setPostIt(new pb.PostIt().setText(new pb.Text().setContent(content)));
  for (const step of stepsFor([{ to: noteWith('One') }])) page.edit(step);
  await settled();
  // The note with 'One' is copied by now, and the newer file lacks it. What follows is only a
  // change to the note, from which the whole note has to come back.
  await makeNewer(place, place.pageId);
  const written = { from: noteWith('One'), to: noteWith('One, and more') };
  for (const step of stepsFor([written])) page.edit(step);
  await settled();
  await store.createBoardFromPlimFile('maya', '/cache/newer', place);
  await vi.waitFor(() => expect(strokesOn(page)).toBe('7,stroke 2'));
  expect(page.content.get('7')?.content.toObject()).toEqual(written.to.toObject());
});

test.each([true, false])(
  'a page that others have deleted stays for what is drawn on it at that moment: %s',
  async (isDrawnOn) => {
    const place = await makeBoard('google');
    const page = await open(place);
    draw(page, 1);
    await settled();
    // The file has a page 'theirs' and not the open one, which is how a deletion by others
    // appears.
    await makeNewer(place, 'theirs');
    const [first] = page.content.items;
    // A new stroke is a reason to keep the page, while taking away stroke 1 is none. Either way
    // stroke 1 does not return.
    if (isDrawnOn) draw(page, 3, '5');
    else for (const step of stepsFor([{ from: first?.content }])) page.edit(step);
    await settled();

    await store.createBoardFromPlimFile('maya', '/cache/newer', place);
    const pageIds = (await store.listPages(place.boardId)).map(({ pageId }) => pageId);
    // The page that is kept comes after those of the file.
    expect(pageIds).toEqual(isDrawnOn ? ['theirs', place.pageId] : ['theirs']);
    await vi.waitFor(() => expect(strokesOn(page)).toBe(isDrawnOn ? 'stroke 3' : ''));
  },
);

test('what was deleted with its page does not come back with that', async () => {
  const place = await makeBoard('google');
  const page = await open(place);
  draw(page, 1);
  await settled();
  await store.deletePages(place.boardId, [place.pageId], true);
  // The file has a page of the same id as the deleted one. It must show what the file holds,
  // stroke 2, without stroke 1 from before the deletion.
  await makeNewer(place, place.pageId);
  await store.createBoardFromPlimFile('maya', '/cache/newer', place);
  await vi.waitFor(() => expect(strokesOn(page)).toBe('stroke 2'));
});

test('a full storage is told once, and takes what it missed as soon as there is room', async () => {
  const place = await makeBoard();
  const page = await open(place);
  // Only setTimeout is faked. The database has to go on by itself, or awaiting settled would never
  // end.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  // Fails for every store, so no write gets through until the mock is restored.
  const put = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
    throw new DOMException('There is no room.', 'QuotaExceededError');
  });
  draw(page, 1);
  await settled();
  draw(page, 2);
  // Leaves time for further attempts, which fail as well; still there is just one notice.
  await vi.advanceTimersByTimeAsync(6000);
  expect(notices).toEqual(['notStored']);
  expect(strokesOn(page)).toBe('stroke 1,stroke 2');

  put.mockRestore();
  // Nothing is drawn after the room is back, so both strokes must be stored by an attempt that the
  // page makes on its own.
  await vi.advanceTimersByTimeAsync(6000);
  vi.useRealTimers();
  await settled();
  start();
  expect(strokesOn(await open(place))).toBe('stroke 1,stroke 2');
});

test('what is done right before the window is closed is kept, though there are no more answers', async () => {
  const place = await makeBoard();
  const page = await open(place);
  const put = vi.spyOn(IDBObjectStore.prototype, 'put');
  const commit = vi.spyOn(IDBTransaction.prototype, 'commit');
  draw(page, 1);
  // Runs waiting promises only, no events of the database. A write that first waited for an answer
  // would not have got to its put by then.
  for (let turn = 0; turn < 20; turn += 1) await Promise.resolve();
  // The explicit commit matters too: without it the transaction would end only after its requests
  // have been answered.
  expect([put.mock.calls.length, commit.mock.calls.length]).toEqual([1, 1]);
});

test('a damaged page shows what can be read of it, and takes new steps', async () => {
  const place = await makeBoard();
  const page = await open(place);
  draw(page, 1);
  await settled();
  const damaged = Uint8Array.of(0x1a, 0x7f, 1, 2, 3);
  // Put into the log directly, between strokes 1 and 2, so that reading has to get past it to
  // reach the second.
  await database.change(({ logs }) => logs.add(place.pageId, damaged));
  draw(page, 2);
  await settled();
  start();
  expect(strokesOn(await open(place))).toBe('stroke 1,stroke 2');
  expect(notices).toEqual(['damaged']);
});

test('a page that was moved about for long does not grow without end', async () => {
  const place = await makeBoard();
  const page = await open(place);
  // One stroke holds 20,000 numbers, all equal to left. The versions 0 to 19 are thus easy to tell
  // apart and together make a long log.
  const stroke = (left: number) =>
    new pb.DrawPath.Stroke().setId(1).setPointsXYList(Array.from({ length: 20_000 }, () => left));
  for (const step of stepsFor([{ to: stroke(0) }])) page.edit(step);
  for (let left = 1; left < 20; left += 1) {
    for (const step of stepsFor([{ from: stroke(left - 1), to: stroke(left) }])) page.edit(step);
  }
  await settled();
  const length = () =>
    database.read(async ({ logs }) => (await logs.read(place.pageId))?.length ?? 0);
  expect(await length()).toBeGreaterThan(1_000_000);
  start();
  // Opening after a restart is what shortens the log: from over 1,000,000 to under 100,000.
  await open(place);
  expect(await length()).toBeLessThan(100_000);
  // Starts once more, so that the stroke is read from the shortened log and must still be the last
  // version.
  start();
  const [item] = (await open(place)).content.items;
  expect(item?.content).toEqual(stroke(19));
});

test('the file of a board holds the pictures that lie elsewhere, and waits for none without end', async () => {
  const place = await makeBoard();
  const page = await open(place);
  // One for each outcome: a picture, a body that breaks off, a web page in place of the picture,
  // and no answer at all.
  const names = ['sun', 'torn', 'portal', 'silent'];
  const added = names.map((name, index) => {
    const image = new pb.Image().setUri(`https://pictures.example/${name}`);
    return { to: new pb.Magnet().setMagnetId(`${index + 1}`).setImage(image) };
  });
  for (const step of stepsFor(added)) page.edit(step);
  // Taken before the spy replaces it, since the mock calls the real one, with 1 ms in place of the
  // time asked for.
  const { timeout } = AbortSignal;
  vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => timeout.call(AbortSignal, 1));
  const answers: Record<string, () => BodyInit> = {
    sun: () => Uint8Array.of(0x89, ...Buffer.from('PNG')),
    torn: () => new ReadableStream({ start: (body) => body.error(new Error('cut off')) }),
    portal: () => '<p>Sign in to this network</p>',
  };
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, request) => {
    const answer = answers[String(address).split('/').at(-1) ?? ''];
    // Every answer claims to be a PNG, even the web page, so the header alone cannot tell which
    // one is a picture.
    if (answer) return new Response(answer(), { headers: { 'content-type': 'image/png' } });
    // This promise ends only through the signal of the request. Without a time limit, saving would
    // wait forever.
    return new Promise((_, reject) => {
      request?.signal?.addEventListener('abort', () => reject(new Error('too late')));
    });
  });
  await store.saveAsPlimFile(place.boardId, '/cache/board');
  const file = new Uint8Array(await files.read('/cache/board').arrayBuffer());
  // Only the first image is put into the file as data. The three others keep their addresses, and
  // saving succeeds in spite of them.
  expect(imagesIn(pb.readBoardFile(file).pages).map((image) => image.getUri())).toEqual([
    'data:image/png;base64,iVBORw==',
    ...names.slice(1).map((name) => `https://pictures.example/${name}`),
  ]);
});
