/*
 * Tests how images and PDFs reach the page they were meant for, even if the user moves on in the
 * meantime. Each test opens a canvas with helpers, sends files over the event bus, by a drop or as
 * a delayed task, and then checks the calls that the native canvas received. Downloads finish only
 * when a test lets them, and the delayed images run on fake timers, so the order of arrival and
 * page turns is fixed by the test.
 */
import { act } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import {
  actions,
  CreateCanvas,
  EventBus,
  getApi,
  type LFile,
  mockPage,
  NetDrive,
  netDriveApi,
} from '#core';
import { installModules } from '../../../../../host/testing';
import { PadEventNames } from '../../../accessors';
import { dropItem } from '../../../kit';
import { board, listPages, openCanvas } from '../../testing/open-canvas';

const { channel, quill } = actions;

/**
 * Has just these two members, which is enough because opening the file is mocked.
 */
const drive = { provider: 'google', canOpenAsPDF: () => false } as unknown as NetDrive.RFile['api'];
const picture = (contentType = 'image/png') =>
  new NetDrive.RImageFile({
    api: drive,
    id: 'f',
    name: 'Pier',
    contentType,
    size: 1,
    width: 3,
    height: 2,
  });

/** Files that arrive from their drive when the test says so. */
function loadLater() {
  // Holds one function for each file asked for, in the order of the requests. The list fills
  // later, so tests keep the array itself and loop over it once the files are wanted.
  const arrivals: (() => Promise<void>)[] = [];
  vi.spyOn(netDriveApi, 'openFile').mockImplementation(
    ({ id, name, contentType }) =>
      new Promise((resolve) => {
        // A plain Blob, not a FileBlob, so the import first reads it as a data URL. That takes
        // further turns of the event loop, which is why tests wait for createMagnet after the
        // arrival.
        const blob = new Blob(['x'], { type: contentType });
        const opened = { id, name, contentType, blob, provider: 'google' as const };
        arrivals.push(() => act(async () => resolve(opened)));
      }),
  );
  return arrivals;
}

const emit = (file: NetDrive.RFile) =>
  act(async () => void EventBus.default.emit(PadEventNames.FF_OPEN_FILE, file));

test('an image that is wanted twice at once comes twice, each in its own place', async () => {
  const arrivals = loadLater();
  const { take } = await openCanvas();
  await emit(picture());
  await emit(picture());
  // Both requests are for file 'f', so only the placeholder ids can tell them apart.
  const places = take('createImagePlaceholder').map(([, place]) => place);
  for (const arrive of arrivals) await arrive();
  await vi.waitFor(() => {
    const images = take('createMagnet');
    expect(images).toMatchObject(
      places.map((place) => [
        'createMagnet',
        { transId: Reflect.get(Object(place), 'placeholder_id') },
      ]),
    );
    // Guards against two equal ids, which would pass the comparison above if the placeholders
    // shared one as well.
    expect(new Set(images.map(([, image]) => Reflect.get(Object(image), 'transId'))).size).toBe(2);
  });
});

test('a file that is dropped on the canvas comes onto its page', async () => {
  const [arrivals, { take }] = [loadLater(), await openCanvas()];
  const drop = (x: number) => dropItem('NetDrive.RFile', { rfile: picture() }, { x, y: 0 });
  // x = -1 lies outside the target and gets no answer; x = 0 is still on it. The single
  // createMagnet below shows that the missed drop imported nothing.
  expect(await drop(-1)).toBeUndefined();
  expect(await drop(0)).toEqual({ result: 'accept rfile f' });
  for (const arrive of arrivals) await arrive();
  await vi.waitFor(() => expect(take('createMagnet')).toHaveLength(1));
});

test.each([
  ['the page is left', 'image/png', []],
  ['the canvas does not know their kind', 'image/webp', ['Couldn’t fetch the file']],
])('images leave no box behind when %s', async (why, contentType, texts) => {
  const [arrivals, { take, dispatch, takeTexts }] = [loadLater(), await openCanvas()];
  await emit(picture(contentType));
  // Only the first row turns the page. In the second the page stays, and the image is refused for
  // its type once it has arrived.
  if (why === 'the page is left') await dispatch(quill.setActivePageId('B'));
  for (const arrive of arrivals) await arrive();
  const calls = take('createMagnet', 'deleteImagePlaceholder');
  // The set ignores how often a box is deleted, but it fails if an image was inserted or no box
  // was removed.
  expect(new Set(calls.map(([name]) => name))).toEqual(new Set(['deleteImagePlaceholder']));
  expect(await takeTexts()).toEqual(texts);
});

test('an image that arrives while another page is open comes onto its own', async () => {
  const [arrivals, { take, dispatch, report }] = [loadLater(), await openCanvas()];
  const turnTo = async (pageId: string) => {
    await dispatch(quill.setActivePageId(pageId));
    // Turning the page in the state is not enough: the import learns that a page is there when the
    // canvas reports it loaded.
    await report('onPageLoaded');
  };
  await emit(picture());
  await turnTo('B');
  for (const arrive of arrivals) await arrive();
  expect(take('createMagnet')).toEqual([]);
  await turnTo('A');
  await vi.waitFor(() => expect(take('createMagnet')).toHaveLength(1));
  await turnTo('B');
  await turnTo('A');
  // An inserted image is no longer expected, so coming back to its page brings neither a second
  // copy nor a new box.
  expect(take('createMagnet', 'createImagePlaceholder')).toEqual([]);
});

async function pickImage(): Promise<LFile> {
  const { FileBlob } = await import('#native/device/file-blob');
  installModules({ FileSystem: { size: async () => 1 } });
  // It has to be a FileBlob, since delayed images of other kinds are not handed to the canvas; its
  // path is what the tests look for.
  return { id: '1', name: '', contentType: '', blob: await FileBlob.open('/pier.png') };
}

test('images of a new board wait until it is open and its page is there', async () => {
  vi.useFakeTimers();
  const image = await pickImage();
  const { take, dispatch, report, store } = await openCanvas();
  // As long as a new board is given to settle, so one call makes the images due.
  const wait = () => act(async () => void vi.advanceTimersByTime(3000));
  const open = (boardId: string) =>
    dispatch(channel.setActiveBoard(board({ boardId })), listPages(boardId, boardId));

  await dispatch(channel.addDelayedTask('N', new CreateCanvas.DelayedAddImages([image])));
  await open('N');
  // N is left before its page was reported loaded, so leaving it places nothing and its timer is
  // stopped.
  await open('O');
  await report('onPageLoaded');
  await wait();
  // O is loaded and the time has passed, but the images belong to N.
  expect(take('addImageByPath')).toEqual([]);
  await open('N');
  await wait();
  // Now the time is up for N, yet its page has not been reported, and both are needed.
  expect(take('addImageByPath')).toEqual([]);
  await report('onPageLoaded');
  expect(take('addImageByPath')).toEqual([['addImageByPath', '/pier.png']]);
  // The task is gone once its images are placed, so they cannot be placed again.
  expect(store.getState().channel.delayedTasks.size).toBe(0);
});

test.each([
  { what: 'it', leave: [channel.setActiveBoard(board({ boardId: 'N' })), listPages('N', 'N')] },
  { what: 'the page', leave: [quill.setActivePageId('B')] },
])('images of a new board are on its first page when $what is left soon', async ({ leave }) => {
  vi.useFakeTimers();
  const images = new CreateCanvas.DelayedAddImages([await pickImage()]);
  const { take, dispatch, report } = await openCanvas(channel.addDelayedTask('b', images));
  // The page is loaded but the wait is not over; what follows is therefore caused by leaving
  // alone.
  expect(take('addImageByPath')).toEqual([]);
  await dispatch(...leave);
  // The canvas puts them on the page that it shows.
  expect(take('addImageByPath', 'setActivePageId').map(([name]) => name)).toEqual([
    'addImageByPath',
    'setActivePageId',
  ]);
  await report('onPageLoaded');
  // Lets the full wait pass after leaving, to show that the timer does not add the images a second
  // time.
  await act(async () => void vi.advanceTimersByTime(3000));
  expect(take('addImageByPath')).toEqual([]);
});

const pdf = (id: string): LFile => ({
  id,
  name: '',
  contentType: 'application/pdf',
  blob: new Blob([id], { type: 'application/pdf' }),
});

/**
 * The number goes only into the metadata of the upload. The answer of addPdf is X and Y whatever
 * the number is, so large PDFs need no long lists.
 */
function serveTwoPages(pages: number) {
  const api = getApi();
  vi.spyOn(api, 'getUploadFileUrl').mockResolvedValue({ tempId: 't', url: 'https://files.test' });
  vi.spyOn(api, 'uploadFileWithUrl').mockResolvedValue();
  vi.spyOn(api, 'uploadPdf').mockResolvedValue({
    fileId: 'f',
    pdfMeta: { pages, widths: [1], heights: [1] },
  });
  return vi.spyOn(api, 'addPdf').mockResolvedValue({
    pages: ['X', 'Y'].map((pageId) => ({ ...mockPage, pageId })),
  } as Awaited<ReturnType<typeof api.addPdf>>);
}

const add = (file: LFile) =>
  act(async () => void EventBus.default.emit(PadEventNames.PAD_ADD_PDF, file));

test('the pages of a PDF go where its import began', async () => {
  const addPdf = serveTwoPages(2);
  const { dispatch, store } = await openCanvas();
  const first = add(pdf('1'));
  // Runs while the first import is still under way, so each must hold on to the page that was open
  // when it began: A for the first, C for the second.
  const second = dispatch(quill.setActivePageId('C')).then(() => add(pdf('2')));
  await Promise.all([first, second]);
  await vi.waitFor(() => expect(addPdf).toHaveBeenCalledTimes(2));
  expect(addPdf.mock.calls.map(([{ boardId, pageId }]) => [boardId, pageId])).toEqual([
    ['b', 'A'],
    ['b', 'C'],
  ]);
  await vi.waitFor(() => {
    const ids = store.getState().quill.pages.map(({ pageId }) => pageId);
    // Both imports answer with X and Y, yet each page is listed once.
    expect(ids.join('')).toBe('XYABC');
  });
});

test.each([
  [97, true],
  [98, false],
])('a board of 3 pages takes %i more: %s', async (pages, isTaken) => {
  const addPdf = serveTwoPages(pages);
  const { takeTexts } = await openCanvas();
  await add(pdf('1'));
  const limit = 'A canvas can have up to 100 pages';
  await vi.waitFor(async () => expect((await takeTexts()).includes(limit)).toBe(!isTaken));
  // 3 + 97 makes 100 and is let through; 3 + 98 makes 101, so the limit is told and addPdf is not
  // called.
  expect(addPdf.mock.calls.length > 0).toBe(isTaken);
});
