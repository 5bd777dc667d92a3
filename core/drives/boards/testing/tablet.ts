import { vi } from 'vitest';
import type { startDrives } from '../../../../service/testing/drives';
import { EventBus } from '../../../base/events/event-bus';
import { readBlobAsString } from '../../../base/files/read-blob';
import { uuidv4 } from '../../../base/random';
import type { BoardInfo } from '../../../model/boards/board-info';
import { IdleBoard } from '../../../model/boards/board-info';
import { mockPage } from '../../../model/boards/page-info';
import type { DriveSource } from '../../../model/boards/sources';
import { fileOf, installDevice, openDrive } from '../../testing';
import type { DriveBoardStore } from '../device-store';
import { DriveApi } from '../drive-api';
import type { DriveSyncState } from '../events';

type StandIns = Awaited<ReturnType<typeof startDrives>>;

interface Kept {
  board: BoardInfo;
  /** Nothing as long as only the list of boards has told of it. */
  strokes?: string[];
}

/** The boards of one tablet. It outlives the application. */
type Storage = Map<string, Kept>;

function storeOf(storage: Storage, source: DriveSource): DriveBoardStore {
  const kept = (boardId: string) =>
    storage.get(boardId) ?? { board: { ...IdleBoard, boardId, source } };
  const add = (fields: Partial<BoardInfo>, strokes: string[]) => {
    const boardId = fields.boardId || `board${uuidv4()}`;
    const board = { ...kept(boardId).board, ...fields, boardId };
    storage.set(boardId, { board, strokes });
    return board;
  };
  const store: Partial<DriveBoardStore> = {
    listAllBoards: async () => [...storage.values()].map(({ board }) => board),
    createBoard: async ({ folderId, boardName }) => add({ folderId, boardName }, []),
    cloneBoards: async ({ boardIds, folderId }) =>
      boardIds.map((boardId) => {
        const { board, strokes = [] } = kept(boardId);
        return add({ boardName: board.boardName, folderId }, [...strokes]);
      }),
    async updateBoard(boardId, fields) {
      const given = Object.entries(fields).filter(([, value]) => value);
      Object.assign(kept(boardId).board, Object.fromEntries(given));
    },
    setBoardName: async () => {},
    addBoardsToFolder: async () => {},
    insertChannels: async () => {},
    async deleteBoards({ boardIds }) {
      for (const boardId of boardIds) storage.delete(boardId);
    },
    listPages: async ({ boardId }) => (kept(boardId).strokes ? [mockPage] : []),
    saveBoardAsPlimFile: async ({ boardId }) => fileOf(JSON.stringify(kept(boardId).strokes)),
    async createBoardFromPlimFile({ blob, boardId, folderId }) {
      return add({ boardId, folderId }, JSON.parse(await readBlobAsString(blob)));
    },
  };
  return store as DriveBoardStore;
}

/** The application on a tablet whose user keeps boards on a drive. */
export async function startTablet(standIns: StandIns, source: DriveSource) {
  for (const level of ['debug', 'info', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
  await installDevice(standIns.url);
  return new Tablet(source);
}

class Tablet {
  api: DriveApi;
  readonly events = EventBus.default;
  private readonly source: DriveSource;
  private storage: Storage = new Map();
  private end = () => {};

  constructor(source: DriveSource) {
    this.source = source;
    this.api = this.start();
  }

  /** Everything begins anew but what is stored; on another tablet, that too. */
  restart({ asNew = false } = {}): void {
    this.api.close();
    this.end();
    if (asNew) this.storage = new Map();
    this.api = this.start();
  }

  async names(): Promise<(string | undefined)[]> {
    await this.api.listFolders();
    return (await this.list()).map(({ boardName }) => boardName);
  }

  /** Yields what is then drawn on the board. */
  async open(name: string): Promise<string | undefined> {
    return this.openById((await this.find(name)).boardId);
  }

  /** Yields nothing when the drive doesn't answer. */
  async openById(boardId: string): Promise<string | undefined> {
    const { events, source } = this;
    await new Promise<void>((resolve) => {
      const settle = (openedId: string) => {
        if (openedId !== boardId) return;
        events.removeListener('on_drive_board_loaded', onLoaded);
        events.removeListener('on_drive_board_failed', onFailed);
        resolve();
      };
      const onLoaded = (answer: { board: BoardInfo }) => settle(answer.board.boardId);
      const onFailed = (board: { boardId: string }) => settle(board.boardId);
      events.addListener('on_drive_board_loaded', onLoaded);
      events.addListener('on_drive_board_failed', onFailed);
      events.emit('request_load_drive_board', { boardId, source });
    });
    return this.storage.get(boardId)?.strokes?.join(' ');
  }

  /** Of every board on the drive, in their order. */
  async allStrokes(channelId?: string): Promise<string[]> {
    await this.api.listFolders();
    const strokes = [];
    for (const { boardId } of await this.list(channelId)) {
      strokes.push((await this.openById(boardId)) ?? '');
    }
    return strokes.sort();
  }

  async draw(name: string, stroke: string): Promise<void> {
    this.drawOn((await this.find(name)).boardId, stroke);
  }

  /** As the canvas does it, which tells of the change afterwards. */
  drawOn(boardId: string, stroke: string): void {
    this.storage.get(boardId)?.strokes?.push(stroke);
    this.events.emit('notify_board_update', { boardId, source: this.source });
  }

  /** How the next upload ends, for which the time passes that it waits. */
  async uploaded(): Promise<'done' | 'failed'> {
    const end = this.nextState('done', 'failed', 'full');
    let hasBegun = false;
    this.nextState('pending').then(() => {
      hasBegun = true;
    });
    while (!hasBegun) {
      await vi.advanceTimersByTimeAsync(1000);
      await new Promise((resolve) => setImmediate(resolve));
    }
    return (await end) === 'done' ? 'done' : 'failed';
  }

  nextState(...awaited: DriveSyncState[]): Promise<DriveSyncState> {
    return new Promise((resolve) => {
      const listen = (state: DriveSyncState) => {
        if (!awaited.includes(state)) return;
        EventBus.default.removeListener('board_sync_state', listen);
        resolve(state);
      };
      EventBus.default.addListener('board_sync_state', listen);
    });
  }

  private start(): DriveApi {
    const { source, storage } = this;
    const offlineModule = storeOf(storage, source);
    // Uploads that wait for their time don't outlive the application.
    this.end = () => {
      offlineModule.saveBoardAsPlimFile = () => new Promise(() => {});
    };
    const netDrive = openDrive(source, `${source} token`);
    return new DriveApi({ userId: 'maya', offlineModule, netDrive });
  }

  async list(channelId = 'smart.ALL_BOARDS'): Promise<BoardInfo[]> {
    return (await this.api.listBoards({ channelId })).boards;
  }

  private async find(name: string): Promise<BoardInfo> {
    const board = (await this.list()).find(({ boardName }) => boardName === name);
    if (!board) throw new Error(`There is no board "${name}".`);
    return board;
  }
}
