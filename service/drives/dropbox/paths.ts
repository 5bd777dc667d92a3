import { type DriveFiles, type DriveItem, ROOT } from '../../records/drive-files';
import { DriveRefusal } from '../host';
import { refuseRequest } from './failures';

/**
 * "" is the root. Everything else is called by its place, as in "/Plans/garden.pdf", or by its
 * identifier; a path may go on below the identifier of a folder.
 */
export interface Place {
  readonly item: DriveItem | undefined;
  /** Nothing when there is no such folder. */
  readonly parentId: string | undefined;
  readonly name: string;
}

export function findPlace(files: DriveFiles, path: string): Place {
  if (path !== '' && !/^(\/|id:)[^/]/.test(path)) {
    throw new DriveRefusal(refuseRequest(`path: '${path}' did not match pattern`));
  }
  const [start = '', ...names] = path.split('/');
  const known = start === '' ? undefined : files.find(start.slice('id:'.length));
  if (names.length === 0) {
    return { item: known, parentId: known?.parentId, name: known?.name ?? '' };
  }
  let parentId = start === '' ? ROOT : known?.id;
  const name = names.pop() ?? '';
  for (const folder of names) {
    parentId = parentId === undefined ? undefined : files.named(parentId, folder)?.id;
  }
  const exists = parentId !== undefined && files.isFolder(parentId);
  return {
    item: exists ? files.named(parentId ?? ROOT, name) : undefined,
    parentId: exists ? parentId : undefined,
    name,
  };
}

/** "plan (1).pdf", or with the next number that is free. */
export function freeName(files: DriveFiles, parentId: string, name: string): string {
  const [, base = name, end = ''] = name.match(/^(.+?)(\.[^.]*)?$/) ?? [];
  let free = name;
  for (let number = 1; files.named(parentId, free); number += 1) free = `${base} (${number})${end}`;
  return free;
}
