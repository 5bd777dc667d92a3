import { Reply } from '../../http/reply';
import { type DriveHost, DriveRefusal, json } from '../host';

/** Nobody may compare the summary as a whole: random dots follow the last slash. */
const summary = (tags: string) => `${tags}/${'.'.repeat(Math.ceil(Math.random() * 3))}`;

/** An error names its kind with a tag, and what is wrong inside it with another one. */
const nest = ([tag = '', ...inner]: string[], more: object = {}): object =>
  inner.length > 0 ? { '.tag': tag, [tag]: nest(inner, more) } : { '.tag': tag, ...more };

const failure = (status: number, tags: string, more = {}, headers = {}) =>
  json(status, { error_summary: summary(tags), error: nest(tags.split('/'), more) }, headers);

/** The tags of the error, from the outermost one. */
export const refuseDropbox = (tags: string, more = {}) =>
  new DriveRefusal(failure(409, tags, more));

/** An upload tells its reason in a field of its own. */
export const refuseUpload = (tags: string) => {
  const [, ...reason] = tags.split('/');
  const error = { '.tag': 'path', reason: nest(reason), upload_session_id: '' };
  return new DriveRefusal(json(409, { error_summary: summary(tags), error }));
};

/** What the API cannot read at all it refuses in plain words. */
export const refuseRequest = (reason: string) =>
  new Reply(400, { 'content-type': 'text/plain; charset=utf-8' }, `Error in call: ${reason}`);

export const dropboxFailures: Pick<DriveHost, 'troubles' | 'refuse'> = {
  troubles: {
    expired: failure(401, 'expired_access_token'),
    busy: json(
      429,
      {
        error_summary: summary('too_many_requests'),
        error: { reason: nest(['too_many_requests']) },
      },
      { 'retry-after': '1' },
    ),
    full: failure(409, 'path/insufficient_space'),
    unready: failure(409, 'in_progress'),
  },
  refuse: (_, message) => refuseRequest(message),
};
