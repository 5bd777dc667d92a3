import { privateFolderOf } from './folders';
import type { BoardEntry, IndexData } from './index-data';

/**
 * Whether somebody has written over the last known version without having seen it, as tablets with
 * older software do: then it is missing although the history goes back further than that.
 */
export function isOverwritten(
  history: readonly string[],
  known: readonly string[],
  mostKept: number,
): boolean {
  const version = known.at(-1);
  if (!version || history.includes(version)) return false;
  return history.length < mostKept || known.some((older) => history.includes(older));
}

/** The list with the boards that another one knows as well, unless their files were deleted. */
export function withLostEntries(
  list: IndexData,
  known: Pick<IndexData, 'folders' | 'boards'>,
  isDeleted: (board: BoardEntry) => boolean,
): IndexData {
  const listed = new Set(list.boards.map(({ boardId }) => boardId));
  const lost = known.boards.filter((board) => !listed.has(board.boardId) && !isDeleted(board));
  const boards = withNewestFiles(list.boards, known.boards);
  if (lost.length === 0 && boards.every((board, place) => board === list.boards[place]))
    return list;

  const folderIds = new Set(list.folders.map(({ folderId }) => folderId));
  const isNeeded = ({ folderId }: { folderId: string }) =>
    !folderIds.has(folderId) && lost.some(({ channelId }) => channelId === folderId);
  const [privateFolder, formerPrivateFolder] = [list, known].map(privateFolderOf);
  const folders = known.folders.filter(
    (folder) => isNeeded(folder) && folder.folderId !== formerPrivateFolder,
  );
  const moved = lost.map((board) =>
    board.channelId === formerPrivateFolder && privateFolder
      ? { ...board, channelId: privateFolder }
      : board,
  );
  return { ...list, folders: [...list.folders, ...folders], boards: [...boards, ...moved] };
}

/** Only the version tells older software that a file is another one by now. */
export function withNewestFiles(
  boards: readonly BoardEntry[],
  known: readonly BoardEntry[],
): BoardEntry[] {
  const knownBoards = new Map(known.map((board) => [board.boardId, board]));
  return boards.map((board) => newerOf(board, knownBoards.get(board.boardId)));
}

function newerOf(board: BoardEntry, known: BoardEntry | undefined): BoardEntry {
  // Before its first change, a board has no version.
  const older = ['', ...(known?.history ?? [])];
  const isOlder = known && known.version !== board.version && older.includes(board.version);
  if (!isOlder) return board;
  const { version, history, lastEditAt, pageCount } = known;
  return { ...board, version, history, lastEditAt, pageCount };
}
