/*
 * Sorts the entries of a folder and keeps the state of their view. A new order or file list sorts
 * again, while a change of layout or scrolling reuses the sorted entries.
 */
import { useMemo, useState } from 'react';
import { buildNetFileCompare } from '#core';
import type { Entry, ListMode } from './file-item';
import type { ListOrder } from './view-menu';

/** Folders come before everything else, whatever the order. */
export function orderEntries(files: readonly Entry[], { field, isDescending }: ListOrder): Entry[] {
  const isFolder = ({ contentType }: Entry) => contentType === 'application/dir';
  // Copied first, because sort works in place and the list belongs to the caller.
  const sorted = [...files].sort(buildNetFileCompare(field, isDescending));
  // Filtering keeps the sorted order within each group: b.png, a folder z and a.png, by name,
  // become z, a.png, b.png.
  return [...sorted.filter(isFolder), ...sorted.filter((entry) => !isFolder(entry))];
}

/** How the entries of the open folder are shown. */
export function useListOrder(files: readonly Entry[]) {
  const [order, setOrder] = useState<ListOrder>({ field: 'name', isDescending: false });
  const [listMode, setListMode] = useState<ListMode>('Grid');
  const [isScrolled, setIsScrolled] = useState(false);
  const entries = useMemo(() => orderEntries(files, order), [files, order]);
  return { entries, order, setOrder, listMode, setListMode, isScrolled, setIsScrolled };
}
