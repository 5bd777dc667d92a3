/*
 * Turns stored items into the metadata that Dropbox replies carry; an item without bytes is told
 * as a folder.
 */
import { isoDate } from '../../records/clock';
import type { DriveItem } from '../../records/drive-files';

const common = ({ id, name }: DriveItem) => ({ id: `id:${id}`, name });

/**
 * Twelve hexadecimal digits: revision 26 becomes "00000000001a". Uploads and deletions compare
 * this text with the one the client sends.
 */
export const revisionOf = ({ revision }: DriveItem) => revision.toString(16).padStart(12, '0');

export const fileMetadata = (item: DriveItem) => ({
  ...common(item),
  rev: revisionOf(item),
  client_modified: isoDate(item.modifiedAt).replace(/\.\d+/, ''),
  server_modified: isoDate(item.modifiedAt).replace(/\.\d+/, ''),
  size: item.bytes?.length ?? 0,
});

/** An entry of a list also tells what it is. */
export const entry = (item: DriveItem) =>
  item.bytes ? { '.tag': 'file', ...fileMetadata(item) } : { '.tag': 'folder', ...common(item) };
