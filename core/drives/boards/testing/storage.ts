/*
 * Keeps the boards of a test tablet in a map and answers the calls of a board store from it. A
 * board's content is a list of strokes, and `copied` tells how many from its start can also be
 * found in a file or on another board. Saving and cloning raise that count; `add` reads it to
 * decide which strokes survive when new content arrives for the same board. Calls that need no
 * effect here have empty bodies.
 */
import { FileBlob } from '#native/device/file-blob';
import { fileSystem } from '#native/device/file-system';
import { getCachePath } from '../../../base/files/cache-paths';
import { readBlobAsString } from '../../../base/files/read-blob';
import { uuidv4 } from '../../../base/random';
import { type BoardInfo, IdleBoard } from '../../../model/boards/board-info';
import { mockPage } from '../../../model/boards/page-info';
import type { DriveSource } from '../../../model/boards/sources';
import type { DriveBoardStore } from '../device-store';

interface Kept {
  board: BoardInfo;
  /** Nothing as long as only the list of boards has told of it. */
  strokes?: string[];
  /** So many of them lie elsewhere as well: in a file, or on another board. */
  copied?: number;
}

/** The boards of one tablet. It outlives the application. */
export type Storage = Map<string, Kept>;

export function storeOf(storage: Storage, source: DriveSource): DriveBoardStore {
  // An unknown board yields a fresh object that isn't in the map yet: changes to it are lost
  // unless the caller stores it, as `add` does.
  const kept = (boardId: string) =>
    storage.get(boardId) ?? { board: { ...IdleBoard, boardId, source } };
  // With strokes [a, b, c] of which 2 are copied, given [a, b, d] leads to [a, b, d, c] and a
  // `copied` of 3, since c exists here alone. Without a count, slice starts at 0 and the known
  // strokes stay as a whole.
  const add = (fields: Partial<BoardInfo>, given: string[]) => {
    const boardId = fields.boardId || `board${uuidv4()}`;
    const known = kept(boardId);
    const board = { ...known.board, ...fields, boardId };
    // What nobody can have copied yet stays, as on the canvas.
    const strokes = [...given, ...(known.strokes ?? []).slice(known.copied)];
    storage.set(boardId, { board, strokes, copied: given.length });
    return board;
  };
  const copy = (boardId: string) => {
    const board = kept(boardId);
    board.copied = board.strokes?.length;
    return board;
  };
  const store: Partial<DriveBoardStore> = {
    listAllBoards: async () => [...storage.values()].map(({ board }) => board),
    createBoard: async (board) => add(board, []),
    deletePages: async () => {},
    cloneBoards: async ({ boardIds, folderId }) =>
      boardIds.map((boardId) => {
        const { board, strokes = [] } = copy(boardId);
        // No boardId is passed, so `add` makes up a new one; the clone's strokes count as copied
        // from the start.
        return add({ boardName: board.boardName, folderId }, [...strokes]);
      }),
    async updateBoard(boardId, fields) {
      // Empty values such as '' or undefined are dropped, so they don't wipe out what the board
      // already has.
      const given = Object.entries(fields).filter(([, value]) => value);
      Object.assign(kept(boardId).board, Object.fromEntries(given));
    },
    setBoardName: async () => {},
    addBoardsToFolder: async () => {},
    insertChannels: async () => {},
    async deleteBoards({ boardIds }) {
      for (const boardId of boardIds) storage.delete(boardId);
    },
    // A board with an empty list of strokes still has its page; one without a list has none.
    listPages: async ({ boardId }) => (kept(boardId).strokes ? [mockPage] : []),
    saveBoardAsPlimFile: async ({ boardId }) => fileOf(JSON.stringify(copy(boardId).strokes)),
    async createBoardFromPlimFile({ blob, boardId, folderId }) {
      return add({ boardId, folderId }, JSON.parse(await readBlobAsString(blob)));
    },
  };
  return store as DriveBoardStore;
}

async function fileOf(content: string): Promise<FileBlob> {
  const path = getCachePath();
  await fileSystem.writeText(path, content);
  return FileBlob.open(path, 'application/octet-stream');
}
