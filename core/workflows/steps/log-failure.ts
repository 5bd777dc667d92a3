import { ApiError } from '../../base/errors';
import { Log } from '../../base/logging/log';

/** No failure of the work: the client has told of it, and a new sign-in is under way. */
export const isLostSignIn = (error: unknown) =>
  error instanceof ApiError && error.isNotAuthenticated;

export function logFailure(error: unknown, ...line: unknown[]): void {
  if (isLostSignIn(error)) Log.info('Reset authentication.');
  else Log.error(...line);
}
