/*
 * Takes in new files and new content, either in one request or in pieces. A multipart or media
 * body goes straight to store, while a resumable request only leaves a record in the uploads of
 * the user's files and answers with an open address. The pieces sent there are gathered in that
 * record until the announced total is reached, and only then is the file written. Name, folder and
 * type are therefore settled at the beginning and not by the pieces.
 */
import { type DriveItem, type DriveUpload, sizeOfUpload } from '../../records/drive-files';
import { newId } from '../../records/ids';
import { type DriveCall, DriveRefusal, empty, json, open, route, textIn } from '../host';
import { readParts } from '../multipart';
import { FOLDER_TYPE, fileRecord } from './entries';
import { googleFailures, invalid, notFound, refuse } from './failures';
import { checkRoom, checkState, findItem, nameIn, parentIn, readMetadata } from './items';

/** All pieces but the last are so many bytes long, or several times that. */
const UNIT = 262_144;

/** A new file, or new content and another name for one that is there. */
function store(
  call: DriveCall,
  given: { item?: DriveItem; metadata: Record<string, unknown>; type: string; bytes: Uint8Array },
): DriveItem {
  const { item, metadata, bytes } = given;
  checkRoom(call, bytes);
  const type = textIn(metadata, 'mimeType') || given.type;
  // A file that is there keeps its name unless the metadata gives another, and parents in the
  // metadata are not looked at.
  if (item) return call.files.change(item, { name: nameIn(metadata, item.name), type, bytes });
  return call.files.add({
    name: nameIn(metadata),
    parentId: parentIn(call, metadata),
    type,
    bytes: type === FOLDER_TYPE ? undefined : bytes,
  });
}

/** The first part tells of the file, the second one holds it; a folder has only the first. */
function takeWhole(call: DriveCall, item?: DriveItem) {
  const [first, content] = readParts(call.bytes, call.headers['content-type']);
  if (!first) throw invalid('Malformed multipart body.');
  const metadata = readMetadata(first.body.toString('utf8'));
  // The header is found in any letter case and on any line of the part's head; the dot stops
  // before a carriage return, so none ends up in the type.
  const type = content?.headers.match(/^content-type: *(.+)$/im)?.[1] ?? '';
  return store(call, { item, metadata, type, bytes: content?.body ?? Buffer.alloc(0) });
}

function begin(call: DriveCall, item?: DriveItem) {
  // The body may be empty here, which counts as metadata without any fields.
  const metadata = readMetadata(call.bytes.toString('utf8') || '{}');
  const upload: DriveUpload = {
    id: newId(),
    target: {
      parentId: item?.parentId ?? parentIn(call, metadata),
      name: nameIn(metadata, item?.name),
      itemId: item?.id,
    },
    type: textIn(metadata, 'mimeType') || String(call.headers['x-upload-content-type'] ?? ''),
    pieces: [],
  };
  call.files.uploads.set(upload.id, upload);
  // The answer at the end has the fields that are asked for now.
  const fields = call.query.get('fields');
  const query = fields ? `?fields=${encodeURIComponent(fields)}` : '';
  return empty(200, { location: call.openAddressOf(`/uploads/${upload.id}${query}`) });
}

const take = (call: DriveCall, item?: DriveItem) => {
  const kind = call.query.get('uploadType');
  if (kind === 'resumable') return begin(call, item);
  if (kind !== 'multipart') throw invalid('uploadType');
  return json(200, fileRecord(takeWhole(call, item), call));
};

/** Tells how much has been kept, which may be less than was sent. */
function goOn(upload: DriveUpload) {
  // The range names the last byte kept, not the number of bytes: 262,144 bytes are told as
  // 0-262143. With nothing kept there is no such byte, so the header is left out.
  const size = sizeOfUpload(upload);
  return empty(308, size > 0 ? { range: `bytes=0-${size - 1}` } : {});
}

function takePiece(call: DriveCall, upload: DriveUpload, from: number, total: number) {
  const kept = sizeOfUpload(upload);
  const end = from + call.bytes.length;
  if (from > kept) throw refuse(503, 'backendError', 'There is a gap before these bytes.');
  // A piece that reaches the total may have any length; the others must fill whole units.
  if (end < total && call.bytes.length % UNIT !== 0) throw invalid('Not a multiple of 256 KiB.');
  // A piece may begin before the end of what is kept, and the bytes already there are skipped.
  // With 524,288 kept and a piece from 262,144, the first 262,144 bytes of it are dropped.
  const piece = call.bytes.subarray(kept - from);
  // Whoever believes that everything has arrived sends a gap next.
  const isCut = upload.pieces.length === 0 && piece.length > UNIT;
  // Only about half of a large first piece is kept, in whole units: of 1,048,576 bytes, which are
  // 4 units, 2 are kept, and of 300,000 bytes the minimum of 1 unit. The sender must go on from
  // the range in the answer.
  const part = isCut ? Math.max(1, Math.floor(piece.length / 2 / UNIT)) * UNIT : piece.length;
  upload.pieces.push(piece.subarray(0, part));
  if (sizeOfUpload(upload) < total) return goOn(upload);

  const bytes = Buffer.concat(upload.pieces);
  const { itemId, parentId, name } = upload.target;
  if (!call.files.hasRoomFor(bytes)) throw new DriveRefusal(googleFailures.troubles.full);
  // If the file named at the beginning is gone by now, the bytes become a new one in the
  // remembered folder.
  const known = call.files.find(itemId ?? '');
  const item = known
    ? call.files.change(known, { name, type: upload.type, bytes })
    : call.files.add({ parentId, name, type: upload.type, bytes });
  // Marks the upload as finished, so that a repeated request is answered with this file and does
  // not store it again.
  upload.itemId = item.id;
  return json(200, fileRecord(item, call));
}

/** New content for a file that is still as the request expects it. */
function replace(call: DriveCall) {
  const item = findItem(call);
  // Comes before the choice of upload type, so a resumable upload is refused at its beginning; its
  // pieces are not compared with an etag.
  checkState(call, item);
  const kind = call.query.get('uploadType');
  if (kind === 'resumable') return begin(call, item);
  if (kind !== 'media') throw invalid('uploadType');
  const type = call.headers['content-type'] ?? '';
  return json(200, fileRecord(store(call, { item, metadata: {}, type, bytes: call.bytes }), call));
}

export const uploadRoutes = [
  route('PUT /upload/drive/v2/files/{id}', replace),
  route('POST /upload/drive/v3/files', (call) => take(call)),
  route('PATCH /upload/drive/v3/files/{id}', (call) => take(call, findItem(call))),

  open('PUT /uploads/{id}', (call) => {
    const upload = call.files.uploads.get(call.at.id ?? '');
    if (!upload) throw notFound('the upload');
    // Looked up before the range is read, so any later request to a finished upload gets the
    // file's record.
    const finished = call.files.find(upload.itemId ?? '');
    if (finished) return json(200, fileRecord(finished, call));
    const range = call.headers['content-range'] ?? '';
    const [, first, last, total] = range.match(/^bytes (?:(\d+)-(\d+)|\*)\/(\d+)$/) ?? [];
    if (total === undefined) throw invalid('Content-Range');
    if (first === undefined) return goOn(upload);
    // Both ends are included, so 0-524287 must come with exactly 524,288 bytes.
    if (Number(last) - Number(first) + 1 !== call.bytes.length) throw invalid('Content-Range');
    return takePiece(call, upload, Number(first), Number(total));
  }),
];
