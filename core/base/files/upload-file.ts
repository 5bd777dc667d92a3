/*
 * Sends a `FileBlob` through the native transfer and other blobs through `fetch`. Both complete
 * with any status, so the status is checked here once for the two.
 */
import { FileBlob } from '#native/device/file-blob';
import { makeApiError } from '../errors';
import type { AnyBlob } from './any-blob';
import { RNFetch } from './native-fetch';
import { type FileResponse, webFetch } from './web-fetch';

/** Puts a file to an address that the service has handed out. */
export async function uploadFile({
  url,
  blob,
}: {
  url: string;
  blob: AnyBlob;
}): Promise<FileResponse> {
  const request = { method: 'PUT', url, headers: { 'Content-Type': blob.type } };
  const response: FileResponse =
    blob instanceof FileBlob
      ? await RNFetch({ ...request, data: blob })
      : await webFetch(url, { ...request, body: blob });
  const { status } = response.info();
  if (status < 200 || status > 299) {
    // A body that can't be read is left out, so that its failure doesn't hide the status.
    throw makeApiError(request, status, await response.text().catch(() => undefined));
  }
  return response;
}
