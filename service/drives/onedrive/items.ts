/*
 * Resolves the paths of OneDrive requests to items and turns items into the records that are sent
 * back. itemAt does the lookup, and fileAt and folderAt narrow its result; the root has no item
 * and appears as undefined until folderAt replaces it with its id. The same etag is written into
 * records and compared in checkState, so both must go on using one function.
 */
import { readHead } from '../../pictures/picture-head';
import { isoDate } from '../../records/clock';
import { type DriveFiles, type DriveItem, ROOT } from '../../records/drive-files';
import { type DriveCall, DriveRefusal, isAsExpected, readRecord } from '../host';
import { invalid, notFound, oneDriveFailures, refuse } from './failures';

const OWN_DRIVE = 'b!own';
/** That of the colleague who shares something with the user. */
const FOREIGN_DRIVE = 'b!foreign';

/** A shared folder lies, with all in it, on the drive of its owner. */
function driveOf(files: DriveFiles, item: DriveItem): string {
  // Climbs from folder to folder until one is shared or none is left. A file without sharedAt
  // inside a shared folder thus still belongs to the foreign drive.
  if (item.sharedAt !== undefined) return FOREIGN_DRIVE;
  const folder = files.find(item.parentId);
  return folder ? driveOf(files, folder) : OWN_DRIVE;
}

/** The item that the path names; nothing for the root. */
export function itemAt({ files, at }: DriveCall): DriveItem | undefined {
  if (at.id === undefined) return undefined;
  const item = files.find(at.id);
  // A path without a drive means the user's own, so a shared item is found only if its path names
  // the foreign drive.
  if (!item || driveOf(files, item) !== (at.drive ?? OWN_DRIVE)) throw notFound();
  return item;
}

export function fileAt(call: DriveCall): DriveItem & { bytes: Uint8Array } {
  const item = itemAt(call);
  // Folders have no bytes and are refused like the root. An empty file passes, since an array of
  // length 0 is still truthy.
  if (!item?.bytes) throw notFound();
  return item as DriveItem & { bytes: Uint8Array };
}

export function folderAt(call: DriveCall): string {
  const item = itemAt(call);
  if (item?.bytes) throw notFound();
  return item?.id ?? ROOT;
}

export function readName(text: unknown): string {
  const name = typeof text === 'string' ? text : '';
  // These characters are refused anywhere and a dot only at the end: "a.b" is fine, "a." is not.
  if (!name || /[/\\*<>?:|"]|\.$/.test(name)) throw invalid('The provided name cannot be used.');
  return name;
}

/** Some requests need no body. */
export const readBody = ({ bytes }: DriveCall) =>
  readRecord(bytes.toString('utf8') || '{}', () => oneDriveFailures.refuse(400, 'No JSON.'));

/** Options have a dollar sign or none, but all of one request are written alike. */
export function readOption({ query }: DriveCall, name: string): string | undefined {
  const names = [...query.keys()];
  // Looks at all keys of the query, not just the one asked for, so an unrelated option can cause
  // the refusal.
  if (names.some((each) => each.startsWith('$')) && names.some((each) => !each.startsWith('$'))) {
    throw invalid('Query options with and without "$" cannot be mixed.');
  }
  return query.get(`$${name}`) ?? query.get(name) ?? undefined;
}

/**
 * Quotes and braces belong to the value, which is compared as a whole: id 7 in state 3 gives
 * "{7},3" in quotes.
 */
const etagOf = ({ id, state }: DriveItem) => `"{${id}},${state}"`;

export function checkState(call: DriveCall, item: DriveItem | undefined): void {
  // The root and a file yet to be created have no state, so any condition passes for them.
  if (!item || isAsExpected(call, etagOf(item))) return;
  throw refuse(412, 'resourceModified', 'The resource has changed since it was read.');
}

export function itemRecord(item: DriveItem, call: DriveCall): Record<string, unknown> {
  const { files, openAddressOf } = call;
  // Folders have no bytes to look into, and the image facet is left out when no picture head is
  // found.
  const picture = item.bytes && readHead(item.bytes);
  const record: Record<string, unknown> = {
    id: item.id,
    name: item.name,
    eTag: etagOf(item),
    cTag: `"c:{${item.id}},${item.revision}"`,
    size: item.bytes?.length ?? 0,
    lastModifiedDateTime: isoDate(item.modifiedAt),
    parentReference: { driveId: driveOf(files, item), id: item.parentId || 'root' },
    ...(item.bytes
      ? {
          file: { mimeType: item.type || 'application/octet-stream' },
          '@microsoft.graph.downloadUrl': openAddressOf(`/contents/${item.id}`),
        }
      : { folder: { childCount: files.in(item.id).length } }),
    ...(picture && { image: { width: picture.width, height: picture.height } }),
    ...(item.sharedAt && { shared: { sharedDateTime: isoDate(item.sharedAt) } }),
  };
  // Without a selection all fields are sent. Selected names that the record does not have are
  // dropped silently: "id,foo" gives only the id.
  const wanted = readOption(call, 'select')?.split(',') ?? Object.keys(record);
  return Object.fromEntries(
    wanted.flatMap((name) => (name in record ? [[name, record[name]]] : [])),
  );
}

export function checkRoom({ files }: DriveCall, bytes: Uint8Array): void {
  if (!files.hasRoomFor(bytes)) throw new DriveRefusal(oneDriveFailures.troubles.full);
}
