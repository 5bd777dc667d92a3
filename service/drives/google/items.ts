/*
 * Settles what a Google request refers to before anything is stored: the item in its path, the
 * folder for a new file, its name and its metadata. Each check either lets the handler go on or
 * throws the refusal that becomes the answer. Team drives run through both lookups, so an item or
 * parent there is found only if the query says so.
 */
import { type DriveItem, ROOT } from '../../records/drive-files';
import { type DriveCall, DriveRefusal, isAsExpected, readRecord, textIn } from '../host';
import { etagOf } from './entries';
import { googleFailures, invalid, notFound, refuse } from './failures';

const isTrue = ({ query }: DriveCall, name: string) => query.get(name) === 'true';

/** What lies in a team's drive exists only for those who say that they know such drives. */
export const seesTeamDrives = (call: DriveCall) => isTrue(call, 'supportsAllDrives');
export const listsTeamDrives = (call: DriveCall) =>
  seesTeamDrives(call) && isTrue(call, 'includeItemsFromAllDrives');

export function findItem(call: DriveCall): DriveItem {
  const id = call.at.id ?? '';
  const item = call.files.find(id);
  // A hidden item gets the same answer as a missing one, so the reply does not reveal that it
  // exists.
  if (!item || (call.files.teamDriveOf(id) && !seesTeamDrives(call))) throw notFound(id);
  return item;
}

export function checkState(call: DriveCall, item: DriveItem): void {
  if (isAsExpected(call, etagOf(item))) return;
  throw refuse(412, 'conditionNotMet', 'Precondition Failed');
}

export function readMetadata(text: string): Record<string, unknown> {
  return readRecord(text, () => googleFailures.refuse(400, 'Parse Error'));
}

/** The folder that a new file names; the root when it names none. */
export function parentIn(call: DriveCall, metadata: Record<string, unknown>): string {
  const named = Array.isArray(metadata.parents) ? metadata.parents : ['root'];
  // An empty list is refused too; only a missing or malformed one falls back to the root.
  if (named.length !== 1) throw invalid('A file has exactly one parent.');
  const id = String(named[0]);
  const parentId = id === 'root' ? ROOT : id;
  const isHidden = call.files.teamDriveOf(parentId) && !seesTeamDrives(call);
  if (!call.files.isFolder(parentId) || isHidden) throw notFound(id);
  return parentId;
}

export function checkRoom({ files }: DriveCall, bytes: Uint8Array): void {
  if (!files.hasRoomFor(bytes)) throw new DriveRefusal(googleFailures.troubles.full);
}

/**
 * An empty name counts as none and gives way to the fallback.
 */
export const nameIn = (metadata: Record<string, unknown>, otherwise = 'Untitled') =>
  textIn(metadata, 'name') || otherwise;
