/*
 * Takes new files and new versions of files, either whole in one multipart request or piece by
 * piece through an upload session. A session is kept in files.uploads: begin stores it, takePart
 * puts each piece at its index, and commit joins the pieces and only then adds or changes an item.
 * A file id in the path, or remembered in the session, decides between a new version and a new
 * file.
 */
import type { DriveUpload } from '../../records/drive-files';
import { newId } from '../../records/ids';
import { type DriveCall, empty, fieldIn, json, readRecord, route, textIn } from '../host';
import { readParts } from '../multipart';
import { boxFailures, invalid, notFound, refuse } from './failures';
import {
  checkFree,
  checkRoom,
  checkState,
  digestOf,
  fileAt,
  folderNamed,
  readBody,
  readName,
  readPlace,
  record,
} from './items';

const PART_SIZE = 8_388_608;
const SMALLEST = 20_000_000;
const ENTRIES_PER_PAGE = 1000;

const entries = (status: number, item: Parameters<typeof record>[0]) =>
  json(status, { total_count: 1, entries: [record(item)] });

/** What is told of the file must come before the file itself. */
function takeWhole(call: DriveCall) {
  const { files } = call;
  const [attributes, file] = readParts(call.bytes, call.headers['content-type']);
  if (!attributes || !file || !/name="attributes"/.test(attributes.headers)) {
    throw invalid('The part "attributes" must come before the part "file".');
  }
  // The attributes are parsed for a new version too, so broken JSON is refused there as well,
  // though only a new file takes its place from them.
  const wanted = readRecord(attributes.body.toString('utf8'), () =>
    boxFailures.refuse(400, 'Attributes are no JSON.'),
  );
  checkRoom(files, file.body);
  if (call.at.id) {
    const known = fileAt(call);
    checkState(call, known);
    return entries(200, files.change(known, { bytes: file.body }));
  }
  const place = readPlace(files, wanted);
  checkFree(files, place);
  return entries(201, files.add({ ...place, bytes: file.body }));
}

/** An upload must be announced with its size. */
function begin(call: DriveCall) {
  const wanted = readBody(call);
  // A missing or unreadable size becomes NaN, which fails every comparison. The negated test
  // refuses it, where size < SMALLEST would let it through.
  const size = Number(wanted.file_size);
  if (!(size >= SMALLEST)) throw refuse(400, 'file_size_too_small', 'Too small for a session.');
  const known = call.at.id ? fileAt(call) : undefined;
  const target = known
    ? { parentId: known.parentId, name: known.name, itemId: known.id }
    : {
        parentId: folderNamed(call.files, textIn(wanted, 'folder_id')),
        name: readName(textIn(wanted, 'file_name')),
      };
  // This refuses a taken name before any part is sent; commit checks again, since the name may be
  // taken while parts arrive.
  if (!known) checkFree(call.files, target);
  const upload: DriveUpload = { id: newId(), target, type: '', size, pieces: [] };
  call.files.uploads.set(upload.id, upload);
  return json(201, describe(call, upload));
}

/**
 * 20,000,000 bytes make 2.38 parts, rounded up to 3. Pieces may come in any order and leave gaps
 * in the array, so filter(Boolean) counts those received.
 */
function describe(call: DriveCall, { id, size = 0, pieces }: DriveUpload) {
  const address = call.addressOf(`/api/2.0/files/upload_sessions/${id}`);
  return {
    id,
    type: 'upload_session',
    part_size: PART_SIZE,
    total_parts: Math.ceil(size / PART_SIZE),
    num_parts_processed: pieces.filter(Boolean).length,
    session_endpoints: {
      upload_part: address,
      status: address,
      list_parts: `${address}/parts`,
      commit: `${address}/commit`,
      abort: address,
    },
  };
}

/**
 * A session without an announced size counts as not found, which is what makes the cast below
 * hold.
 */
function findUpload({ files, at }: DriveCall): DriveUpload & { size: number } {
  const upload = files.uploads.get(at.session ?? '');
  if (upload?.size === undefined) throw notFound();
  return upload as DriveUpload & { size: number };
}

const partRecord = (bytes: Uint8Array, index: number) => ({
  part_id: `part${index}`,
  offset: index * PART_SIZE,
  size: bytes.length,
  sha1: Buffer.from(digestOf(bytes), 'base64').toString('hex'),
});

const checkDigest = ({ headers }: DriveCall, bytes: Uint8Array) => {
  if (headers.digest !== `sha=${digestOf(bytes)}`) throw invalid('The digest is another one.');
};

function takePart(call: DriveCall) {
  const upload = findUpload(call);
  const range = call.headers['content-range'] ?? '';
  const [first, last, total] = (range.match(/^bytes (\d+)-(\d+)\/(\d+)$/) ?? [])
    .slice(1)
    .map(Number);
  if (first === undefined || last === undefined || total !== upload.size) {
    throw invalid('Content-Range');
  }
  // Each part but the last is exactly PART_SIZE long. Of 20,000,000 bytes the third part is
  // announced as "bytes 16777216-19999999/20000000": end is cut to the total, the body must hold
  // 3,222,784 bytes, and they go to index 2.
  const end = Math.min(first + PART_SIZE, total);
  if (first % PART_SIZE !== 0 || last + 1 !== end || call.bytes.length !== end - first) {
    throw refuse(416, 'range_not_satisfiable', 'Parts begin and end where the session says.');
  }
  checkDigest(call, call.bytes);
  const index = first / PART_SIZE;
  if (upload.pieces[index]) throw refuse(409, 'range_overlaps_existing_range', 'Already there.');
  upload.pieces[index] = call.bytes;
  return json(200, { part: partRecord(call.bytes, index) });
}

/** The parts are put together behind the scenes, so that the first commit comes too early. */
function commit(call: DriveCall) {
  const upload = findUpload(call);
  const bytes = Buffer.concat(upload.pieces.filter(Boolean));
  const parts = fieldIn(readBody(call), 'parts');
  const named = Array.isArray(parts) ? parts.map((part) => textIn(part, 'part_id')) : [];
  // every skips gaps, so this compares just the received parts with the identifiers given, which
  // must stand in order. A part that was never sent shows in the length instead.
  const isWhole = upload.pieces.every((_, index) => named[index] === `part${index}`);
  if (bytes.length !== upload.size || !isWhole) throw invalid('Parts are missing.');
  checkDigest(call, bytes);
  // Only a commit that passed the checks above is remembered, so a bad one does not use up the
  // early "unready" reply.
  if (!call.files.askedAfter.has(upload.id)) {
    call.files.askedAfter.add(upload.id);
    return boxFailures.troubles.unready;
  }
  checkRoom(call.files, bytes);
  const { itemId, ...place } = upload.target;
  const known = call.files.find(itemId ?? '');
  if (known) checkState(call, known);
  if (!known) checkFree(call.files, place);
  // By now the checks have passed. A commit refused earlier keeps its session and pieces and can
  // be sent again.
  call.files.uploads.delete(upload.id);
  const item = known ? call.files.change(known, { bytes }) : call.files.add({ ...place, bytes });
  return entries(201, item);
}

const SESSION = '/api/2.0/files/upload_sessions/{session}';

export const uploadRoutes = [
  route('POST /api/2.0/files/content', takeWhole),
  route('POST /api/2.0/files/{id}/content', takeWhole),
  route('POST /api/2.0/files/upload_sessions', begin),
  route('POST /api/2.0/files/{id}/upload_sessions', begin),
  route(`PUT ${SESSION}`, takePart),
  route(`GET ${SESSION}`, (call) => json(200, describe(call, findUpload(call)))),
  route(`GET ${SESSION}/parts`, (call) => {
    // map keeps the gaps and the index, so the offset of a part stays right when an earlier one is
    // missing; filter then drops the gaps.
    const parts = findUpload(call).pieces.map(partRecord).filter(Boolean);
    const offset = Number(call.query.get('offset') ?? 0);
    const limit = Math.min(Number(call.query.get('limit') ?? ENTRIES_PER_PAGE), ENTRIES_PER_PAGE);
    const page = parts.slice(offset, offset + limit);
    return json(200, { entries: page, offset, limit, total_count: parts.length });
  }),
  route(`POST ${SESSION}/commit`, commit),
  route(`DELETE ${SESSION}`, (call) => {
    call.files.uploads.delete(findUpload(call).id);
    return empty(204);
  }),
];
