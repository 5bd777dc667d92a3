import { isLostSignIn, isTimeout, Log } from '#core';
import { T } from '../i18n';
import { showToast } from '../kit';

const isConnectionFailure = (error: unknown) =>
  String(error).includes('TypeError: Network request failed');

function toastRequestError(error: unknown): void {
  Log.errorNR(error);
  const text =
    (isConnectionFailure(error) && T('toast-network-request-failed')) ||
    (isTimeout(error) && T('toast-network-slow'));
  if (text) showToast(text);
}

export const useToastRequestError = () => toastRequestError;

/** A sign-in that is over is no failure of what was asked for: the client sees to a new one. */
export function logRefusal(error: unknown, line: string): void {
  if (isLostSignIn(error)) Log.info('Reset authentication.');
  else Log.errorNR(line, error);
}
