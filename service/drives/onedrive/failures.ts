/*
 * Builds the error answers of OneDrive in their common JSON shape, either as plain replies for the
 * host or as refusals for handlers to throw.
 */
import { type DriveHost, DriveRefusal, json } from '../host';

const failure = (status: number, code: string, message: string, headers = {}) =>
  json(status, { error: { code, message, innerError: {} } }, headers);

/**
 * This and the functions below only return the refusal; the caller has to throw it.
 */
export const refuse = (...parts: Parameters<typeof failure>) => new DriveRefusal(failure(...parts));

export const notFound = () => refuse(404, 'itemNotFound', 'The resource could not be found.');
export const invalid = (message: string) => refuse(400, 'invalidRequest', message);
export const taken = () =>
  refuse(409, 'nameAlreadyExists', 'An item with the same name already exists under the parent.');

/**
 * The replies under troubles are made once and shared by all requests, so nobody may change them.
 */
export const oneDriveFailures: Pick<DriveHost, 'troubles' | 'refuse'> = {
  troubles: {
    expired: failure(401, 'InvalidAuthenticationToken', 'Access token has expired.'),
    busy: failure(429, 'activityLimitReached', 'Too many requests.', { 'retry-after': '1' }),
    full: failure(507, 'quotaLimitReached', 'Insufficient space available.'),
    unready: json(202, { status: 'inProgress', percentageComplete: 20 }),
  },
  refuse: (status, message) =>
    failure(status, status === 404 ? 'itemNotFound' : 'invalidRequest', message),
};
