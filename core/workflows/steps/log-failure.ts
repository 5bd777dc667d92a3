import { ApiError } from '../../base/errors';
import { Log } from '../../base/log';

/** A lost sign-in is no failure of the work: the client has told of it and a new one is under way. */
export function logFailure(error: unknown, ...line: unknown[]): void {
  if (error instanceof ApiError && error.isNotAuthenticated) Log.info('Reset authentication.');
  else Log.error(...line);
}
