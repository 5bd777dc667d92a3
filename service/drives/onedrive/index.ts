/*
 * Puts together the routes of the OneDrive host. Most of them act on one item and are written
 * once, then multiplied by onItem for the ways in which a path can name it. Handlers resolve the
 * item or folder first, check names, state and conflicts, and then change the user's files.
 * Downloads, thumbnails and the progress of copies are handed out as open addresses, which work
 * without a token.
 */
import { redirect } from '../../http/reply';
import type { DriveItem } from '../../records/drive-files';
import {
  type DriveCall,
  type DriveHost,
  type DriveRoute,
  empty,
  fieldIn,
  json,
  open,
  route,
  textIn,
} from '../host';
import { isPicture } from '../renditions';
import { invalid, notFound, oneDriveFailures, taken } from './failures';
import {
  checkRoom,
  checkState,
  fileAt,
  folderAt,
  itemAt,
  itemRecord,
  readBody,
  readName,
  readOption,
} from './items';
import { beginUpload, uploadRoutes } from './uploads';

/**
 * Looks at the end of the name only, in any letter case: "Report.DOCX" can become a PDF, whatever
 * type is stored with it.
 */
const PRINTABLE = /\.(docx?|epub|od[pst]|pptx?|xlsx?)$/i;

/** Everything is found on the user's own drive or on one that is named, from its root or by itself. */
const onItem = (request: string, handle: DriveRoute['handle']): DriveRoute[] => {
  // "GET …/children" splits into "GET" and "/children", and "GET …" leaves an empty rest. Each
  // request becomes four routes: two ways to name the drive times two to name the item.
  const [method, rest] = request.split(' …');
  return ['/me/drive', '/drives/{drive}'].flatMap((drive) =>
    ['/root', '/items/{id}'].map((item) => route(`${method} /v1.0${drive}${item}${rest}`, handle)),
  );
};

function list(call: DriveCall, path: string, items: readonly DriveItem[], wrap = itemRecord) {
  // The token is simply the index of the first item on the page. With 450 items and 200 to a page,
  // the pages begin at 0, 200 and 400, and the last one has no link because 600 is beyond the end.
  const from = Number(call.query.get('$skiptoken') ?? 0);
  const size = Number(readOption(call, 'top') ?? 200);
  // Written as a negation so that NaN, from a size that is no number, is refused as well.
  if (!(size >= 1)) throw invalid('Invalid page size.');
  const end = from + size;
  const select = readOption(call, 'select');
  // All options here have the dollar sign, even if the request had none, because readOption
  // refuses a mixture.
  const next = `$top=${size}&$skiptoken=${end}${select ? `&$select=${encodeURIComponent(select)}` : ''}`;
  return json(200, {
    value: items.slice(from, end).map((item) => wrap(item, call)),
    ...(end < items.length && { '@odata.nextLink': call.addressOf(`${path}?${next}`) }),
  });
}

/** Inside quotes a quote is written twice. */
function readKeyword(text = ''): string {
  // A quote standing alone is refused; "it''s" passes and becomes "it's".
  if (text.includes('/') || !/^([^']|'')*$/.test(text))
    throw invalid('Syntax error in the search.');
  return text.replaceAll("''", "'").toLowerCase();
}

/** A file of somebody else is only a reference on the user's drive. */
const reference = (item: DriveItem, call: DriveCall) => ({
  id: `reference-${item.id}`,
  name: item.name,
  remoteItem: itemRecord(item, call),
});

/**
 * Serves both kinds of upload: by name, where the file may not exist yet, and by item, where it
 * does. An existing file gets new bytes and keeps its name, unless the request asks to fail on a
 * conflict.
 */
function upload(call: DriveCall, known: DriveItem | undefined) {
  checkRoom(call, call.bytes);
  const { files, bytes } = call;
  // Passes when there is no file yet, as there is no state to compare.
  checkState(call, known);
  const isNew = call.query.get('@microsoft.graph.conflictBehavior') === 'fail';
  if (known && isNew) throw taken();
  if (known) return json(200, itemRecord(files.change(known, { bytes }), call));
  const name = readName(call.at.name);
  return json(201, itemRecord(files.add({ parentId: folderAt(call), name, bytes }), call));
}

/** The copy is there at once, but whoever asks after it has to ask twice. */
function copy(call: DriveCall) {
  const { bytes, name, parentId, type } = fileAt(call);
  const wanted = readBody(call);
  // What the body leaves out is taken from the original. If it gives neither name nor folder, the
  // copy collides with the original itself and fails.
  const place = {
    name: readName(textIn(wanted, 'name') || name),
    parentId: textIn(fieldIn(wanted, 'parentReference'), 'id') || parentId,
  };
  // A name already in use is not refused here: the answer is 202 all the same, and only the
  // monitor address ending in "failed" tells of it.
  const isFree = !call.files.named(place.parentId, place.name);
  const id = isFree ? call.files.add({ ...place, bytes, type }).id : 'failed';
  return empty(202, { location: call.openAddressOf(`/monitors/${id}`) });
}

/**
 * The paths are matched from beginning to end, so a short pattern such as "GET …" cannot catch
 * "…/content", and the order within this list does not matter.
 */
const itemRoutes = [
  ...onItem('GET …/children', (call) => {
    const { drive = '', id = '' } = call.at;
    // Rebuilds the path in the form in which it was asked for, so that the link to the next page
    // names the same drive and item.
    const place = `${drive ? `/drives/${drive}` : '/me/drive'}${id ? `/items/${id}` : '/root'}`;
    return list(call, `/v1.0${place}/children`, call.files.in(folderAt(call)));
  }),
  ...onItem('GET …/thumbnails/0/{size}', (call) => {
    const item = fileAt(call);
    if (!isPicture(item)) throw notFound();
    return json(200, {
      url: call.openAddressOf(`/thumbnails/${item.id}`),
      width: 96,
      height: 96,
    });
  }),
  ...onItem('GET …/content', (call) => {
    const item = fileAt(call);
    const format = call.query.get('format');
    // Without a format the content itself is meant; the redirect leads to an open address, so
    // following it takes no token.
    if (format === null) return redirect(call.openAddressOf(`/contents/${item.id}`));
    if (format !== 'pdf' || !PRINTABLE.test(item.name)) throw invalid('No such conversion.');
    return redirect(call.openAddressOf(`/pdf/${item.id}`));
  }),
  ...onItem('GET …', (call) => json(200, itemRecord(fileAt(call), call))),

  ...onItem('POST …/children', (call) => {
    const parentId = folderAt(call);
    const body = readBody(call);
    const name = readName(body.name);
    // Only the presence of the facet counts; nothing in it is read.
    if (typeof body.folder !== 'object') throw invalid('A folder facet is missing.');
    if (call.files.named(parentId, name)) throw taken();
    return json(201, itemRecord(call.files.add({ parentId, name, bytes: undefined }), call));
  }),
  ...onItem('PUT …:/{name}:/content', (call) =>
    upload(call, call.files.named(folderAt(call), readName(call.at.name))),
  ),
  ...onItem('PUT …/content', (call) => upload(call, fileAt(call))),
  ...onItem('POST …:/{name}:/createUploadSession', beginUpload),
  ...onItem('POST …/createUploadSession', beginUpload),
  ...onItem('PATCH …', (call) => {
    const item = itemAt(call);
    if (!item) throw invalid('The root cannot be changed.');
    const name = readName(readBody(call).name);
    const same = call.files.named(item.parentId, name);
    // Finding the item itself is no conflict, so it may be given the name that it already has.
    if (same && same !== item) throw taken();
    return json(200, itemRecord(call.files.change(item, { name }), call));
  }),
  ...onItem('POST …/copy', copy),
  ...['', '/'].flatMap((end) =>
    onItem(`DELETE …${end}`, (call) => {
      const item = itemAt(call);
      checkState(call, item);
      call.files.delete(item?.id ?? 'root');
      return empty(204);
    }),
  ),
];

const searchRoutes = [
  route("GET /v1.0/me/drive/search(q='{text}')", (call) => {
    const keyword = readKeyword(call.at.text);
    const found = call.files.items.filter(({ name }) => name.toLowerCase().includes(keyword));
    // The text was decoded on its way in and has to be encoded again for the link to the next
    // page.
    const query = encodeURIComponent(call.at.text ?? '');
    return list(call, `/v1.0/me/drive/search(q='${query}')`, found);
  }),
  route('GET /v1.0/me/drive/sharedWithMe', (call) => {
    const shared = call.files.items.filter(({ sharedAt }) => sharedAt !== undefined);
    return list(call, '/v1.0/me/drive/sharedWithMe', shared, reference);
  }),
  open('GET /monitors/{id}', ({ at, files }) => {
    const { id = '' } = at;
    if (id === 'failed') return json(200, { status: 'failed', errorCode: 'nameAlreadyExists' });
    // The first question is answered with 202 and remembered in askedAfter; from the second on,
    // the copy is reported as completed. A failed copy is reported at once.
    if (files.askedAfter.has(id)) return json(200, { status: 'completed', resourceId: id });
    files.askedAfter.add(id);
    return json(202, { status: 'inProgress', percentageComplete: 40 });
  }),
];

export const onedrive: DriveHost = {
  app: 'onedrive',
  routes: [...itemRoutes, ...searchRoutes, ...uploadRoutes],
  ...oneDriveFailures,
};
