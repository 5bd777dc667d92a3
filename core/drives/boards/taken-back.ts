import type { BoardEntry, IndexData } from './index-data';
import { withNewestFiles } from './lost-entries';

/** A list that was sent, and the one that it was made of. */
export interface SentList {
  readonly before: IndexData;
  readonly list: IndexData;
}

/**
 * A list that was built on one that counts as never sent, without what that one had changed. What
 * somebody has changed again since is theirs and stays, and so do files that have arrived.
 */
export function withoutSent(
  built: IndexData,
  { before, list: sent }: SentList,
  isDeleted: (board: BoardEntry) => boolean,
): IndexData {
  const folderId = (folder: { folderId: string }) => folder.folderId;
  const boardId = (board: { boardId: string }) => board.boardId;
  const boards = takeBack(built.boards, before.boards, sent.boards, boardId, isDeleted);
  return {
    ...built,
    folders: takeBack(built.folders, before.folders, sent.folders, folderId),
    boards: withNewestFiles(boards, built.boards),
  };
}

/** What boards and folders have in common here. */
interface Deletable {
  isDeleted: boolean;
  expireAt?: number;
}

function takeBack<Entry extends Deletable>(
  built: readonly Entry[],
  before: readonly Entry[],
  sent: readonly Entry[],
  idOf: (entry: Entry) => string,
  isGone = (_entry: Entry) => false,
): Entry[] {
  const [now, former, changed] = [built, before, sent].map(
    (entries) => new Map(entries.map((entry) => [idOf(entry), entry])),
  ) as [Map<string, Entry>, Map<string, Entry>, Map<string, Entry>];
  const known = before.flatMap((entry) => {
    const [present, made] = [now.get(idOf(entry)), changed.get(idOf(entry))];
    if (present) return [made ? withoutChange(present, entry, made) : present];
    return made ? [] : [entry];
  });
  const isNew = (entry: Entry) => !former.has(idOf(entry));
  // Whoever has only thrown it away since does not miss it, and older software may have changed it
  // before it found that the file is gone.
  const isOnlySent = (entry: Entry) => {
    const made = changed.get(idOf(entry));
    const asMade = { ...entry, isDeleted: made?.isDeleted, expireAt: made?.expireAt };
    return made !== undefined && (isSame(asMade, made) || isGone(entry));
  };
  return [...known, ...built.filter((entry) => isNew(entry) && !isOnlySent(entry))];
}

const withoutChange = <Entry extends object>(present: Entry, former: Entry, made: Entry): Entry => {
  const names = Object.keys(former) as (keyof Entry)[];
  const undone = names.filter((name) => isSame(present[name], made[name]));
  return { ...present, ...Object.fromEntries(undone.map((name) => [name, former[name]])) };
};

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);
