/*
 * Takes whole boards from a running service to the device and back, with the host's modules in
 * place of the native ones. The file system, the transfer and the offline module share one
 * FileStore, so what a download writes is what the next step opens. Maya is signed in twice, as
 * the application's user and as a TestUser who prepares and inspects boards; jonas only adds
 * comments. The cases share the service and its boards. The last one ends the application's
 * sign-in and nothing renews it, so cases that need it belong before that one.
 */
import 'fake-indexeddb/auto';
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { downloadBoardPdf } from '#common/files/download-board-pdf';
import {
  createAppStore,
  endSignIn,
  getApi,
  isLostSignIn,
  prodServerConfig,
  RNBuildBlob,
  SmartChannelIds,
  setServerConfig,
} from '#core';
import { readBoardFile, writeBoardFile } from '#protocol';
import { FileStore } from '../../../../host/files/file-store';
import { fileSystem } from '../../../../host/files/file-system';
import { fileTransfer } from '../../../../host/files/file-transfer';
import { offlineModule } from '../../../../host/offline';
import { BoardDatabase } from '../../../../host/offline/board-database';
import { installModules } from '../../../../host/testing';
import { type RunningService, startService } from '../../../../service';
import { cookieFetch } from '../../../../service/testing/cookie-fetch';
import { devTool } from '../../../../service/testing/dev-tool';
import { LiveClient } from '../../../../service/testing/live-client';
import { TestUser } from '../../../../service/testing/test-user';
import { downloadBoardFile, openBoardFileOnDevice, uploadDeviceBoard } from './board-files';
import { uploadPdfFile } from './upload-pdf-file';

let service: RunningService;
let jonas: TestUser;
let maya: TestUser;
let files: FileStore;
/**
 * Kept at hand because two cases spy on its send; it must be the very object that is installed as
 * the FileTransfer module.
 */
let transfer: ReturnType<typeof fileTransfer>;
beforeAll(async () => {
  // Port 0 lets the system choose a free port, so the address has to be read from service.url
  // afterwards.
  service = await startService({ port: 0, quiet: true });
  // Node's own fetch keeps no cookies from one call to the next. The stub has to be in place
  // before authUser below.
  vi.stubGlobal('fetch', cookieFetch());
  const email = 'maya@harbour.example';
  files = await FileStore.open(email);
  transfer = fileTransfer(files);
  installModules({
    FileSystem: fileSystem(files),
    FileTransfer: transfer,
    OfflineModule: offlineModule(new BoardDatabase(email), files),
  });
  setServerConfig({ ...prodServerConfig, restBaseUrl: `${service.url}/v1` });
  jonas = await TestUser.signIn(service, 'jonas@harbour.example');
  maya = await TestUser.signIn(service, email);
  const { access_token: accessToken } = await devTool(service, 'tokens', { email });
  // Signs in the application's own API, which the TestUser sign-ins above don't do.
  await getApi().authUser({ accessToken });
});
afterAll(() => service.close());
// Takes the spies off the console, the transfer and the API again. The stubbed fetch stays, since
// restoring mocks doesn't touch stubbed globals.
afterEach(() => void vi.restoreAllMocks());

/** What somebody is given who opens the board. */
async function attachmentsOf(boardId: string) {
  const client = await LiveClient.open(service, maya);
  await client.show(boardId);
  // Messages without a composer event, or with one that has no attachments, add nothing to the
  // list.
  return (await client.news()).flatMap(
    (message) => message.getComposerEvent()?.getAttachments() ?? [],
  );
}

/** All that is pinned to the pages of a board, but for the names under which each board knows it. */
async function pinnedTo(boardId: string) {
  const pages = (await attachmentsOf(boardId)).flatMap((each) => each.getPageAttachmentsList());
  // JSON.stringify leaves out a key whose replacer yields undefined, so threadId would go while
  // creator stays. That lets two boards be compared and still shows who wrote what.
  const withoutId = (name: string, value: unknown) => (name.endsWith('Id') ? undefined : value);
  return JSON.parse(
    JSON.stringify(
      pages.map((page) => page.toObject()),
      withoutId,
    ),
  );
}

/**
 * Puts a resolved thread with a comment by jonas, and a sticker, on the first page and on a new
 * one, then deletes the new page. The board ends with as many pages as before, but with
 * attachments for one more.
 */
async function annotate(boardId: string): Promise<void> {
  await maya.call('PUT /boards', { form: { board_id: boardId, share_type: 'public_view' } });
  const { page_id } = (await maya.call('POST /pages', { query: { board_id: boardId } })).body;
  const { pages } = (await maya.call('GET /pages', { query: { board_id: boardId } })).body;
  for (const page of [pages[0].page_id, page_id]) {
    const place = `/attachments/board/${boardId}/page/${page}`;
    const json = { message: 'Why?', x: 10, y: 20 };
    const { thread } = (await maya.call(`POST ${place}/threads`, { json })).body;
    await jonas.call(`POST ${place}/thread/${thread.thread_id}/comments`, { json });
    await maya.call(`PUT ${place}/thread/${thread.thread_id}/resolve`);
    await maya.call(`POST ${place}/stickers`, { json });
  }
  // What was said on a page outlives it.
  await maya.call('DELETE /pages', { query: { board_id: boardId, page_ids: page_id } });
}

test('a board goes from the service to the device and back, with all that is on it', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const { boards } = await getApi('plim').listBoards({ channelId: SmartChannelIds.PRIVATE_BOARDS });
  const original = boards.find(({ pageCount = 0 }) => pageCount > 1);
  if (!original?.pageCount) throw new Error('None of the boards has several pages.');
  await annotate(original.boardId);
  // Taken after the annotations and before the download, so it describes what the file should
  // carry.
  const pinned = await pinnedTo(original.boardId);

  expect(await downloadBoardFile('/cache/board.plim', original.boardId)).toBe(true);
  const opened = await openBoardFileOnDevice(createAppStore(), '/cache/board.plim');
  expect(opened?.board).toMatchObject({
    source: 'local',
    boardName: original.boardName,
    pageCount: original.pageCount,
    restrictedType: undefined,
    // The service may soon have no picture of it any more.
    previewUrlV2: expect.stringMatching(/^data:image/),
  });

  // The fallback only satisfies the types: had nothing been opened, the expectation above would
  // have failed already.
  const { boardId } = await uploadDeviceBoard(opened?.board ?? original);
  const { boards: copies } = await getApi().getBoardByIds({ boardIds: [boardId] });
  expect(boardId).not.toBe(original.boardId);
  expect(copies).toMatchObject([
    { source: 'plim', boardName: original.boardName, pageCount: original.pageCount },
  ]);
  // One entry for each page and one for the deleted page: a board of 3 pages gives 4. The deleted
  // one comes last, which is why at(-1) finds its thread.
  expect(pinned).toHaveLength(original.pageCount + 1);
  expect(pinned.at(-1)).toMatchObject({ threadsList: [{ msg: 'Why?', resolved: true }] });
  expect(await pinnedTo(boardId)).toEqual(pinned);
  // Read from the original's list, but the comparison just above has shown that the copy has the
  // same creators.
  const [thread] = pinned.at(-1).threadsList;
  const authors = [thread, ...thread.commentsList].map(({ creator }) => creator);
  expect(authors).toEqual([maya.userId, jonas.userId]);
});

test('nobody speaks for others by writing a board file', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const { board_id } = (await maya.call('POST /boards', { json: {} })).body;
  await annotate(board_id);
  await downloadBoardFile('/cache/signed.plim', board_id);
  const { board, pages, pageRecords, attachments } = readBoardFile(
    new Uint8Array(await files.read('/cache/signed.plim').arrayBuffer()),
  );
  // Changes the text of one thread and leaves its creator as it was. Packed again by the regular
  // writer, the file is well formed and differs only in what it claims.
  attachments[0]?.getThreadsList()[0]?.setMsg('I resign.');
  const forged = writeBoardFile(board, pages, pageRecords, attachments);
  await files.write('/cache/forged.plim', new Blob([forged]));

  const opened = await openBoardFileOnDevice(createAppStore(), '/cache/forged.plim');
  const { boardId } = await uploadDeviceBoard(opened?.board ?? { boardId: '' });
  const [given] = await attachmentsOf(boardId);
  const threads = given?.getPageAttachmentsList().flatMap((page) => page.getThreadsList());
  // The altered thread arrives with its text but without a creator, while the untouched one on the
  // deleted page is still maya's.
  expect(threads?.map((thread) => [thread.getMsg(), thread.getCreator()])).toEqual([
    ['I resign.', ''],
    ['Why?', maya.userId],
  ]);
  // The comment by jonas loses its creator too, although only the text of the thread above it was
  // changed.
  expect(threads?.[0]?.getCommentsList().map((each) => each.getCreator())).toEqual(['']);
  // Devices call those unknown who aren't among these.
  expect(given?.getUsersList().map((user) => user.getUserId())).not.toContain('');
});

test('a board is known to be on the service, and once, although the first answers that say so get lost', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const list = () => getApi('plim').listBoards({ channelId: SmartChannelIds.PRIVATE_BOARDS });
  const { boards } = await list();
  await downloadBoardFile('/cache/board.plim', boards[0]?.boardId ?? '');
  const opened = await openBoardFileOnDevice(createAppStore(), '/cache/board.plim');
  // Taken before the spy replaces it; calling transfer.send inside the mock would call the mock
  // again.
  const { send } = transfer;
  let lost = 0;
  vi.spyOn(transfer, 'send').mockImplementation(async (id, request) => {
    // The request is really carried out and only its reply is thrown away. Just the first GET is
    // hit, as lost is 1 from then on; uploads pass untouched.
    const reply = await send(id, request);
    if (request.method !== 'GET' || lost > 0) return reply;
    lost += 1;
    throw new TypeError('Failed to fetch');
  });
  await devTool(service, 'faults', { kind: 'lost', path: '/v1/boards/import_board', times: 1 });
  const { boardId } = await uploadDeviceBoard(opened?.board ?? { boardId: '' });
  // Makes sure that a reply was in fact lost, or the case could pass without having tested
  // anything.
  expect(lost).toBe(1);
  // Compares the lists before and after by identifier, so a board imported twice would show up as
  // two added ones.
  const known = new Set(boards.map((board) => board.boardId));
  const added = (await list()).boards.filter((board) => !known.has(board.boardId));
  expect(added.map((board) => board.boardId)).toEqual([boardId]);
});

test('what is no board opens nowhere, and a board that is not there uploads nothing', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(await openBoardFileOnDevice(createAppStore(), '/cache/nothing')).toBeUndefined();
  // Spied on without a replacement. Saving the unknown board to a file has to fail first, and
  // uploadDeviceBoard then throws before it gets to this call.
  const uploadBoard = vi.spyOn(getApi(), 'uploadBoard');
  await expect(uploadDeviceBoard({ boardId: 'gone' })).rejects.toThrow();
  expect(uploadBoard).not.toHaveBeenCalled();
});

test('nothing that is on its way when its user signs out reaches anybody else', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const { boards } = await getApi('plim').listBoards({ channelId: SmartChannelIds.PRIVATE_BOARDS });
  const boardId = boards[0]?.boardId ?? '';
  const path = '/cache/left.plim';
  await downloadBoardFile(path, boardId);
  const copy = await openBoardFileOnDevice(createAppStore(), path);
  const file = await RNBuildBlob(path, 'application/pdf');
  // These are the calls that follow a finished upload and would make something of the file under
  // the current sign-in.
  const goOn = [vi.spyOn(getApi(), 'uploadBoard'), vi.spyOn(getApi(), 'uploadPdf')];

  const { send } = transfer;
  // Signs out at the moment a transfer begins and still lets it run, so each work gets its answer
  // after its user has gone.
  vi.spyOn(transfer, 'send').mockImplementation((...asked) => {
    endSignIn();
    return send(...asked);
  });
  const works = [
    () => downloadBoardFile(path, boardId),
    () => downloadBoardPdf({ boardId, boardType: 'normal' }, { fileName: 'a.pdf', timeout: 1000 }),
    () => uploadDeviceBoard({ boardId: copy?.board.boardId ?? '' }),
    () => uploadPdfFile(file),
  ];
  // One after another, each has to reject with the error for a lost sign-in and not merely with
  // some failure.
  for (const work of works) await expect(work()).rejects.toSatisfy(isLostSignIn);
  for (const next of goOn) expect(next).not.toHaveBeenCalled();
});
