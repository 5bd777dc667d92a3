/*
 * Runs the drive code as on a tablet, so that tests can draw, upload, restart and look at what the
 * boards hold. The device is installed before the Tablet is built, because its constructor opens
 * the drive at once. The storage map carries the boards from one DriveApi to the next, while the
 * token may change in between. Loading and uploading are followed through events on the default
 * bus, so whoever waits for a result has to listen before setting things going.
 */
import { vi } from 'vitest';
import type { startDrives } from '../../../../service/testing/drives';
import { EventBus } from '../../../base/events/event-bus';
import type { BoardInfo } from '../../../model/boards/board-info';
import type { DriveSource } from '../../../model/boards/sources';
import { isDriveFull } from '../../contract/refusals';
import { installDevice, openDrive } from '../../testing';
import { DriveApi } from '../drive-api';
import type { DriveSyncState } from '../events';
import { type Storage, storeOf } from './storage';

type StandIns = Awaited<ReturnType<typeof startDrives>>;

/** The application on a tablet whose user keeps boards on a drive. */
export async function startTablet(standIns: StandIns, source: DriveSource, accessToken: string) {
  for (const level of ['debug', 'info', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
  await installDevice(standIns.url);
  return new Tablet(source, accessToken);
}

class Tablet {
  api: DriveApi;
  readonly events = EventBus.default;
  readonly isDriveFull = isDriveFull;
  private readonly source: DriveSource;
  private accessToken: string;
  private storage: Storage = new Map();
  /**
   * A placeholder until `start` puts in the function that stops the current store. Field
   * initialisers run before the constructor body, so this one can't overwrite it.
   */
  private end = () => {};

  constructor(source: DriveSource, accessToken: string) {
    this.source = source;
    this.accessToken = accessToken;
    this.api = this.start();
  }

  /** Everything begins anew but what is stored; on another tablet, that too. */
  restart({ asNew = false } = {}): void {
    this.api.close();
    // Has to come before `start`, which replaces `end` with the one for the new store.
    this.end();
    if (asNew) this.storage = new Map();
    this.api = this.start();
  }

  /** The drive is set up once more while the application goes on, maybe with another account. */
  connectAnew(accessToken = this.accessToken): void {
    // `end` isn't called here: saves asked of the old store still go through, unlike after
    // `restart`.
    this.api.close();
    this.accessToken = accessToken;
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
      // Both outcomes end here. Answers about other boards are passed over, and the two listeners
      // go together, so that none is left on the shared bus.
      const settle = (openedId: string) => {
        if (openedId !== boardId) return;
        events.removeListener('on_drive_board_loaded', onLoaded);
        events.removeListener('on_drive_board_failed', onFailed);
        resolve();
      };
      const onLoaded = (answer: { board: BoardInfo }) => settle(answer.board.boardId);
      const onFailed = (board: { boardId: string }) => settle(board.boardId);
      // The listeners are in place before the request goes out; an answer given during `emit`
      // itself would be missed otherwise.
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
    // One board after the other: the next is requested when the one before has settled. A board
    // without strokes adds ''.
    for (const { boardId } of await this.list(channelId)) {
      strokes.push((await this.openById(boardId)) ?? '');
    }
    // Sorted as text, so ['b', 'a c'] becomes ['a c', 'b'] whichever board was listed first.
    return strokes.sort();
  }

  async draw(name: string, stroke: string): Promise<void> {
    this.drawOn((await this.find(name)).boardId, stroke);
  }

  /** As the canvas does it, which tells of the change afterwards. */
  drawOn(boardId: string, stroke: string): void {
    const kept = this.storage.get(boardId);
    // A board without a list of strokes takes no stroke, yet its edit time changes and the update
    // is still announced. The storage is changed before the event, so listeners find the new
    // state.
    kept?.strokes?.push(stroke);
    // A new object takes the place of the old one, so a BoardInfo handed out earlier keeps its
    // former edit time.
    if (kept) kept.board = { ...kept.board, lastEditAt: Date.now() };
    this.events.emit('notify_board_update', { boardId, source: this.source });
  }

  /** How the next upload ends, for which the time passes that it waits. */
  async uploaded(): Promise<'done' | 'failed'> {
    // Listens for the end before time moves on, as the result may follow 'pending' within the same
    // step.
    const end = this.nextState('done', 'failed', 'full');
    let hasBegun = false;
    this.nextState('pending').then(() => {
      hasBegun = true;
    });
    // Time goes on in steps of a second, with no upper limit, until an upload reports 'pending'.
    // This needs faked timers.
    while (!hasBegun) {
      await vi.advanceTimersByTimeAsync(1000);
      // Lets real input and output have a turn between the steps. setImmediate must not be faked,
      // or this wait would not end.
      await new Promise((resolve) => setImmediate(resolve));
    }
    // 'full' counts as failed too.
    return (await end) === 'done' ? 'done' : 'failed';
  }

  /**
   * Resolves with the first of the awaited states and then stops listening; other states leave it
   * waiting. The listener is added during the call itself, before anything is awaited.
   */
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
    const { source, storage, accessToken } = this;
    const offlineModule = storeOf(storage, source);
    // Uploads that wait for their time don't outlive the application.
    this.end = () => {
      // The promise stays unsettled, so an upload that asks the old store for its file from then
      // on gets no further.
      offlineModule.saveBoardAsPlimFile = () => new Promise(() => {});
    };
    const netDrive = openDrive(source, accessToken);
    return new DriveApi({ userId: 'maya', offlineModule, netDrive });
  }

  async list(channelId = 'smart.ALL_BOARDS'): Promise<BoardInfo[]> {
    return (await this.api.listBoards({ channelId })).boards;
  }

  /**
   * Of several boards with the same name, the first in the list is taken. A missing one throws, so
   * `open` and `draw` fail at once with the name in the message.
   */
  private async find(name: string): Promise<BoardInfo> {
    const board = (await this.list()).find(({ boardName }) => boardName === name);
    if (!board) throw new Error(`There is no board "${name}".`);
    return board;
  }
}
