import type { DeviceBoardStore } from '../../api/sources/device-board-store';
import type { AnyBlob } from '../../base/files/any-blob';
import type { BoardInfo } from '../../model/boards/board-info';
import type { ChannelInfo } from '../../model/channels/channel-info';
import type { NetDriveInterface } from '../contract/net-drive-interface';

/** The device's boards of one drive, and the files that such boards travel in. */
export interface DriveBoardStore extends DeviceBoardStore {
  insertChannels(teamId: string, channels: readonly ChannelInfo[]): Promise<unknown>;
  /** Deleted ones too when every copy is asked for. */
  listAllBoards(everyCopy: boolean): Promise<BoardInfo[]>;
  saveBoardAsPlimFile(board: { boardId: string }): Promise<AnyBlob>;
  /** A new board, or the new content of the board that is named. */
  createBoardFromPlimFile(file: {
    blob: AnyBlob;
    boardId?: string;
    folderId?: string;
  }): Promise<BoardInfo>;
}

/** Whose boards they are, and the two places where each of them lies. */
export interface BoardPlace {
  readonly userId: string;
  readonly offlineModule: DriveBoardStore;
  readonly netDrive: NetDriveInterface;
}
