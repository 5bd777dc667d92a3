/*
 * Runs a real client against a stubbed global `fetch`, so the operations on files are checked
 * together with the request code beneath them. One test follows the sizes of PDF pages from their
 * packed form to one value per page, the other a refusal through a download and an upload.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { prodServerConfig } from '../../base/server/server-config';
import { PlimApi } from '../plim-api';

const api = new PlimApi(prodServerConfig, { onNotAuthenticated: vi.fn() }, {});
const reply = (body: unknown, status = 200) => new Response(JSON.stringify(body), { status });
afterEach(() => vi.unstubAllGlobals());

test('the sizes of the pages of a PDF come one by one', async () => {
  const runs = [
    { l: 3, v: 595 },
    { l: 1, v: 842 },
  ];
  vi.stubGlobal('fetch', async () =>
    reply({ file_id: 'f', pdf_meta: { pages: 4, widths: runs, heights: runs } }),
  );
  const { pdfMeta } = await api.uploadPdf({ tempId: 't' });
  expect(pdfMeta).toMatchObject({ pages: 4, widths: [595, 595, 595, 842] });
});

test('a page that tells of a failure never passes as a picture or an upload', async () => {
  // The body of a Response can be read only once, so each call makes a new one.
  const refusal = () => reply({ error: 1003, message: 'gone' }, 403);
  const address = 'https://files.example/a?signature=secret';
  vi.stubGlobal('fetch', async (url: string) =>
    url === address ? refusal() : reply({ url: address }),
  );

  const expected = { details: { status: 403, code: 1003, message: 'gone' } };
  await expect(api.reverseImage({ target: 'cat' })).rejects.toMatchObject(expected);
  const upload = api.uploadFileWithUrl({ url: address, blob: new Blob(['x']) });
  await expect(upload).rejects.toMatchObject(expected);
  // The message has to leave out the query of the address, which here holds a signature.
  await expect(upload).rejects.toThrow('[PUT] https://files.example/a failed with status: 403');
  expect(api._state.onNotAuthenticated).not.toHaveBeenCalled();
});
