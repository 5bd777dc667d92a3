/*
 * Stores files sent to Dropbox, in one request or through a session. A session lives in
 * files.uploads from start to finish and collects its pieces in the order they arrive; each
 * further request must name the offset reached so far. Both ways end in commit, which settles
 * conflicts with what is already at the path.
 */
import {
  type DriveFiles,
  type DriveItem,
  type DriveUpload,
  sizeOfUpload,
} from '../../records/drive-files';
import { newId } from '../../records/ids';
import { type DriveCall, DriveRefusal, empty, fieldIn, json, route, textIn } from '../host';
import { readArgument } from './arguments';
import { fileMetadata, revisionOf } from './entries';
import { refuseDropbox, refuseRequest, refuseUpload } from './failures';
import { findPlace } from './paths';

/** Some HTTP stacks add a character set, or drop the header when there is no body. */
function checkType({ headers }: DriveCall) {
  // The comparison is exact, so a type with a charset added is refused as well as a missing one.
  const type = headers['content-type'];
  if (type === 'application/octet-stream') return;
  throw new DriveRefusal(refuseRequest(`Bad HTTP "Content-Type" header: "${type ?? ''}"`));
}

function commit(files: DriveFiles, target: unknown, bytes: Uint8Array): DriveItem {
  const { item, parentId, name } = findPlace(files, textIn(target, 'path'));
  if (parentId === undefined) throw refuseUpload('path/not_found');
  if (!files.hasRoomFor(bytes)) throw refuseUpload('path/insufficient_space');
  // The mode is either plain text, such as "overwrite", or an object such as {".tag": "update",
  // "update": "00000000001a"}; left out, it means "add".
  const mode = fieldIn(target, 'mode') ?? 'add';
  const kind = typeof mode === 'string' ? mode : textIn(mode, '.tag');
  const isStrict = fieldIn(target, 'strict_conflict') === true;
  if (!item) {
    // An update of a file that is no longer there simply adds it, unless the client is strict.
    if (kind === 'update' && isStrict) throw refuseUpload('path/conflict/file');
    return files.add({ parentId, name, bytes });
  }
  if (!item.bytes) throw refuseUpload('path/conflict/folder');
  // An update replaces the file only if it names the current revision, so a change made in between
  // is not overwritten.
  const isExpected = kind === 'update' && textIn(mode, 'update') === revisionOf(item);
  if (kind === 'overwrite' || isExpected) return files.change(item, { bytes });
  // The same content is no conflict, unless somebody is strict about it.
  if (!isStrict && Buffer.compare(item.bytes, bytes) === 0) return item;
  throw refuseUpload('path/conflict/file');
}

function findUpload(files: DriveFiles, cursor: unknown, within = ''): DriveUpload {
  const upload = files.uploads.get(textIn(cursor, 'session_id'));
  if (!upload) throw refuseDropbox(`${within}not_found`);
  const offset = sizeOfUpload(upload);
  // A repeated append whose first try did arrive names an old offset and is refused instead of
  // being stored twice; correct_offset tells the client where to go on.
  if (fieldIn(cursor, 'offset') !== offset) {
    throw refuseDropbox(`${within}incorrect_offset`, { correct_offset: offset });
  }
  return upload;
}

export const uploadRoutes = [
  route('POST /2/files/upload', (call) => {
    checkType(call);
    return json(200, fileMetadata(commit(call.files, readArgument(call), call.bytes)));
  }),
  route('POST /2/files/upload_session/start', (call) => {
    checkType(call);
    const id = newId();
    // The real place is told only at finish, where commit reads it from the arguments.
    const target = { parentId: '', name: '' };
    call.files.uploads.set(id, { id, target, type: '', pieces: [call.bytes] });
    return json(200, { session_id: id });
  }),
  route('POST /2/files/upload_session/append_v2', (call) => {
    checkType(call);
    const upload = findUpload(call.files, fieldIn(readArgument(call), 'cursor'));
    upload.pieces.push(call.bytes);
    return empty(200);
  }),
  route('POST /2/files/upload_session/finish', (call) => {
    checkType(call);
    const argument = readArgument(call);
    const upload = findUpload(call.files, fieldIn(argument, 'cursor'), 'lookup_failed/');
    // The last bytes are joined here but not pushed to the session. If commit refuses, the offset
    // is unchanged and the same finish can be sent again.
    const content = Buffer.concat([...upload.pieces, call.bytes]);
    const item = commit(call.files, fieldIn(argument, 'commit'), content);
    call.files.uploads.delete(upload.id);
    return json(200, fileMetadata(item));
  }),
];
