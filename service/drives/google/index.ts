/*
 * Answers the Google Drive file API over one account's DriveFiles. Handlers find the item, check
 * what the request may do with it, and reply through fileRecord, which picks the fields. Lists of
 * files and of team drives both go through takePage, whose token carries the position and the
 * question, so no paging state is kept. The uploads are added to the same host.
 */
import { Reply } from '../../http/reply';
import type { DriveItem } from '../../records/drive-files';
import { type DriveCall, type DriveHost, empty, json, route, textIn } from '../host';
import { asPdf } from '../renditions';
import { fileRecord, isOwnDocument, typeOf } from './entries';
import { googleFailures, invalid, refuse } from './failures';
import {
  checkRoom,
  checkState,
  findItem,
  listsTeamDrives,
  nameIn,
  parentIn,
  readMetadata,
} from './items';
import { readQuery } from './query';
import { uploadRoutes } from './uploads';

function readPageSize({ query }: DriveCall, usual: number, most: number): number {
  const size = Number(query.get('pageSize') ?? usual);
  // Text that is no number becomes NaN and fails both comparisons, so the negated test refuses it
  // together with 0 and sizes above the most.
  if (!(size >= 1 && size <= most)) throw invalid('pageSize');
  return size;
}

/** A page goes on only for whoever asks the same as for the first one. */
const questionOf = ({ query }: DriveCall) =>
  [...query].filter(([name]) => name !== 'pageToken').join('&');

/**
 * With 250 items and a size of 100 the first reply is empty and its token says 0; the next pages
 * end at 100, 200 and 300, and the last has no token. An empty result ends at once, as nothing is
 * left to promise.
 */
function takePage<Item>(call: DriveCall, items: readonly Item[], size: number) {
  const token = call.query.get('pageToken');
  // A token is the position and the question on two lines, in base64url. Without one the position
  // is 0.
  const [at, question] = token ? Buffer.from(token, 'base64url').toString().split('\n') : ['0'];
  const from = Number(at);
  if ((token && question !== questionOf(call)) || !Number.isInteger(from))
    throw invalid('pageToken');
  // The first page of a search may hold nothing although there is more.
  const end = token || items.length === 0 ? from + size : 0;
  const next = Buffer.from(`${end}\n${questionOf(call)}`).toString('base64url');
  return { items: items.slice(from, end), ...(end < items.length && { nextPageToken: next }) };
}

function search(call: DriveCall): DriveItem[] {
  const { files, query } = call;
  const wanted = query.get('q') ?? '';
  let fits: (item: DriveItem) => boolean = () => true;
  try {
    // The query is turned into a test once, before filtering; one that cannot be read is answered
    // as an invalid value.
    if (wanted) fits = readQuery(wanted, files);
  } catch {
    throw invalid();
  }
  // Words are looked for only in what the user has opened, unless all drives are named.
  const isNarrow = query.get('corpora') !== 'allDrives' && /\bname contains\b/.test(wanted);
  const hasTeams = listsTeamDrives(call) && !isNarrow;
  // Trashed items take part as well, so leaving them out is up to the query.
  return files.withTrash.filter((item) => fits(item) && (hasTeams || !files.teamDriveOf(item.id)));
}

const fileRoutes = [
  route('GET /drive/v3/drives', (call) => {
    const drives = [...call.files.teamDrives].map(([id, name]) => ({ id, name }));
    const { items, nextPageToken } = takePage(call, drives, readPageSize(call, 10, 100));
    return json(200, { drives: items, nextPageToken });
  }),
  route('GET /drive/v3/files', (call) => {
    const page = takePage(call, search(call), readPageSize(call, 100, 1000));
    const fields = call.query.get('fields') ?? 'nextPageToken,files';
    // "nextPageToken,files(id,name)" gives "id,name" for each file. Plain "files" has no brackets
    // and falls back to the four usual fields.
    const inner = fields.match(/\bfiles\(([^)]*)\)/)?.[1];
    const files = page.items.map((item) =>
      fileRecord(item, call, inner ?? 'kind,id,name,mimeType'),
    );
    // A client that names its fields without nextPageToken is not told that there is more.
    const isTold = /\bnextPageToken\b/.test(fields) && page.nextPageToken !== undefined;
    return json(200, { files, ...(isTold && { nextPageToken: page.nextPageToken }) });
  }),
  route('GET /drive/v3/files/{id}', (call) => {
    const item = findItem(call);
    if (call.query.get('alt') !== 'media') return json(200, fileRecord(item, call));
    // Documents of the drive's own kind may hold an empty buffer, so testing the bytes alone would
    // send them as empty files; they go out through export instead.
    if (!item.bytes || isOwnDocument(item)) {
      throw refuse(403, 'fileNotDownloadable', 'Only files with binary content can be downloaded.');
    }
    return new Reply(200, { 'content-type': typeOf(item) }, item.bytes);
  }),
  route('GET /drive/v2/files/{id}', (call) => json(200, fileRecord(findItem(call), call))),
  /** Knows all drives without being told. */
  route('GET /drive/v3/files/{id}/export', (call) => {
    const item = call.files.find(call.at.id ?? '');
    // An unknown id gets the same refusal as a file that cannot be exported.
    if (!item || !isOwnDocument(item)) {
      throw refuse(403, 'fileNotExportable', 'Export only supports Docs Editors files.');
    }
    const type = call.query.get('mimeType');
    if (type !== 'application/pdf') throw invalid('The requested conversion is not supported.');
    return new Reply(200, { 'content-type': type }, asPdf(item));
  }),
  route('PATCH /drive/v3/files/{id}', (call) => {
    const item = findItem(call);
    const metadata = readMetadata(call.bytes.toString('utf8'));
    // Without a type in the metadata the item keeps the one it has.
    const type = textIn(metadata, 'mimeType') || item.type;
    const changed = call.files.change(item, { name: nameIn(metadata, item.name), type });
    return json(200, fileRecord(changed, call));
  }),
  route('POST /drive/v3/files/{id}/copy', (call) => {
    const { bytes, name, type } = findItem(call);
    // Folders have no bytes and cannot be copied; an empty document can, since its buffer still
    // counts as present.
    if (!bytes) throw refuse(403, 'cannotCopyFile', 'This file cannot be copied by the user.');
    checkRoom(call, bytes);
    // A copy may come without a body, which then stands for empty metadata.
    const metadata = readMetadata(call.bytes.toString('utf8') || '{}');
    const parentId = parentIn(call, metadata);
    const copy = call.files.add({ bytes, type, parentId, name: nameIn(metadata, name) });
    return json(200, fileRecord(copy, call));
  }),
  ...['v2', 'v3'].map((version) =>
    route(`DELETE /drive/${version}/files/{id}`, (call) => {
      const item = findItem(call);
      // Only the older version knows conditions.
      if (version === 'v2') checkState(call, item);
      // The condition must be checked before this line, so that a version 2 request with an
      // outdated state leaves the item in place.
      call.files.delete(item.id);
      return empty(204);
    }),
  ),
];

export const google: DriveHost = {
  app: 'google',
  routes: [...fileRoutes, ...uploadRoutes],
  ...googleFailures,
};
