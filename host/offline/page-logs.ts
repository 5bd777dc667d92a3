import * as pb from '#protocol';
import { answer } from '../storage/table';

/** What is stored of a page, which may be damaged: then this is what could be read. */
export interface StoredLog {
  readonly file: pb.PageFile;
  readonly isDamaged: boolean;
  /** In bytes. */
  readonly length: number;
  /** Whether all of it lies elsewhere as well, as far as that was noted. */
  readonly isCopied: boolean;
}

/** How far a log goes: the number of its steps, and which one is the last. */
interface LogEnd {
  readonly length: number;
  readonly last: string;
}

/** The bytes of a `PageFile`, whole or in part: joined bytes of messages are one message. */
interface Piece {
  readonly pageId: string;
  readonly file: Uint8Array;
  readonly end?: LogEnd;
  /** Whether all until here lies elsewhere as well; older versions have not noted it. */
  readonly isCopied?: boolean;
}

/** Behind the file of a page; an array comes after every number. */
const piecesOf = (pageId: string) => IDBKeyRange.bound([pageId], [pageId, []]);

let lastPlace = 0;

/**
 * A place behind all pieces that there are. It needs no look at them: a page that is being closed gets no
 * answers any more. Pieces of other windows only stand at the same place if they came in the same instant.
 */
function nextPlace(): number {
  const now = 1000 * (Date.now() + Math.random());
  lastPlace = Math.max(lastPlace + 1, Math.floor(now));
  return lastPlace;
}

/** The clock may have been put back since they were stored. */
function notePlaces(keys: readonly IDBValidKey[]): void {
  const places = keys.flatMap((key) => (Array.isArray(key) ? Number(key[1]) : []));
  lastPlace = Math.max(lastPlace, places.at(-1) ?? 0);
}

const MOST_PIECES = 200;
/** In bytes. What is longer is divided: to write it at once would hold up the page. */
const LONG_PIECE = 500_000;

/**
 * What is drawn on the pages. A few new steps are not worth writing a whole file again: they lie
 * behind it, in pieces of their own.
 */
export class PageLogs {
  readonly #store: IDBObjectStore;

  constructor(store: IDBObjectStore) {
    this.#store = store;
  }

  /** Nothing when the device has never known what stands on the page. */
  async read(pageId: string): Promise<StoredLog | undefined> {
    const [whole, pieces, keys] = await Promise.all([
      answer<Piece | undefined>(this.#store.get(pageId)),
      answer<Piece[]>(this.#store.getAll(piecesOf(pageId))),
      answer(this.#store.getAllKeys(piecesOf(pageId))),
    ]);
    notePlaces(keys);
    const all = whole ? [whole, ...pieces] : pieces;
    return all.length === 0 ? undefined : join(all);
  }

  write(pageId: string, file: Uint8Array, end?: LogEnd): void {
    this.delete([pageId]);
    this.#store.put({ pageId, file, end } satisfies Piece, pageId);
  }

  /** The same with steps that lie nowhere else. Others may be on their way already, which come behind them. */
  writeWith(pageId: string, file: Uint8Array, steps: Uint8Array): void {
    this.write(pageId, file);
    this.#store.put({ pageId, file: steps, isCopied: false } satisfies Piece, [pageId, 0]);
  }

  async add(pageId: string, file: Uint8Array): Promise<void> {
    this.#add(pageId, file);
  }

  #add(pageId: string, file: Uint8Array, end?: LogEnd) {
    const piece = { pageId, file, end, isCopied: false } satisfies Piece;
    return this.#store.put(piece, [pageId, nextPlace()]);
  }

  /** Whoever saves a board to a file, or copies it, has all that is on its pages by then. */
  async noteCopied(pageIds: readonly string[]): Promise<void> {
    for (const pageId of pageIds) {
      const last = await this.#lastPiece(pageId);
      if (last?.piece.isCopied === false) {
        this.#store.put({ ...last.piece, isCopied: true }, last.key);
      }
    }
  }

  /** What was added since. */
  async uncopied(pageId: string): Promise<pb.PageEvent[]> {
    const pieces = await answer<Piece[]>(this.#store.getAll(piecesOf(pageId)));
    const first = pieces.findLastIndex(({ isCopied }) => isCopied !== false) + 1;
    return join(pieces.slice(first)).file.getPageEventsList();
  }

  /** Brings what is stored in line with a log that is kept elsewhere, and mostly has only grown. */
  async follow(pageId: string, steps: readonly pb.PageEvent[]): Promise<void> {
    const count = await answer(this.#store.count(piecesOf(pageId)));
    const stored = await this.#lastPiece(pageId);
    const whole = await answer<Piece | undefined>(this.#store.get(pageId));
    const { end } = stored?.piece ?? whole ?? {};
    const isContinued = end && reaches(steps, end) && count < MOST_PIECES;
    if (!isContinued) this.write(pageId, new Uint8Array(), endOf([]));
    await this.#addSteps(pageId, steps, isContinued ? end.length : 0);
  }

  /** Adds those from this one on. */
  async #addSteps(pageId: string, steps: readonly pb.PageEvent[], first: number) {
    let written: Uint8Array[] = [];
    let length = 0;
    for (const [place, step] of steps.entries()) {
      if (place < first) continue;
      const bytes = new pb.PageFile().setPageEventsList([step]).serializeBinary();
      written.push(bytes);
      length += bytes.length;
      if (length < LONG_PIECE && place < steps.length - 1) continue;
      // The page goes on between one piece and the next.
      await answer(this.#add(pageId, joined(written), endOf(steps, place + 1)));
      written = [];
      length = 0;
    }
  }

  delete(pageIds: readonly string[]): void {
    for (const pageId of pageIds) {
      this.#store.delete(pageId);
      this.#store.delete(piecesOf(pageId));
    }
  }

  async #lastPiece(pageId: string) {
    const cursor = await answer(this.#store.openCursor(piecesOf(pageId), 'prev'));
    const piece: Piece | undefined = cursor?.value;
    return cursor && piece && { key: cursor.key, piece };
  }
}

function joined(parts: readonly Uint8Array[]): Uint8Array {
  const whole = new Uint8Array(parts.reduce((sum, { length }) => sum + length, 0));
  let end = 0;
  for (const part of parts) {
    whole.set(part, end);
    end += part.length;
  }
  return whole;
}

/** Not every step has a name: those with which a page was made come without a sender. */
function nameOf(step: pb.PageEvent | undefined): string {
  if (!step?.getMessageId()) return '';
  return `${step.getGuestId()} ${step.getMessageId()}${step.getCompacted() ? ' compacted' : ''}`;
}

const endOf = (steps: readonly pb.PageEvent[], length = steps.length): LogEnd => ({
  length,
  last: nameOf(steps[length - 1]),
});

/** What follows must be steps: a log that was made shorter since has only their names left. */
const reaches = (steps: readonly pb.PageEvent[], { length, last }: LogEnd) =>
  last !== '' && nameOf(steps[length - 1]) === last && !steps[length]?.getCompacted();

/** Whether the second log begins with all of the first one. */
export function isContinued(
  first: readonly pb.PageEvent[],
  second: readonly pb.PageEvent[],
): boolean {
  const end = endOf(first);
  if (end.last !== '') return reaches(second, end);
  const isLike = (step: pb.PageEvent, place: number) => pb.isSame(step, second[place]);
  return first.length === second.length && first.every(isLike);
}

function join(pieces: readonly Piece[]): StoredLog {
  const file = new pb.PageFile();
  let isDamaged = false;
  for (const piece of pieces) {
    try {
      pb.PageFile.deserializeBinaryFromReader(file, new pb.Reader(piece.file));
    } catch {
      isDamaged = true;
    }
  }
  const length = pieces.reduce((sum, piece) => sum + piece.file.length, 0);
  return { file, isDamaged, length, isCopied: pieces.at(-1)?.isCopied !== false };
}
