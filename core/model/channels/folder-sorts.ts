/*
 * Offers comparison functions for folders, by name without regard to case or by time of the last
 * edit. Descending orders swap the arguments.
 */
import { stringComparison } from '../../base/ordering';
import type { SortTypes } from '../boards/sort-types';
import type { ChannelInfo } from './channel-info';

type Folder = Pick<ChannelInfo, 'name' | 'lastEditAt'>;

export interface FolderSort {
  id: Extract<SortTypes, 'A2Z' | 'Z2A' | 'LASTMODIFIED'>;
  compare: (first: Folder, second: Folder) => number;
}

/** The orders that a list of folders offers. */
export const folderSorts: readonly [FolderSort, ...FolderSort[]] = [
  { id: 'A2Z', compare: (first, second) => stringComparison(name(first), name(second)) },
  { id: 'Z2A', compare: (first, second) => stringComparison(name(second), name(first)) },
  {
    id: 'LASTMODIFIED',
    compare: (first, second) => stringComparison(editTime(second), editTime(first)),
  },
];

function name(folder: Folder): string {
  return folder.name.toLowerCase();
}

/** The service writes dates as text; the device keeps milliseconds, written as digits. */
function editTime({ lastEditAt }: Folder): number {
  // Five digits at least, so that a text like '2020' is still read as a year.
  const isCount = typeof lastEditAt === 'string' && /^\d{5,}$/.test(lastEditAt);
  // An unreadable date gives NaN, which would upset the sort; it becomes 0, like a missing one.
  return new Date(isCount ? Number(lastEditAt) : (lastEditAt ?? 0)).getTime() || 0;
}
