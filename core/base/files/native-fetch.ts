import { FileBlob } from '#native/device/file-blob';
import {
  type TransferRequest,
  type TransferResponse,
  transfer,
} from '#native/device/file-transfer';
import { Log } from '../logging/log';

export interface NativeRequest extends Pick<TransferRequest, 'method' | 'url' | 'headers'> {
  /** A file, which may be a `FileBlob`, or the parts of a form. */
  data?: TransferRequest['body'];
}

/**
 * Sends a request whose bodies stream from and to files; with a path the reply's body replaces the
 * file there. Completes with any status.
 */
export function RNFetch(
  { data, ...request }: NativeRequest,
  cachePath?: string,
): Promise<TransferResponse> {
  return transfer(
    { ...request, body: data, path: cachePath },
    { onUpload: (written, total) => Log.debug('On upload progress: ', written, total) },
  );
}

export function RNBuildBlob(path: string, type?: string): Promise<FileBlob> {
  return FileBlob.open(path, type);
}
