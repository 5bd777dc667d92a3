/*
 * Builds the error replies of this drive host in one common shape. The functions made with refuse
 * return an exception that the caller has to throw, while boxFailures holds or makes plain replies
 * for the code that runs the host.
 */
import { newId } from '../../records/ids';
import { type DriveHost, DriveRefusal, empty, json } from '../host';

const failure = (status: number, code: string, message: string, context = {}, headers = {}) =>
  json(
    status,
    { type: 'error', status, code, message, context_info: context, request_id: newId(12) },
    headers,
  );

/**
 * It takes the same arguments as failure, so a context and headers can follow the message.
 */
export const refuse = (...parts: Parameters<typeof failure>) => new DriveRefusal(failure(...parts));

export const notFound = () => refuse(404, 'not_found', 'Not Found');
export const invalid = (message: string) => refuse(400, 'bad_request', message);
/** A folder tells of a list of others, a file of a single one. */
export const taken = (conflicts: object) =>
  refuse(409, 'item_name_in_use', 'Item with the same name already exists', { conflicts });

export const boxFailures: Pick<DriveHost, 'troubles' | 'refuse'> = {
  troubles: {
    expired: failure(401, 'unauthorized', 'Unauthorized'),
    busy: failure(
      429,
      'rate_limit_exceeded',
      'Request rate limit exceeded',
      {},
      { 'retry-after': '1' },
    ),
    full: failure(403, 'storage_limit_exceeded', 'Account storage limit reached'),
    unready: empty(202, { 'retry-after': '1' }),
  },
  // Only 404 has a code of its own here; a 409, for example, would be told as "bad_request".
  refuse: (status, message) =>
    failure(status, status === 404 ? 'not_found' : 'bad_request', message),
};
