/*
 * Runs `importDevicePdf` against a started service, with file modules that work on a `FileStore`
 * over a fake IndexedDB. The setup starts the service, installs the modules, points the API at the
 * service and signs in; the test then imports three picked files in a row into one store. Later
 * expectations build on the pages that earlier imports left.
 */
import 'fake-indexeddb/auto';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import {
  actions,
  createAppStore,
  EventBus,
  getApi,
  prodServerConfig,
  SmartChannelIds,
  setServerConfig,
} from '#core';
import { FileBlob } from '#native/device/file-blob';
import { FileStore } from '../../../../../host/files/file-store';
import { fileSystem } from '../../../../../host/files/file-system';
import { fileTransfer } from '../../../../../host/files/file-transfer';
import { installModules } from '../../../../../host/testing';
import { type RunningService, startService } from '../../../../../service';
import { cookieFetch } from '../../../../../service/testing/cookie-fetch';
import { devTool } from '../../../../../service/testing/dev-tool';
import { toastEventNames } from '../../../kit';
import { importDevicePdf } from './pdf-import';

/**
 * Stands in for the native deletion, so that the test can read which paths were given up.
 */
const deleteUsedFileAt = vi.fn();
let files: FileStore;
let service: RunningService;
beforeAll(async () => {
  // With port 0 the system picks a free port, so the service must run before its `url` can go into
  // the config.
  service = await startService({ port: 0, quiet: true });
  vi.stubGlobal('fetch', cookieFetch());
  const email = 'maya@harbour.example';
  files = await FileStore.open(email);
  // Both file modules share the one store, so that what `pick` writes there can be opened and
  // uploaded.
  installModules({
    FileModule: { deleteUsedFileAt },
    FileSystem: fileSystem(files),
    FileTransfer: fileTransfer(files),
  });
  setServerConfig({ ...prodServerConfig, restBaseUrl: `${service.url}/v1` });
  const { access_token: accessToken } = await devTool(service, 'tokens', { email });
  await getApi().authUser({ accessToken });
});
afterAll(() => service.close());

/** A page without anything on it. */
const PDF = `%PDF-1.4
1 0 obj<</Type/Catalog/Pages 2 0 R>>endobj
2 0 obj<</Type/Pages/Kids[3 0 R]/Count 1>>endobj
3 0 obj<</Type/Page/Parent 2 0 R/MediaBox[0 0 300 200]>>endobj
trailer<</Root 1 0 R>>
%%EOF`;

/**
 * Writes each file to the same path, replacing the former one. The blob has to be a `FileBlob`,
 * since `importDevicePdf` deletes the copy for that class alone.
 */
async function pick(content: string) {
  const path = '/cache/picked.pdf';
  await files.write(path, new Blob([content], { type: 'application/pdf' }));
  const blob = await FileBlob.open(path, 'application/pdf');
  return { id: '1', name: '', contentType: 'application/pdf', blob };
}

test('the pages of a picked PDF come before the open one, and what is none changes nothing', async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { boards } = await getApi().listBoards({ channelId: SmartChannelIds.PRIVATE_BOARDS });
  const [board] = boards;
  if (!board) throw new Error('There is no board.');
  const { pages } = await getApi().listPages({ boardId: board.boardId });
  const store = createAppStore();
  store.dispatch(actions.channel.setActiveBoard(board));
  store.dispatch(actions.quill.setPages(pages));
  const told = vi.fn();
  EventBus.default.addListener(toastEventNames.SHOW_TOAST, told);

  // Two toasts mean that it failed before `addPages`, which tells 'prepare-pdf-page' first and
  // would have made it three.
  await importDevicePdf(store, await pick('This is a letter.'));
  // That it is uploaded, and that this failed.
  expect(told).toHaveBeenCalledTimes(2);
  expect(store.getState().quill.pages).toHaveLength(pages.length);

  await importDevicePdf(store, await pick(PDF));
  const { pages: after, activePageId } = store.getState().quill;
  expect(after.slice(1)).toEqual(pages);
  expect(activePageId).toBe(after[0]?.pageId);
  // The failed import gives up its copy too: `importPdf` catches the error, so the deletion after
  // it is still reached.
  expect(deleteUsedFileAt.mock.calls).toEqual([['/cache/picked.pdf'], ['/cache/picked.pdf']]);

  // They are known, and there only once, also when the first answer with them gets lost.
  await devTool(service, 'faults', { kind: 'lost', path: '/v1/pages/pdf', times: 1 });
  const importing = importDevicePdf(store, await pick(PDF));
  // `importDevicePdf` has run up to its first wait, so its `asked` state is from before the
  // pointer went down. The page comes in, but the active one stays.
  store.dispatch(actions.quill.setCanvasPointerDown(true));
  await importing;
  expect(store.getState().quill.pages).toHaveLength(after.length + 1);
  expect(store.getState().quill.activePageId).toBe(activePageId);
  const { boardId } = board;
  // Asks the service as well, because the store alone would not show a page that was made there
  // twice.
  expect((await getApi().listPages({ boardId })).pages).toHaveLength(after.length + 1);
});
