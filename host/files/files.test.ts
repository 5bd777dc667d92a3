/*
 * Tests the file store and what is built on it: the file system, transfers and forms. IndexedDB is
 * a fake in memory, and the servers are local ones that a test starts for itself. Each test first
 * calls startFiles, which opens a store under a new device name, so no test sees another's files,
 * and installs the modules through which FileBlob and transfer reach that store.
 */
import 'fake-indexeddb/auto';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { expect, onTestFinished, test, vi } from 'vitest';
import { FileBlob } from '#native/device/file-blob';
import { transfer } from '#native/device/file-transfer';
import { installModules } from '../testing';
import { FileStore } from './file-store';
import { fileSystem } from './file-system';
import { fileTransfer } from './file-transfer';
import { formDataWithFiles } from './form-files';

let devices = 0;

/**
 * Returns the name of the device too, so that a test can open the same store again, as a later
 * page would.
 */
async function startFiles() {
  devices += 1;
  const device = `device-${devices}`;
  const files = await FileStore.open(device);
  installModules({ FileSystem: fileSystem(files), FileTransfer: fileTransfer(files) });
  return { device, files, system: fileSystem(files) };
}

test('files and directories outlive the page', async () => {
  const { device, system } = await startFiles();
  await system.writeText('/documents/board/plan.pdf', 'old');
  // Repeated slashes are merged, so this replaces the file above instead of adding a second one.
  await system.writeText('/documents//board/plan.pdf', 'new');
  // Stored without its last slash, as a mere marker; that is why an empty directory can be listed
  // and outlive the page.
  await system.makeDirectory('/documents/empty/');
  // Begins with "/documents" but not with "/documents/", so neither listing nor removing that
  // directory may touch it.
  await system.writeText('/documents-2/other.txt', 'other');

  const later = fileSystem(await FileStore.open(device));
  expect(await later.readText('/documents/board/plan.pdf')).toBe('new');
  // Each key is cut down to the first name below the directory: "/documents/board/plan.pdf" gives
  // "board".
  expect(await later.list('/documents')).toEqual(['board', 'empty']);
  expect(await later.list('/documents/empty')).toEqual([]);

  await later.remove('/documents');
  expect(await later.exists('/documents/board/plan.pdf')).toBe(false);
  expect(await later.exists('/documents-2/other.txt')).toBe(true);
  await expect(later.readText('/documents/board/plan.pdf')).rejects.toThrow('/documents/board');
});

test('what lies in the cache goes with the page that knew of it', async () => {
  const { device, system } = await startFiles();
  const { cacheDirectory: cache, documentsDirectory: documents } = system.getConstants();
  for (const directory of [cache, documents]) await system.writeText(`${directory}/a/file`, '');
  const later = await FileStore.open(device);
  await later.write(`${cache}/new`, new Blob());
  // Opening a store doesn't wait until its cache is cleared, hence the retries. The new file
  // survives because remove collects its keys before it first waits, and this one was written
  // later.
  await vi.waitFor(() => expect(later.list(cache)).toEqual(['new']));
  expect((await FileStore.open(device)).list(documents)).toEqual(['a']);
});

test('an image that is replaced gets a new address', async () => {
  const { files, system } = await startFiles();
  await system.writeText('/cache/picture', 'first');
  const first = files.addressOf('/cache/picture');
  // The store remembers an address until the file is written or removed, so asking twice doesn't
  // create a second one.
  expect(files.addressOf('/cache/picture')).toBe(first);

  await system.writeText('/cache/picture', 'second');
  // Writing revokes the old address; a page that still held it could load nothing from it again.
  expect(files.addressOf('/cache/picture')).not.toBe(first);
  // A web address is no path in the store, which answers with undefined rather than throwing.
  expect(files.addressOf('https://example.test/picture')).toBeUndefined();
});

test('a slice of a file lives in a file of its own until it is released', async () => {
  const { system } = await startFiles();
  await system.writeText('/cache/all', 'abcdef');
  const all = await FileBlob.open('/cache/all');
  const slice = await all.slice(2, 4, 'text/plain');

  expect([slice.size, slice.type, await slice.text()]).toEqual([2, 'text/plain', 'cd']);
  expect(await slice.base64()).toBe('Y2Q=');
  expect(await system.sha1(slice.path)).toBe('034778198a045c1ed80be271cdd029b76874f6fc');
  await slice.release();
  // Releasing deletes the slice's own file only; the file it was cut from can still be read below.
  expect(await system.exists(slice.path)).toBe(false);
  expect(await all.text()).toBe('abcdef');
});

/** Answers with the status and type that the path names, and with what it was sent. */
async function startEcho(): Promise<string> {
  const server = createServer(async (request, response) => {
    // "/404/application%2Fjson" splits into an empty string, "404" and the type. The slash within
    // the type has to be encoded, or it would be split as well.
    const [, status, type] = (request.url ?? '').split('/');
    response.writeHead(Number(status), { 'Content-Type': decodeURIComponent(type ?? '') });
    for await (const chunk of request) response.write(chunk);
    response.end();
  });
  // Port 0 lets the system choose a free port, which is read from the server's address below.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  onTestFinished(() => void server.close());
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
}

test('a transfer sends files and keeps the reply where it was told to', async () => {
  const { system } = await startFiles();
  const echo = await startEcho();
  await system.writeText('/cache/up', '{"error":true}');
  const request = { method: 'POST', body: { path: '/cache/up' } };

  // The 404 resolves like any other reply. As it is JSON and no path was asked for, its text comes
  // back directly and there is no path.
  const failed = await transfer({ ...request, url: `${echo}/404/application%2Fjson` });
  expect(failed.info()).toMatchObject({ status: 404, respType: 'json' });
  expect(await failed.json()).toEqual({ error: true });
  expect(failed.path()).toBeUndefined();

  const stored = await transfer({
    ...request,
    url: `${echo}/200/application%2Fpdf`,
    path: '/cache/down',
  });
  expect(await system.readText('/cache/down')).toBe('{"error":true}');
  // The type is that of the reply, although the content is JSON; 14 is the length of the text that
  // was sent.
  expect(await stored.blob()).toMatchObject({ type: 'application/pdf', size: 14 });

  // The given Content-Type has no boundary, so the transfer drops it and lets the request write
  // its own. The echo is plain text and therefore shows the form just as it was sent.
  const form = await transfer({
    method: 'POST',
    url: `${echo}/200/text%2Fplain`,
    headers: { 'Content-Type': 'multipart/form-data' },
    body: [
      { name: 'metadata', data: '{}', type: 'application/json' },
      { name: 'body', data: { path: '/cache/up' }, type: 'text/plain', filename: 'plan.txt' },
    ],
  });
  // The pattern has to span line breaks, because the headers of a part end before its content
  // begins.
  expect(await form.text()).toMatch(/name="body"; filename="plan.txt"[\s\S]*{"error":true}/);
});

test('a transfer may take long, but not without a sign of life', async () => {
  const { files } = await startFiles();
  const server = createServer(async (request, response) => {
    if (request.url === '/silent') return;
    // Six pieces, 250 ms apart, take 1.5 seconds: longer than the patience of one second, though
    // no single pause is. Any other path but "/silent" stops after two of the six promised bytes
    // and never ends its reply.
    const pieces = request.url === '/slow' ? 6 : 2;
    response.writeHead(200, { 'Content-Type': 'text/plain', 'Content-Length': 6 });
    for (let sent = 0; sent < pieces; sent += 1) {
      response.write(`${sent}`);
      await new Promise((resolve) => setTimeout(resolve, 250));
    }
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  onTestFinished(() => {
    // Replies are never ended here, so their connections are cut; close by itself only stops new
    // ones from coming in.
    server.closeAllConnections();
    server.close();
  });
  const { port } = server.address() as AddressInfo;
  const { send } = fileTransfer(files, 1000);
  const get = (path: string) =>
    send('', { method: 'GET', url: `http://127.0.0.1:${port}/${path}` });
  // All three run at once, and allSettled keeps their order and lets the rejections be compared
  // too.
  const replies = await Promise.allSettled(['slow', 'silent', 'torn'].map(get));
  expect(replies).toMatchObject([
    { status: 'fulfilled', value: { text: '012345' } },
    { status: 'rejected' },
    { status: 'rejected' },
  ]);
});

test('forms take a file by its path', async () => {
  const { files, system } = await startFiles();
  await system.writeText('/cache/avatar', 'picture');
  const form = new (formDataWithFiles(files))();
  // The cast is needed because the types of the browser know no such value. The type of the file
  // comes from here, as the stored blob has none.
  form.append('file', { uri: '/cache/avatar', type: 'image/png', name: 'me' } as unknown as Blob);
  form.append('team_id', '7');

  const file = form.get('file') as File;
  expect([file.name, file.type, await file.text()]).toEqual(['me', 'image/png', 'picture']);
  expect(form.get('team_id')).toBe('7');
});
