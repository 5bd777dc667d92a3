import { type DriveCall, DriveRefusal, readRecord } from '../host';
import { refuseRequest } from './failures';

/** Where the body is the file, the arguments come in a header, which holds nothing beyond ASCII. */
export function readArgument({ headers }: DriveCall): Record<string, unknown> {
  const text = String(headers['dropbox-api-arg'] ?? '');
  const isPlain = /^[\x20-\x7e]+$/.test(text);
  return readRecord(isPlain ? text : '', () =>
    refuseRequest('HTTP header "Dropbox-API-Arg": could not decode input as JSON'),
  );
}

export function readBody({ headers, bytes }: DriveCall): Record<string, unknown> {
  if (!/^application\/json\b/.test(headers['content-type'] ?? '')) {
    throw new DriveRefusal(refuseRequest('Bad HTTP "Content-Type" header: expecting JSON'));
  }
  return readRecord(bytes.toString('utf8'), () =>
    refuseRequest('request body: could not decode input as JSON'),
  );
}
