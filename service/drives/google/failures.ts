/*
 * Shapes refusals as Google error bodies, which give the reason and message in a list besides the
 * code. Handlers throw the DriveRefusal variants, while the host table holds ready replies for
 * general troubles.
 */
import { type DriveHost, DriveRefusal, json } from '../host';

const failure = (code: number, reason: string, message: string) =>
  json(code, { error: { code, message, errors: [{ domain: 'global', reason, message }] } });

export const refuse = (...parts: Parameters<typeof failure>) => new DriveRefusal(failure(...parts));

export const notFound = (id: string) => refuse(404, 'notFound', `File not found: ${id}.`);
export const invalid = (message = 'Invalid Value') => refuse(400, 'invalid', message);

export const googleFailures: Pick<DriveHost, 'troubles' | 'refuse'> = {
  troubles: {
    expired: failure(401, 'authError', 'Invalid Credentials'),
    busy: failure(403, 'userRateLimitExceeded', 'User Rate Limit Exceeded'),
    full: failure(403, 'storageQuotaExceeded', 'The user’s storage quota has been exceeded.'),
    // It has no such state.
    unready: failure(503, 'backendError', 'Transient failure'),
  },
  // Only 404 has a reason of its own here; other statuses are told as "invalid".
  refuse: (status, message) => failure(status, status === 404 ? 'notFound' : 'invalid', message),
};
