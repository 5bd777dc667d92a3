/*
 * Carries out the script's transfers with fetchWhole, taking files to send from the FileStore and
 * putting there what is to be kept. Progress is reported once the reply is complete, and then the
 * caller gets either its text or the path of a stored file. A status such as 404 doesn't reject:
 * it is returned along with the content.
 */
import type {
  FileReference,
  FileTransfer,
  FormPart,
  TransferInfo,
  TransferRequest,
} from '#native/device/file-transfer';
import { sendEvent } from '../events';
import { fetchWhole } from '../network/fetch-whole';
import type { FileStore } from './file-store';

/** Milliseconds after which devices give up on a transfer that has come to a halt. */
const PATIENCE = 60_000;

/** Transfers through the page's own requests, which tell of progress only when a side is done. */
export function fileTransfer(files: FileStore, patience = PATIENCE): FileTransfer {
  return {
    async send(id, request) {
      const body = bodyOf(request.body, files);
      const headers = new Headers(request.headers);
      // The browser writes this one for forms, with the boundary that only it knows.
      if (body instanceof FormData) headers.delete('Content-Type');
      const { method, url } = request;
      const { reply, content } = await fetchWhole(url, { method, headers, body }, patience);
      if (body instanceof Blob) report(id, 'upload', body.size);
      report(id, 'download', content.size);
      const info: TransferInfo = {
        status: reply.status,
        headers: Object.fromEntries(reply.headers),
        respType: kindOf(reply.headers.get('Content-Type') ?? ''),
      };
      // Text is returned only for JSON or text without a wanted path. A PDF without one is stored
      // under a random name in the cache directory, which FileStore.open empties.
      if (request.path === undefined && info.respType !== 'blob') {
        return { ...info, text: await content.text() };
      }
      const path = request.path ?? `${files.cacheDirectory}/${crypto.randomUUID()}`;
      await files.write(path, content);
      return { ...info, path };
    },
  };
}

function bodyOf(body: TransferRequest['body'], files: FileStore): Blob | FormData | undefined {
  // A missing file throws here, before anything is sent.
  if (body === undefined || isFile(body)) return body && files.read(body.path);
  const form = new FormData();
  for (const part of body) addPart(form, part, files);
  return form;
}

function addPart(form: FormData, { name, data, type, filename }: FormPart, files: FileStore) {
  // A string with a type has to become a blob, since plain form fields carry no type of their own.
  if (typeof data === 'string' && type === undefined) return form.append(name, data);
  const content = typeof data === 'string' ? data : files.read(data.path);
  form.append(name, new Blob([content], { type }), filename);
}

const isFile = (body: FileReference | readonly FormPart[]): body is FileReference => 'path' in body;

function kindOf(contentType: string): TransferInfo['respType'] {
  // Comes before the test for text, so "text/json" counts as JSON, as does
  // "application/problem+json".
  if (/[/+]json\b/.test(contentType)) return 'json';
  return contentType.startsWith('text/') ? 'text' : 'blob';
}

function report(id: string, direction: 'upload' | 'download', bytes: number): void {
  sendEvent('fileTransferProgress', { id, direction, bytes, total: bytes });
}
