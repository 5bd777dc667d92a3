/*
 * Answers the drive's requests for folders, files, search and copies, with uploads on a second
 * host that shares its failures. A handler reads the call, finds its item or place through the
 * helpers of the items module and answers with a record. Those helpers throw a refusal when
 * something is wrong, so they have to run before the files are changed.
 */
import { Reply, redirect } from '../../http/reply';
import type { DriveItem } from '../../records/drive-files';
import {
  type DriveCall,
  type DriveHost,
  type DriveRoute,
  empty,
  json,
  route,
  textIn,
} from '../host';
import { isPicture, thumbnail } from '../renditions';
import { boxFailures, invalid, notFound, refuse, taken } from './failures';
import {
  checkFree,
  checkRoom,
  checkState,
  fileAt,
  folderNamed,
  readBody,
  readName,
  readPlace,
  record,
} from './items';
import { uploadRoutes } from './uploads';

/** Some clients end addresses of single items with a slash. */
const onFile = (method: string, handle: DriveRoute['handle']) =>
  ['', '/'].map((end) => route(`${method} /2.0/files/{id}${end}`, handle));

function list({ query }: DriveCall, items: readonly DriveItem[], mostPerPage: number) {
  // A wish for 5000 entries is cut to the most allowed, and the answer tells the limit that was
  // used.
  const limit = Math.min(Number(query.get('limit') ?? 100), mostPerPage);
  const offset = Number(query.get('offset') ?? 0);
  // Comparisons with NaN are false, so the negated form also refuses values that are no numbers.
  if (!(limit >= 1 && offset >= 0)) throw invalid('Invalid value for "limit" or "offset".');
  // An offset past the end gives an empty page, still with the full count.
  const page = items.slice(offset, offset + limit);
  return json(200, { entries: page.map(record), total_count: items.length, limit, offset });
}

/**
 * This offset itself is still served, and 10,001 is refused.
 */
const LAST_OFFSET = 10_000;

function search(call: DriveCall) {
  const keyword = call.query.get('query') ?? '';
  // An offset that is no number passes here and is refused by list.
  if (!keyword || Number(call.query.get('offset') ?? 0) > LAST_OFFSET) throw invalid('query');
  const words = keyword.toLowerCase().split(/\s+/);
  const isFound = ({ name }: DriveItem) => {
    const known = name.toLowerCase().split(/[^\p{L}\p{N}']+/u);
    // Words may come in any order, but each must begin a word of the name: "20 rep" finds
    // "Report-2024.pdf", and "port" doesn't. The empty word left by a space at the end fits any
    // name.
    return words.every((word) => known.some((each) => each.startsWith(word)));
  };
  return list(call, call.files.items.filter(isFound), 200);
}

/** Asks beforehand whether a file would be taken. */
function checkUpload(call: DriveCall) {
  const { files, at } = call;
  const wanted = readBody(call);
  // Only the announced size is known yet, and a missing one counts as 0.
  checkRoom(files, { length: Number(wanted.size ?? 0) });
  // With an id the content is for a file that must exist already, so its name isn't checked;
  // without one the place must be free.
  if (at.id) fileAt(call);
  else checkFree(files, readPlace(files, wanted));
  return json(200, { upload_url: call.addressOf('/api/2.0/files/content'), upload_token: null });
}

const apiRoutes = [
  route('GET /2.0/folders/{id}/items', (call) =>
    list(call, call.files.in(folderNamed(call.files, call.at.id ?? '')), 1000),
  ),
  route('GET /2.0/search', search),
  route('POST /2.0/folders', (call) => {
    const place = readPlace(call.files, readBody(call));
    checkFree(call.files, place);
    // An item without bytes is a folder.
    return json(201, record(call.files.add({ ...place, bytes: undefined })));
  }),

  route('OPTIONS /2.0/files/content', checkUpload),
  route('OPTIONS /2.0/files/{id}/content', checkUpload),
  route('GET /2.0/files/{id}/content', (call) =>
    redirect(call.openAddressOf(`/contents/${fileAt(call).id}`)),
  ),
  route('GET /2.0/files/{id}/thumbnail.png', async (call) => {
    const item = fileAt(call);
    const side = Number(call.query.get('max_width') ?? 256);
    // Larger wishes are cut to 320, and an item that is no picture is never handed to thumbnail.
    const picture = isPicture(item) && (await thumbnail(item, 'png', Math.min(side, 320)));
    if (!picture) throw refuse(404, 'preview_cannot_be_generated', 'Representation not possible');
    return new Reply(200, { 'content-type': 'image/png' }, picture);
  }),
  ...onFile('PUT', (call) => {
    const item = fileAt(call);
    const name = readName(textIn(readBody(call), 'name'));
    const same = call.files.named(item.parentId, name);
    // A file may be given the name it already has, since the item found is then itself.
    if (same && same !== item) throw taken(record(same));
    return json(200, record(call.files.change(item, { name })));
  }),
  ...onFile('DELETE', (call) => {
    const item = fileAt(call);
    // This must come before the deletion, so that a client with an outdated etag removes nothing.
    checkState(call, item);
    call.files.delete(item.id);
    return empty(204);
  }),
  route('POST /2.0/files/{id}/copy', (call) => {
    const { bytes, name } = fileAt(call);
    // A copy without a new name keeps the old one, so in the same folder checkFree refuses it.
    const place = readPlace(call.files, readBody(call), name);
    checkFree(call.files, place);
    // A copy takes as much room as its original, so it is checked like new content.
    checkRoom(call.files, bytes);
    return json(201, record(call.files.add({ ...place, bytes })));
  }),
  route('GET /2.0/files/{id}', (call) => {
    if (!call.at.id) throw notFound();
    return json(200, record(fileAt(call)));
  }),
];

export const box: DriveHost = { app: 'box', routes: apiRoutes, ...boxFailures };

/** Content goes up to a host of its own. */
export const boxUpload: DriveHost = { app: 'box', routes: uploadRoutes, ...boxFailures };
