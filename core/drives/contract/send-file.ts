import { withoutQuery } from '../../base/errors';
import { type NativeRequest, RNFetch } from '../../base/files/native-fetch';
import type { FileResponse } from '../../base/files/web-fetch';
import { DriveRequestError } from '../../model/drives/drive-request-error';
import type { ProviderType } from '../../model/drives/providers';
import { readJson } from './read-json';

export interface TransferOptions {
  /** The file that takes the answer's body. */
  path?: string;
  /** Whether a refusal tells that what was asked for is done, as when an answer got lost before. */
  isDone?(response: FileResponse): boolean | Promise<boolean>;
}

/** One request whose bodies stream from and to files. */
export async function sendFile(
  provider: ProviderType,
  request: NativeRequest,
  { path, isDone }: TransferOptions = {},
): Promise<FileResponse> {
  const response = await RNFetch(request, path);
  const { status, headers, respType } = response.info();
  if (status <= 300 || (await isDone?.(response))) return response;
  const text = await response.text().catch(() => '');
  throw new DriveRequestError(provider, {
    message: `${withoutQuery(request.url)} failed with status: ${status} result: ${text}`,
    response: { status, headers, data: respType === 'json' ? readJson(text) : text },
  });
}
