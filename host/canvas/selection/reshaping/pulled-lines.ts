import {
  type ContentChange,
  holdersOf,
  type Item,
  keyOf,
  type PageContent,
  withLines,
} from '#drawing';
import * as pb from '#protocol';
import type { Painter } from '../../painting/painter';

interface JoinedLines {
  /** Everything that holds them moves, and so do they. */
  readonly carried: readonly Item[];
  /** Only one end is drawn along. */
  readonly pulled: readonly Item[];
}

/** The lines that stick to some of these things, which are about to be moved. */
export function linesOn(page: PageContent, keys: readonly string[]): JoinedLines {
  const moved = new Set(keys);
  const [carried, pulled]: [Item[], Item[]] = [[], []];
  for (const item of page.stacked()) {
    const line = item.content instanceof pb.Magnet ? item.content.getConnector() : undefined;
    const holders = line ? holdersOf(line).filter((id) => id !== '0') : [];
    if (!holders.some((id) => moved.has(id))) continue;
    const hasFreeEnd = holders.length < 2 && !moved.has(item.key);
    const isPulled = hasFreeEnd || !holders.every((id) => moved.has(id));
    (isPulled ? pulled : carried).push(item);
  }
  return { carried, pulled };
}

/** Shows how lines are drawn along with what is in the hand of the user. */
export class PulledLines {
  readonly keys: readonly string[];
  readonly #painter: Painter;
  readonly #lines: readonly Item[];

  constructor(painter: Painter, lines: readonly Item[]) {
    this.#painter = painter;
    this.#lines = lines;
    this.keys = lines.map(({ key }) => key);
  }

  /** Shows them as they are after these changes. The page must not show them meanwhile. */
  follow(edits: readonly ContentChange[]): void {
    if (this.#lines.length === 0) return;
    for (const { to } of withLines(edits, this.#lines)) {
      if (to && this.keys.includes(keyOf(to))) this.#painter.live(keyOf(to), to);
    }
  }

  leave(): void {
    for (const key of this.keys) this.#painter.live(key, undefined);
  }
}
