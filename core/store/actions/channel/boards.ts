import type * as pb from '#protocol';
import type { BoardInfo, BoardRecord } from '../../../model/boards/board-info';
import type { SortTypes } from '../../../model/boards/sort-types';
import type { DelayedAddImages } from '../../../model/create-canvas/delayed-add-images';
import type { BoardGridMode } from '../../vocabulary/home';
import { action } from '../action';

/** What the canvas screen does once a board is open. */
export type DelayedTask = DelayedAddImages;

export const boards = {
  setBoardsIdle: () => action('SET_BOARDS_IDLE'),
  setBoardsPending: () => action('SET_BOARDS_PENDING'),
  /** Opens the board among them that has the identifier given. A list that was refused is unknown. */
  setBoards: (boards: BoardInfo[], activeBoardId?: string, isUnknown?: boolean) =>
    action('SET_BOARDS', { boards, activeBoardId, isUnknown }),
  setSelectedBoardIds: (boardIds: string[]) => action('SET_SELECTED_BOARDIDS', { boardIds }),
  toggleSelectedBoardIds: (boardIds: string[]) => action('TOGGLE_SELECTED_BOARD_IDS', { boardIds }),
  setBoardGridMode: (mode: BoardGridMode) => action('SET_BOARD_GRID_MODE', { mode }),
  setStarredBoardIds: (boardIds: ReadonlySet<string>) =>
    action('SET_STARRED_BOARDIDS', { boardIds }),
  /** Without a board the open one is closed. */
  setActiveBoard: (board?: BoardInfo | null) => action('SET_ACTIVE_BOARD', { board }),
  sortBoards: (sorting: SortTypes, guests: pb.Guest[] = []) =>
    action('SORT_BOARDS', { sorting, guests }),
  addBoards: (boards: BoardInfo[]) => action('ADD_BOARDS', { boards }),
  deleteBoards: (boardIds: string[]) => action('DELETE_BOARDS', { boardIds }),
  updateBoardFields: (boardId: string, fields: Partial<BoardInfo>) =>
    action('UPDATE_BOARD_FIELDS', { boardId, fields }),
  updateBoardsFolderId: (boardIds: string[], folderId: string) =>
    action('UPDATE_BOARDS_FOLDER_ID', { boardIds, folderId }),
  setBoardRecords: (records: BoardRecord[]) => action('SET_BOARD_RECORDS', { records }),
  addOrUpdateBoardRecords: (records: BoardRecord[]) =>
    action('ADD_OR_UPDATE_BOARD_RECORDS', { records }),
  setBoardsFilter: (filterId: string) => action('SET_BOARDS_FILTER', { filterId }),
  /** Work that waits until the board is open. */
  addDelayedTask: (boardId: string, task: DelayedTask) =>
    action('ADD_DELAYED_TASK', { boardId, task }),
  resolveDelayedTasks: (boardId: string) => action('RESOLVE_DELAYED_TASKS', { boardId }),
};
