import { uuidv4 } from '../../base/random';
import type { BoardInfo } from '../../model/boards/board-info';
import type { BoardSource } from '../../model/boards/sources';

/** The keys of all records stand in the order in which the file has them. */
export interface DriveFolder {
  userId: string;
  folderId: string;
  folderName: string;
  isDeleted: boolean;
  source: BoardSource;
  order: number;
}

export interface BoardEntry {
  /** Of the board's file; empty until its first change is there. */
  version: string;
  history: string[];
  boardId: string;
  boardName: string;
  /** Milliseconds. */
  createdAt: number;
  lastEditAt: number;
  /** Seconds: when a board in the trash goes for good; 0 for any other. */
  expireAt: number;
  pageCount: number;
  /** The folder that holds the board. */
  channelId: string;
  backgroundColor: string;
  backgroundGrid: string;
  isStarred: boolean;
  isDeleted: boolean;
  boardType: NonNullable<BoardInfo['boardType']>;
  previewUrlV2: string;
  thumbnailUrlV2: string;
  /** ISO 8601 text, or empty. */
  openAt: string;
  source: BoardSource;
  /** What the drive calls the board's file, and the folder that holds it. */
  driveId: string;
  parentId: string;
}

export interface IndexData {
  version: string;
  history: string[];
  folders: DriveFolder[];
  boards: BoardEntry[];
  deviceId: string;
}

/** So many versions of a list, and of a board, are remembered. */
export const KEPT_LISTS = 50;
export const KEPT_FILES = 10;

export const newVersion = () => uuidv4().replaceAll('-', '');

/** The file has always had that as its device. */
export const writeIndex = ({ version, history, folders, boards }: IndexData): string =>
  JSON.stringify({
    version,
    history,
    folders,
    boards: boards.map(withoutPictures),
    deviceId: 'deviceId',
  });

/** Every change rewrites the whole list: pictures that lie in their address stay on the device. */
function withoutPictures(board: BoardEntry): BoardEntry {
  const address = (picture = '') => (picture.startsWith('data:') ? '' : picture);
  const { previewUrlV2, thumbnailUrlV2 } = board;
  return {
    ...board,
    previewUrlV2: address(previewUrlV2),
    thumbnailUrlV2: address(thumbnailUrlV2),
  };
}

/** All or nothing: an entry that got lost here would be missing in the next index that is written. */
export function readIndex(text: string): IndexData {
  const index = JSON.parse(text) as IndexData | null;
  const isWhole =
    typeof index?.version === 'string' &&
    hasIds(index.folders, 'folderId') &&
    hasIds(index.boards, 'boardId');
  if (!isWhole) throw new TypeError('The file is no index of boards.');
  return {
    ...index,
    history: (index.history ?? []).slice(-KEPT_LISTS),
    folders: index.folders.map((folder) => ({ ...folder, folderName: nameOf(folder.folderName) })),
    boards: index.boards.map((board) => ({ ...board, boardName: nameOf(board.boardName) })),
  };
}

/** Any program that may use the drive can write there, and only texts can be shown. */
const nameOf = (name: unknown) => (typeof name === 'string' ? name : '');

const hasIds = (entries: unknown, id: string) =>
  Array.isArray(entries) && entries.every((entry) => typeof Object(entry)[id] === 'string');
