import { type BoardInfo, IdleBoard } from '../../model/boards/board-info';
import type { RFile } from '../../model/drives/entries';
import { fromBoard } from './board-entries';
import { firstFolders, privateFolderOf } from './folders';
import type { IndexData } from './index-data';

interface Knowledge {
  owner: Parameters<typeof firstFolders>[0];
  parentId: string;
  /** The boards that the device has copies of. */
  copies: readonly BoardInfo[];
}

/** The first list of a drive. Where there was one that is gone, the files still tell of the boards. */
export function listOfFiles(
  files: readonly RFile[],
  { owner, parentId, copies }: Knowledge,
): IndexData {
  const folders = firstFolders(owner);
  const place = { channelId: privateFolderOf({ folders }), parentId };
  const oldestFirst = files.toSorted((a, b) => (a.lastModifiedAt ?? 0) - (b.lastModifiedAt ?? 0));
  // Some drives allow twins, of which the newest counts.
  const newest = new Map(oldestFirst.map((file) => [file.name, file]));
  const boards = [...newest.values()].map((file) => {
    const copy = copies.find(({ boardId }) => boardId === file.name);
    const times = { createdAt: file.lastModifiedAt, lastEditAt: file.lastModifiedAt };
    const board = { ...IdleBoard, pageCount: 1, ...times, ...copy, boardId: file.name };
    return fromBoard(board, file, place);
  });
  return { version: '', history: [], folders, boards, deviceId: '' };
}
