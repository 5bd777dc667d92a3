import type * as pb from '#protocol';
import type { BoardInfo } from '../../../model/boards/board-info';
import type { BoardRestrictedType } from '../../../model/boards/restrictions';
import type { BoardShareTypes } from '../../../model/boards/sharing';
import type { SortTypes } from '../../../model/boards/sort-types';
import type { BoardSource } from '../../../model/boards/sources';
import type { ChannelInfo } from '../../../model/channels/channel-info';
import type { FixedType } from '../../../model/create-canvas/tables';
import { action } from '../action';
import type { ActionCallback } from '../callback';

export interface NewBoardOptions {
  restrictedType?: BoardRestrictedType;
  fixedType?: FixedType;
  backgroundColor?: string;
  shareType?: BoardShareTypes;
}

/** A board that was just made, and where. */
export interface NewBoard extends Pick<BoardInfo, 'boardId' | 'boardName'> {
  channel: ChannelInfo;
}

/** What the user changes about a board; the service takes one switch as text. */
export type BoardChanges = Omit<Partial<BoardInfo>, 'limitShareByDomain'> & {
  limitShareByDomain?: 'on' | 'off';
};

/** Where the user was when a new board was asked for. */
export interface AskedPlace {
  source: BoardSource;
  teamId?: string;
  /** The board that was open. */
  boardId: string;
}

/**
 * Waits until a new board may take the place of the open one, and tells whether the user still wants that.
 */
export type MayOpen = () => Promise<boolean>;

/** A destination, `dist`, is a folder or a smart channel. */
export const boardWork = {
  sagaSortBoards: (sorting: SortTypes, guests: pb.Guest[] = []) =>
    action('SAGA_SORT_BOARDS', { sorting, guests }),
  sagaMoveOutFromFolder: (deleteBoards: BoardInfo[], callback?: ActionCallback) =>
    action('SAGA_MOVE_OUT_FROM_FOLDER', { deleteBoards, callback }),
  sagaDeleteBoards: (channel: ChannelInfo, deleteBoards: BoardInfo[], callback?: ActionCallback) =>
    action('SAGA_DELETE_BOARDS', { channel, deleteBoards, callback }),
  sagaOnDeleteBoards: (boardIds: string[], channelId: string, callback?: ActionCallback) =>
    action('SAGA_ON_DELETE_BOARDS', { boardIds, channelId, callback }),
  sagaUndeleteBoards: (undeleteBoards: BoardInfo[], callback?: ActionCallback) =>
    action('SAGA_UNDELETE_BOARDS', { undeleteBoards, callback }),
  sagaUpdateActiveBoard: () => action('SAGA_UPDATE_ACTIVE_BOARD'),
  sagaAddBoardsToFolder: (dist: ChannelInfo, addBoards: BoardInfo[], callback?: ActionCallback) =>
    action('SAGA_ADD_BOARDS_TO_FOLDER', { dist, addBoards, callback }),
  sagaAddBoardsToFolderByIds: (
    dist: ChannelInfo,
    addBoardIds: string[],
    callback?: ActionCallback,
  ) => action('SAGA_ADD_BOARDS_TO_FOLDER_BY_IDS', { dist, addBoardIds, callback }),
  sagaNewBoard: (
    dist: ChannelInfo,
    boardName: string,
    options: NewBoardOptions = {},
    callback?: ActionCallback<NewBoard>,
    mayOpen?: MayOpen,
  ) => action('SAGA_NEW_BOARD', { dist, boardName, options, callback, mayOpen }),
  sagaNewBoardFromPdf: (
    dist: ChannelInfo,
    fileId: string,
    boardName: string,
    options: NewBoardOptions = {},
    callback?: ActionCallback<NewBoard>,
    /** Given when it took time to hand over the file. */
    place?: AskedPlace,
    mayOpen?: MayOpen,
  ) =>
    action('SAGA_NEW_BOARD_FROM_PDF', {
      dist,
      fileId,
      boardName,
      options,
      callback,
      place,
      mayOpen,
    }),
  sagaNewBoardFromTemplate: (
    boardId: string,
    dist?: ChannelInfo,
    callback?: ActionCallback<BoardInfo>,
    mayOpen?: MayOpen,
  ) => action('SAGA_NEW_BOARD_FROM_TEMPLATE', { boardId, dist, callback, mayOpen }),
  sagaCloneBoards: (dist: ChannelInfo, boardIds: string[], callback?: ActionCallback) =>
    action('SAGA_CLONE_BOARDS', { dist, boardIds, callback }),
  sagaRenameBoard: (board: BoardInfo, name: string, callback?: ActionCallback) =>
    action('SAGA_RENAME_BOARD', { board, name, callback }),
  /** Without a `source`, the one of the open board is asked. */
  sagaUpdateBoard: (
    boardId: string,
    fields: BoardChanges,
    callback?: ActionCallback,
    source?: BoardSource,
  ) => action('SAGA_UPDATE_BOARD', { boardId, fields, callback, source }),
  sagaToggleStarOfBoard: (board: BoardInfo, callback?: ActionCallback) =>
    action('SAGA_TOGGLE_STAR_OF_BOARD', { board, callback }),
  /** The board opens only if it `isWanted` once it is found. */
  sagaJoinBoard: (
    { code, link, isWanted }: { code?: string; link?: string; isWanted?: () => boolean },
    callback?: ActionCallback<BoardInfo>,
  ) => action('SAGA_JOIN_BOARD', { code, link, isWanted, callback }),
  sagaOpenBoardByBoardId: (boardId: string, pageId: string, callback?: ActionCallback<BoardInfo>) =>
    action('SAGA_OPEN_BOARD_BY_BOARDID', { boardId, pageId, callback }),
  /** Goes on at once, or after the user agreed to lose what the open board has not saved yet. */
  sagaChangeActiveBoardWithCheck: (nextBoardId: string, cb: () => void) =>
    action('SAGA_CHANGE_ACTIVE_BOARD_WITH_CHECK', { nextBoardId, cb }),
  // To catch up keeps what is shown until the service answers, however often it must be asked.
  sagaLoadBoards: (callback?: () => void, isCatchUp?: boolean) =>
    action('SAGA_LOAD_BOARDS', { callback, isCatchUp }),
  sagaLoadStarredBoards: (isCatchUp?: boolean) =>
    action('SAGA_LOAD_STARRED_BOARDIDS', { isCatchUp }),
  sagaLoadPages: (board: BoardInfo, callback?: ActionCallback, isCatchUp?: boolean) =>
    action('SAGA_LOAD_PAGES', { board, callback, isCatchUp }),
  /** Loads the pages that the device holds; only a failure is called back. */
  sagaLoadLocalPages: (board: BoardInfo, callback?: ActionCallback) =>
    action('SAGA_LOAD_LOCAL_PAGES', { board, callback }),
};
