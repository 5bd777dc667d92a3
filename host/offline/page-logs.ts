import * as pb from '#protocol';
import { answer } from '../storage/table';

/** What is stored of a page, which may be damaged: then this is what could be read. */
export interface StoredLog {
  readonly file: pb.PageFile;
  readonly isDamaged: boolean;
  /** In bytes. */
  readonly length: number;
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
}

/** Behind the file of a page; an array comes after every number. */
const piecesOf = (pageId: string) => IDBKeyRange.bound([pageId], [pageId, []]);

const MOST_PIECES = 200;
/** Into how many a long log is divided at first, and how many steps make a piece at least. */
const FIRST_PIECES = 50;
const LEAST_STEPS = 100;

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
    const [whole, pieces] = await Promise.all([
      answer<Piece | undefined>(this.#store.get(pageId)),
      answer<Piece[]>(this.#store.getAll(piecesOf(pageId))),
    ]);
    const all = whole ? [whole, ...pieces] : pieces;
    return all.length === 0 ? undefined : join(all);
  }

  write(pageId: string, file: Uint8Array, end?: LogEnd): void {
    this.delete([pageId]);
    this.#store.put({ pageId, file, end } satisfies Piece, pageId);
  }

  /** A long log is written piece by piece: as a whole it would hold up the page. */
  async #writeAll(pageId: string, steps: readonly pb.PageEvent[]) {
    const length = Math.max(LEAST_STEPS, Math.ceil(steps.length / FIRST_PIECES));
    const first = steps.slice(0, length);
    this.write(pageId, fileOf(first), endOf(first));
    for (let done = length; done < steps.length; done += length) {
      await this.add(
        pageId,
        fileOf(steps.slice(done, done + length)),
        endOf(steps.slice(0, done + length)),
      );
    }
  }

  async add(pageId: string, file: Uint8Array, end?: LogEnd): Promise<void> {
    const place = await this.#countPieces(pageId);
    this.#store.put({ pageId, file, end } satisfies Piece, [pageId, place]);
  }

  /** Brings what is stored in line with a log that is kept elsewhere, and mostly has only grown. */
  async follow(pageId: string, steps: readonly pb.PageEvent[]): Promise<void> {
    const count = await this.#countPieces(pageId);
    const key = count === 0 ? pageId : [pageId, count - 1];
    const stored = await answer<Piece | undefined>(this.#store.get(key));
    const end = endOf(steps);
    if (!stored?.end || !reaches(steps, stored.end) || count === MOST_PIECES) {
      await this.#writeAll(pageId, steps);
    } else if (stored.end.length < steps.length) {
      await this.add(pageId, fileOf(steps.slice(stored.end.length)), end);
    }
  }

  delete(pageIds: readonly string[]): void {
    for (const pageId of pageIds) {
      this.#store.delete(pageId);
      this.#store.delete(piecesOf(pageId));
    }
  }

  #countPieces(pageId: string): Promise<number> {
    return answer(this.#store.count(piecesOf(pageId)));
  }
}

const fileOf = (steps: readonly pb.PageEvent[]) =>
  new pb.PageFile().setPageEventsList([...steps]).serializeBinary();

/** Not every step has a name: those with which a page was made come without a sender. */
function nameOf(step: pb.PageEvent | undefined): string {
  if (!step?.getMessageId()) return '';
  return `${step.getGuestId()} ${step.getMessageId()}${step.getCompacted() ? ' compacted' : ''}`;
}

const endOf = (steps: readonly pb.PageEvent[]): LogEnd => ({
  length: steps.length,
  last: nameOf(steps.at(-1)),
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
  return { file, isDamaged, length };
}
