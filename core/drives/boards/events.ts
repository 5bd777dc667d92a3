import { EventBus } from '../../base/events/event-bus';
import type { BoardInfo } from '../../model/boards/board-info';
import type { BoardSource } from '../../model/boards/sources';

export type DriveSyncState = 'dirty' | 'pending' | 'done' | 'failed' | 'full';

interface BoardOfDrive {
  boardId: string;
  source: BoardSource;
}

declare module '../../base/events/event-bus' {
  interface BusEvents {
    /** The canvas shows a board of a drive and wants it in its newest state. */
    request_load_drive_board: [board: BoardOfDrive];
    on_drive_board_loaded: [answer: { needListPage: boolean; board: BoardInfo }];
    /** The canvas shows what the device knows of the board, if anything. */
    on_drive_board_failed: [board: BoardOfDrive];
    /** Somebody else has changed the board as well: what was drawn here goes on as another one. */
    drive_board_parted: [parted: BoardOfDrive & { board: BoardInfo }];
    /** A board that was missing in the drive's list is there. */
    drive_board_listed: [boardId: string];
    /** They belong to another account than the one that is connected by now. */
    drive_boards_outdated: [source: BoardSource];
    /** The canvas has changed a board. */
    notify_board_update: [board: BoardOfDrive];
    board_sync_state: [state: DriveSyncState, boardId: string];
    /** What waits for its drive may go on. */
    network_returned: [];
  }
}

export const announceSyncState = (boardId: string, state: DriveSyncState): void =>
  EventBus.default.emit('board_sync_state', state, boardId);
