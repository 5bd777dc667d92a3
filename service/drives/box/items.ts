/*
 * Reads and checks what the drive's routes are asked for, and turns items into the records they
 * answer with. Nothing here changes the files: a check returns quietly or throws a refusal. For a
 * new item readPlace comes first, and its result goes to checkFree.
 */
import { createHash } from 'node:crypto';
import { isoDate } from '../../records/clock';
import { type DriveFiles, type DriveItem, ROOT } from '../../records/drive-files';
import { type DriveCall, DriveRefusal, fieldIn, isAsExpected, readRecord, textIn } from '../host';
import { boxFailures, invalid, notFound, refuse, taken } from './failures';

export const digestOf = (bytes: Uint8Array) => createHash('sha1').update(bytes).digest('base64');

/**
 * It follows the item's state, so clients can tell whether they know the latest one.
 */
const etagOf = ({ state }: DriveItem) => String(state);

export function checkState(call: DriveCall, item: DriveItem): void {
  if (isAsExpected(call, etagOf(item))) return;
  throw refuse(412, 'precondition_failed', 'The resource has been modified.');
}

/**
 * Only folders lack bytes. An empty file has an array of length 0, which still counts as true, so
 * it is a file with a size of 0.
 */
export const record = (item: DriveItem) => ({
  type: item.bytes ? 'file' : 'folder',
  id: item.id,
  etag: etagOf(item),
  name: item.name,
  modified_at: isoDate(item.modifiedAt),
  ...(item.bytes && { size: item.bytes.length }),
});

export function fileAt({ files, at }: DriveCall): DriveItem & { bytes: Uint8Array } {
  const item = files.find(at.id ?? '');
  // The id of a folder is refused like an unknown one, so callers can rely on the bytes.
  if (!item?.bytes) throw notFound();
  return item as DriveItem & { bytes: Uint8Array };
}

export function folderNamed(files: DriveFiles, id: string): string {
  // Clients call the top folder "0", while the files know it as ROOT.
  const folderId = id === '0' ? ROOT : id;
  if (id === '' || !files.isFolder(folderId)) throw notFound();
  return folderId;
}

export const readBody = ({ bytes }: DriveCall) =>
  readRecord(bytes.toString('utf8'), () => boxFailures.refuse(400, 'The body is no JSON.'));

export function readName(name: string): string {
  // From 1 to 255 characters, without slashes, backslashes or control characters, without space at
  // either end, and neither "." nor "..".
  const isAllowed =
    /^[^/\\\p{Cc}]{1,255}$/u.test(name) && name.trim() === name && !/^\.\.?$/.test(name);
  if (!isAllowed) throw invalid('item_name_invalid');
  return name;
}

/** Where a new file or copy goes, and how it is called there. */
export function readPlace(files: DriveFiles, wanted: unknown, usualName = '') {
  const parentId = folderNamed(files, textIn(fieldIn(wanted, 'parent'), 'id'));
  // With neither a wanted nor a usual name the text is empty, which readName refuses.
  const name = readName(textIn(wanted, 'name') || usualName);
  return { parentId, name };
}

export function checkFree(files: DriveFiles, place: { parentId: string; name: string }): void {
  const same = files.named(place.parentId, place.name);
  if (same) throw taken(same.bytes ? record(same) : [record(same)]);
}

/**
 * Only the length counts, so an announced size can be checked before any content is there.
 */
export function checkRoom(files: DriveFiles, bytes: { length: number }): void {
  if (!files.hasRoomFor(bytes)) throw new DriveRefusal(boxFailures.troubles.full);
}
