import { hasNativeModule } from '#native/lookup';
import { retry } from '../async/retry';
import { withoutQuery } from '../errors';
import { Log } from '../logging/log';
import { RNFetch } from './native-fetch';
import { type FileResponse, webFetch } from './web-fetch';

export interface Download {
  url: string;
  /** How long to wait for the file to be there, in milliseconds. */
  maxDuration?: number;
  /** Between two tries, in milliseconds. */
  delay?: number;
  /** Where the file goes. */
  localPath?: string;
}

/** Downloads a file that may still be in the making: as long as there is none, it asks again. */
export async function downloadFile({
  url,
  maxDuration = 6_000_000,
  delay = 2000,
  localPath,
}: Download): Promise<FileResponse> {
  const start = Date.now();
  // Whoever has the whole address of an exported board can read it.
  const address = withoutQuery(url);
  return retry(async (tryAgain) => {
    const response = await get(url, localPath);
    const { status, respType } = response.info();
    if (status === 200) {
      Log.info(`Download succeeded from ${address}.`, status);
      if (respType === 'json' && hasError(await response.json())) {
        throw new Error('Error in download file json!');
      }
      return response;
    }
    const failure = `FileDownLoader downloadFile failed to download url: ${address}: ${status}`;
    if (status !== 404) {
      Log.error(`Download failed for ${address}: ${status}. Will stop.`);
      throw new Error(failure);
    }
    Log.errorNR(`Download failed for ${address}: ${status}. Will try again later.`);
    if (Date.now() - start > maxDuration) throw new Error(`${failure} canceled`);
    return tryAgain(delay);
  });
}

function get(url: string, localPath?: string): Promise<FileResponse> {
  return hasNativeModule('FileTransfer')
    ? RNFetch({ method: 'GET', url }, localPath)
    : webFetch(url);
}

function hasError(body: unknown): boolean {
  return typeof body === 'object' && body !== null && 'error' in body && Boolean(body.error);
}
