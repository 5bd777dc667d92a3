import { isRefusal } from '../../base/errors';
import { DriveRequestError } from '../../model/drives/drive-request-error';
import type { ProviderType } from '../../model/drives/providers';
import { responseOf } from './response-of';

const BUSY = 429;
/** One drive refuses whoever asks too often as if they had no right. */
const BUSY_WORDS = /rateLimitExceeded/i;
const FULL = 507;

const FULL_WORDS =
  /insufficient_space|storageQuotaExceeded|quotaLimitReached|storage_limit_exceeded/;

/** What went wrong at first; work that failed for it tells of it as its cause. */
const rootOf = (error: unknown): unknown =>
  error instanceof Error && error.cause ? rootOf(error.cause) : error;

/** The drive has certainly not done what it was asked for, and would refuse it again. */
export function isRefused(error: unknown): boolean {
  const root = rootOf(error);
  const { status = 0, data } = responseOf(root) ?? {};
  if (status === BUSY || BUSY_WORDS.test(JSON.stringify(data) ?? '')) return false;
  return isRefusal(root) || status === FULL || (status >= 400 && status < 500);
}

/** Somebody has deleted the file, or put it elsewhere. */
export function isMissing(error: unknown): boolean {
  const { status, data } = responseOf(rootOf(error)) ?? {};
  return status === 404 || /not_found/.test(JSON.stringify(data) ?? '');
}

export const isDriveFull = (error: unknown): boolean =>
  FULL_WORDS.test(JSON.stringify(responseOf(rootOf(error))?.data) ?? '');

/** The drive that had no room for what failed. */
export function findFullDrive(error: unknown): ProviderType | undefined {
  const root = rootOf(error);
  return isDriveFull(root) && root instanceof DriveRequestError ? root.provider : undefined;
}
