/*
 * Logs failures as errors, except a lost sign-in, which gets a fixed info line.
 */
import { isLostSignIn } from '../../base/errors';
import { Log } from '../../base/logging/log';

export function logFailure(error: unknown, ...line: unknown[]): void {
  if (isLostSignIn(error)) Log.info('Reset authentication.');
  else Log.error(...line);
}
