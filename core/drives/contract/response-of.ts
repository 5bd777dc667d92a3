import { DriveRequestError } from '../../model/drives/drive-request-error';

/** What a drive answered to a request that failed; nothing when it never answered. */
export const responseOf = (error: unknown): DriveRequestError['response'] =>
  error instanceof DriveRequestError ? error.response : undefined;

/** A field inside the records of such an answer, of which nothing is certain. */
export function dataIn(error: unknown, ...path: string[]): unknown {
  return path.reduce<unknown>(
    (record, name) =>
      typeof record === 'object' && record !== null ? Reflect.get(record, name) : undefined,
    responseOf(error)?.data,
  );
}
