import type { TransferInfo } from '#native/device/file-transfer';
import type { AnyBlob } from './any-blob';
import { readBlobAsString } from './read-blob';

/** A reply whose body can be read more than once. */
export interface FileResponse {
  info(): TransferInfo;
  text(): Promise<string>;
  json(): Promise<unknown>;
  blob(): Promise<AnyBlob>;
  /** The file that holds the body, if one does. */
  path(): string | undefined;
}

/** A request for what lies in memory, in the form of those for files. */
export async function webFetch(url: string, request: RequestInit = {}): Promise<FileResponse> {
  const response = await fetch(url, request);
  const blob = await response.blob();
  const headers = Object.fromEntries(response.headers);
  const isJson = headers['content-type']?.startsWith('application/json');
  const text = () => readBlobAsString(blob);
  return {
    info: () => ({ status: response.status, headers, respType: isJson ? 'json' : 'blob' }),
    text,
    json: async () => JSON.parse(await text()),
    blob: async () => blob,
    path: () => undefined,
  };
}
