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

/** Rows on the screen, and where each begins. */
export interface PlacedRows {
  readonly rows: readonly ListRow[];
  readonly offsets: readonly number[];
}

/** The board that stands first in what is on the screen when the list was scrolled so far. */
export function firstBoardAt({ rows, offsets }: PlacedRows, offset: number): number {
  const top = offsets.findLastIndex((start) => start <= offset);
  const row = rows.slice(Math.max(0, top)).find(({ kind }) => kind === 'boards');
  return row?.kind === 'boards' ? row.position : 1;
}

/** Where the row with this board begins. */
export function offsetOfBoard({ rows, offsets }: PlacedRows, position: number): number {
  const at = rows.findLastIndex((row) => row.kind === 'boards' && row.position <= position);
  return offsets[at] ?? 0;
}
