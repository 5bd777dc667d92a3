import type { BoardSection } from './sections';

/** What the list scrolls: titles, and boards side by side. */
export type ListRow =
  | { readonly kind: 'title'; readonly key: string; readonly title: string }
  | {
      readonly kind: 'boards';
      readonly key: string;
      readonly boardIds: readonly string[];
      /** Of the first of them among all boards, counted from 1. */
      readonly position: number;
    };

/** Cuts the boards of each section into rows of so many columns. */
export function rowsOf(sections: readonly BoardSection[], columns: number): ListRow[] {
  let position = 1;
  return sections.flatMap(({ title, boardIds }, at) => {
    const rows: ListRow[] = title ? [{ kind: 'title', key: `title ${at}`, title }] : [];
    for (let from = 0; from < boardIds.length; from += columns) {
      const inRow = boardIds.slice(from, from + columns);
      // Where rows hold several boards, most of them stay in theirs when one is added before them.
      const key = columns === 1 ? inRow.join() : `row ${position}`;
      rows.push({ kind: 'boards', key, boardIds: inRow, position });
      position += inRow.length;
    }
    return rows;
  });
}

/** Where each row begins, and last the end of them all. */
export function offsetsOf(rows: readonly ListRow[], heightOf: (row: ListRow) => number): number[] {
  const offsets = [0];
  for (const row of rows) offsets.push((offsets.at(-1) ?? 0) + heightOf(row));
  return offsets;
}
