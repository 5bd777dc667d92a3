/*
 * Answers the Dropbox file API over one account's DriveFiles: listing, searching, creating,
 * moving, copying, deleting, downloading and rendering. Handlers read their arguments from the
 * JSON body, or from a header where the reply is a file, and find items through findPlace.
 * Refusals are thrown as DriveRefusal with a path of tags. Listing and searching keep nothing
 * between requests, because the cursor handed to the client holds the whole question. The routes
 * are split over two hosts that share one app name and the same failures.
 */
import { Reply } from '../../http/reply';
import { type DriveFiles, type DriveItem, ROOT } from '../../records/drive-files';
import { type DriveHost, DriveRefusal, fieldIn, json, readRecord, route, textIn } from '../host';
import { asPdf, isPicture, thumbnail } from '../renditions';
import { readArgument, readBody } from './arguments';
import { entry, fileMetadata, revisionOf } from './entries';
import { dropboxFailures, refuseDropbox, refuseRequest } from './failures';
import { findPlace, freeName } from './paths';
import { uploadRoutes } from './uploads';

/**
 * Only the ending of the name counts, in either case: "Kick-off.pptx" fits, while "Welcome.pdf"
 * and "Packing list.txt" do not.
 */
const PRINTABLE = /\.(ai|docx?|docm|eps|gdoc|gslides|odp|odt|pp[st]m|pp[st]x?|rtf)$/i;

/**
 * Travels to the client and back as base64url JSON. What "of" means depends on the kind: the id of
 * a folder for a list, the words looked for in a search.
 */
interface Cursor {
  readonly kind: 'list' | 'search';
  readonly of: string;
  readonly from: number;
  readonly limit: number;
}

const writeCursor = (cursor: Cursor) => Buffer.from(JSON.stringify(cursor)).toString('base64url');

function readCursor(text: string, kind: Cursor['kind']): Cursor {
  const cursor = readRecord(Buffer.from(text, 'base64url').toString(), () =>
    refuseRequest('cursor: Invalid "cursor" parameter'),
  );
  // Without this check the words of a search would be taken for a folder id, or the other way
  // round.
  if (cursor.kind !== kind) throw new DriveRefusal(refuseRequest('cursor: of another request'));
  const { of, from, limit } = cursor;
  return { kind, of: String(of), from: Number(from), limit: Number(limit) };
}

function readLimit(value: unknown, most: number): number {
  // A limit left out means the most that is allowed. Zero, a number above the most and a number
  // sent as text are refused, not adjusted.
  const limit = value ?? most;
  if (typeof limit === 'number' && limit >= 1 && limit <= most) return limit;
  throw new DriveRefusal(refuseRequest(`limit: must be from 1 to ${most}`));
}

/**
 * With 2500 items and a limit of 2000 the first page ends at 2000 and has more; the next starts
 * there, ends at 4000 and has not. The following cursor is written in either case, and the callers
 * decide whether to send it.
 */
function page(items: readonly DriveItem[], cursor: Cursor) {
  const end = cursor.from + cursor.limit;
  const next = writeCursor({ ...cursor, from: end });
  return { items: items.slice(cursor.from, end), hasMore: end < items.length, next };
}

function list(files: DriveFiles, cursor: Cursor) {
  // The folder is read afresh for each page, so the cursor's position counts in the folder as it
  // is now.
  const { items, hasMore, next } = page(files.in(cursor.of), cursor);
  const gone = ['gone', 'gone.pdf'].map((name) => ({
    '.tag': 'deleted',
    name,
    path_lower: `/${name}`,
  }));
  // A listing that goes on also tells what has been deleted since it began.
  const entries = [...(cursor.from > 0 ? gone : []), ...items.map(entry)];
  // The cursor goes out even on the last page, unlike in a search, so a client can continue a
  // finished listing; has_more tells it whether entries are left.
  return json(200, { entries, cursor: next, has_more: hasMore });
}

function search(files: DriveFiles, cursor: Cursor) {
  const found = files.items.filter(({ name }) =>
    name.toLowerCase().includes(cursor.of.toLowerCase()),
  );
  const { items, hasMore, next } = page(found, cursor);
  const matches = items.map((item) => ({
    metadata: { '.tag': 'metadata', metadata: entry(item) },
  }));
  return json(200, { matches, has_more: hasMore, ...(hasMore && { cursor: next }) });
}

/**
 * The tag in "within" names the argument at fault, so a move from an unknown place fails with
 * "from_lookup/not_found". The root is no item and is refused here too.
 */
function existing(files: DriveFiles, path: string, within = 'path'): DriveItem {
  const { item } = findPlace(files, path);
  if (!item) throw refuseDropbox(`${within}/not_found`);
  return item;
}

/** Where something goes that is moved or copied. */
function destination(files: DriveFiles, argument: Record<string, unknown>) {
  const place = findPlace(files, textIn(argument, 'to_path'));
  const { parentId, item } = place;
  if (parentId === undefined) throw refuseDropbox('to/not_found');
  // An occupied place is a conflict unless the client asked for another name.
  if (item && argument.autorename !== true) {
    throw refuseDropbox(`to/conflict/${item.bytes ? 'file' : 'folder'}`);
  }
  // freeName hands back the name unchanged when it is free; otherwise "garden.pdf" becomes "garden
  // (1).pdf".
  return { parentId, name: freeName(files, parentId, place.name) };
}

const readFile = (files: DriveFiles, argument: unknown) => {
  const item = existing(files, textIn(argument, 'path'));
  if (!item.bytes) throw refuseDropbox('path/not_file');
  // Setting bytes once more tells the type checker that they are present, so callers need no check
  // of their own.
  return { ...item, bytes: item.bytes };
};

const content = (type: string, bytes: Uint8Array, result: object) => {
  const metadata = JSON.stringify(result).replace(
    /[\x7f-\uffff]/g,
    (sign) => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`,
  );
  return new Reply(200, { 'content-type': type, 'dropbox-api-result': metadata }, bytes);
};

const apiRoutes = [
  route('POST /2/files/list_folder', (call) => {
    const argument = readBody(call);
    const path = textIn(argument, 'path');
    // The empty path has to be handled before existing, which finds no item for the root.
    const of = path === '' ? ROOT : existing(call.files, path).id;
    if (!call.files.isFolder(of)) throw refuseDropbox('path/not_folder');
    const limit = readLimit(argument.limit, 2000);
    return list(call.files, { kind: 'list', of, from: 0, limit });
  }),
  route('POST /2/files/list_folder/continue', (call) =>
    list(call.files, readCursor(textIn(readBody(call), 'cursor'), 'list')),
  ),
  route('POST /2/files/search_v2', (call) => {
    const argument = readBody(call);
    const limit = readLimit(fieldIn(argument.options, 'max_results'), 1000);
    return search(call.files, { kind: 'search', of: textIn(argument, 'query'), from: 0, limit });
  }),
  route('POST /2/files/search/continue_v2', (call) =>
    search(call.files, readCursor(textIn(readBody(call), 'cursor'), 'search')),
  ),

  route('POST /2/files/create_folder_v2', (call) => {
    const path = textIn(readBody(call), 'path');
    // The only request that knows folders by their place alone.
    if (path.startsWith('id:')) throw new DriveRefusal(refuseRequest('path: no identifiers here'));
    const { item, parentId, name } = findPlace(call.files, path);
    if (parentId === undefined) throw refuseDropbox('path/not_found');
    if (item) throw refuseDropbox(`path/conflict/${item.bytes ? 'file' : 'folder'}`);
    // Having no bytes is what makes the new item a folder.
    return json(200, { metadata: entry(call.files.add({ parentId, name, bytes: undefined })) });
  }),
  route('POST /2/files/move_v2', (call) => {
    const argument = readBody(call);
    // The source is looked up before the destination, so when both are wrong the client hears
    // about the source.
    const item = existing(call.files, textIn(argument, 'from_path'), 'from_lookup');
    const place = destination(call.files, argument);
    return json(200, { metadata: entry(call.files.change(item, place)) });
  }),
  route('POST /2/files/copy_v2', (call) => {
    const argument = readBody(call);
    const { bytes } = existing(call.files, textIn(argument, 'from_path'), 'from_lookup');
    const place = destination(call.files, argument);
    return json(200, { metadata: entry(call.files.add({ ...place, bytes })) });
  }),
  route('POST /2/files/delete_v2', (call) => {
    const argument = readBody(call);
    const item = existing(call.files, textIn(argument, 'path'), 'path_lookup');
    // Without a parent_rev the item's own revision is compared with itself and passes; an outdated
    // one is refused before anything is deleted.
    const revision = textIn(argument, 'parent_rev') || revisionOf(item);
    if (revision !== revisionOf(item)) throw refuseDropbox('path_write/conflict/file');
    call.files.delete(item.id);
    return json(200, { metadata: entry(item) });
  }),
];

const downloadRoutes = [
  route('POST /2/files/download', (call) => {
    const item = readFile(call.files, readArgument(call));
    return content('application/octet-stream', item.bytes, fileMetadata(item));
  }),
  ...['GET', 'POST'].map((method) =>
    route(`${method} /2/files/get_preview`, (call) => {
      const item = readFile(call.files, readArgument(call));
      if (!PRINTABLE.test(item.name)) throw refuseDropbox('unsupported_extension');
      return content('application/pdf', asPdf(item), fileMetadata(item));
    }),
  ),
  route('POST /2/files/get_thumbnail_v2', async (call) => {
    const argument = readArgument(call);
    // Here the path sits one level deeper, inside "resource", and the reply likewise wraps the
    // metadata in "file_metadata".
    const item = readFile(call.files, argument.resource);
    if (!isPicture(item)) throw refuseDropbox('unsupported_extension');
    const picture = await thumbnail(item, 'jpeg');
    // The name or type may promise a picture that still yields no thumbnail, so this is told apart
    // from an unsupported file.
    if (!picture) throw refuseDropbox('conversion_error');
    return content('image/jpeg', picture, { file_metadata: fileMetadata(item) });
  }),
];

export const dropbox: DriveHost = { app: 'dropbox', routes: apiRoutes, ...dropboxFailures };

/** Everything that carries a file goes to a host of its own. */
export const dropboxContent: DriveHost = {
  app: 'dropbox',
  routes: [...downloadRoutes, ...uploadRoutes],
  ...dropboxFailures,
};
