import { ApiError, ApiErrorCode } from '../../base/errors';

/** The drive was never connected, or its consent is worth nothing any more. */
export function needsConsent(error: unknown): boolean {
  if (!(error instanceof ApiError)) return false;
  const { status, code } = error.details;
  return (
    error.isAppNotAuthenticated ||
    (status === 404 && code === ApiErrorCode.ErrAppNotConnectedCode) ||
    (status === 403 && code === ApiErrorCode.ErrAppTokenInvalidCode)
  );
}
