/*
 * Describes stored items the way the Google Drive API does. fileRecord builds a full record, with
 * names from both the older and newer interface, and then lets through just the fields that were
 * asked for.
 */
import { readHead } from '../../pictures/picture-head';
import { isoDate } from '../../records/clock';
import { type DriveItem, ROOT } from '../../records/drive-files';
import type { DriveCall } from '../host';

export const FOLDER_TYPE = 'application/vnd.google-apps.folder';

/** Documents that the drive itself edits have no bytes to send. */
export const isOwnDocument = (item: DriveItem) =>
  /^application\/vnd\.google-apps\./.test(item.type);

/**
 * Missing bytes mean a folder, but an empty buffer does not: a document with zero bytes keeps its
 * own type.
 */
export const typeOf = ({ bytes, type }: DriveItem) =>
  bytes ? type || 'application/octet-stream' : FOLDER_TYPE;

/** Only what was asked for goes out; without a wish that is little. */
const USUAL = 'kind,id,name,mimeType';

/**
 * Built from state, not from the revision, so it can be compared with what a client saw earlier.
 */
export const etagOf = ({ id, state }: DriveItem) => `"${id}/${state}"`;

export function fileRecord(item: DriveItem, call: DriveCall, fields?: string) {
  const { files, query, openAddressOf } = call;
  // Folders have no bytes to look into, and a file without a readable picture head gets no
  // thumbnail or measures.
  const picture = item.bytes && readHead(item.bytes);
  const record: Record<string, unknown> = {
    kind: 'drive#file',
    id: item.id,
    name: item.name,
    mimeType: typeOf(item),
    parents: [item.parentId === ROOT ? 'root' : item.parentId],
    trashed: files.isTrashed(item),
    modifiedTime: isoDate(item.modifiedAt),
    headRevisionId: `revision${item.revision}`,
    // Only the older version of the interface tells these.
    title: item.name,
    etag: etagOf(item),
    ...(item.bytes && !isOwnDocument(item) && { size: String(item.bytes.length) }),
    ...(item.sharedAt && { sharedWithMeTime: isoDate(item.sharedAt) }),
    ...(picture && {
      thumbnailLink: openAddressOf(`/thumbnails/${item.id}`),
      imageMediaMetadata: { width: picture.width, height: picture.height },
    }),
  };
  // An explicit list wins over the query, and the usual fields come last. For "id,size" a folder
  // yields just its id, since names absent from the record are dropped without an error.
  const wanted = (fields ?? query.get('fields') ?? USUAL).split(',');
  return Object.fromEntries(
    wanted.flatMap((name) => (name in record ? [[name, record[name]]] : [])),
  );
}
