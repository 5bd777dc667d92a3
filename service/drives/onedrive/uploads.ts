/*
 * Receives a file in consecutive fragments. Starting an upload records its target and hands out an
 * address; each PUT to that address is checked and appended to the entry in `files.uploads`. The
 * fragment that reaches the announced total turns the pieces into a new file or new content. Until
 * then the drive's items stay as they are.
 */
import { type DriveUpload, sizeOfUpload } from '../../records/drive-files';
import { newId } from '../../records/ids';
import { type DriveCall, empty, json, open, textIn } from '../host';
import { invalid, notFound, refuse, taken } from './failures';
import { checkRoom, checkState, folderAt, itemAt, itemRecord, readBody, readName } from './items';

/** The last range is refused when one before it was not so many bytes long, or several times that. */
const UNIT = 327_680;
/**
 * 62,914,560 bytes; a fragment of exactly that length is refused too.
 */
const LONGEST_RANGE = 60 * 1024 * 1024;
const WEEK = 7 * 86_400_000;

/** For a new file in the folder of the path, or for new content of the file that it names. */
export function beginUpload(call: DriveCall) {
  const { item = {} } = readBody(call);
  const isNew = call.at.name !== undefined;
  const known = isNew ? undefined : itemAt(call);
  checkState(call, known);
  const upload: DriveUpload = {
    id: newId(),
    target: {
      parentId: known?.parentId ?? folderAt(call),
      name: known?.name ?? readName(call.at.name),
      itemId: known?.id,
    },
    type: textIn(item, '@microsoft.graph.conflictBehavior'),
    pieces: [],
  };
  call.files.uploads.set(upload.id, upload);
  return json(200, {
    uploadUrl: call.openAddressOf(`/uploads/${upload.id}`),
    expirationDateTime: new Date(Date.now() + WEEK).toISOString(),
  });
}

function findUpload({ files, at }: DriveCall): DriveUpload {
  const upload = files.uploads.get(at.id ?? '');
  if (!upload) throw notFound();
  return upload;
}

const expected = (upload: DriveUpload) => ({ nextExpectedRanges: [`${sizeOfUpload(upload)}-`] });

function finish(call: DriveCall, { id, target, type, pieces }: DriveUpload) {
  // The last piece may have any length. Pieces of 655,360 and 10 bytes pass, while 500,000
  // followed by 10 is refused, and not before this point.
  if (pieces.slice(0, -1).some(({ length }) => length % UNIT !== 0)) {
    throw invalid('The fragments of this file have wrong sizes.');
  }
  const bytes = Buffer.concat(pieces);
  checkRoom(call, bytes);
  // Looked up afresh, since the drive may have changed since the upload began. A file found by its
  // id gets the bytes whatever `type` says; one that merely has the same name in that folder is
  // overwritten only for 'replace'.
  const known = call.files.find(target.itemId ?? '');
  const same = known ?? call.files.named(target.parentId, target.name);
  if (same && !known && type !== 'replace') throw taken();
  call.files.uploads.delete(id);
  if (same) return json(200, itemRecord(call.files.change(same, { bytes }), call));
  return json(201, itemRecord(call.files.add({ ...target, bytes }), call));
}

export const uploadRoutes = [
  open('PUT /uploads/{id}', (call) => {
    if (call.headers.authorization) {
      throw refuse(401, 'unauthenticated', 'This address grants access by itself.');
    }
    const upload = findUpload(call);
    const range = call.headers['content-range'] ?? '';
    // Without a match the array is empty, so all three values are undefined and the next check
    // refuses the request.
    const [first, last, total] = (range.match(/^bytes (\d+)-(\d+)\/(\d+)$/) ?? [])
      .slice(1)
      .map(Number);
    if (first === undefined || last === undefined || total === undefined) {
      throw invalid('The Content-Range header is missing or malformed.');
    }
    // Both ends of a range are inclusive: `bytes 0-99/250` announces 100 bytes.
    if (last - first + 1 !== call.bytes.length || call.bytes.length >= LONGEST_RANGE) {
      throw invalid('The fragment has another length than its header says, or is too long.');
    }
    if (first !== sizeOfUpload(upload)) {
      throw refuse(416, 'invalidRange', 'The uploaded fragment overlaps, or leaves a gap.');
    }
    upload.pieces.push(call.bytes);
    // With a total of 250, a range ending at 99 gets 202 and the next start; one ending at 249
    // finishes the file.
    return last + 1 < total ? json(202, expected(upload)) : finish(call, upload);
  }),
  open('GET /uploads/{id}', (call) => json(200, expected(findUpload(call)))),
  open('DELETE /uploads/{id}', (call) => {
    call.files.uploads.delete(findUpload(call).id);
    return empty(204);
  }),
];
