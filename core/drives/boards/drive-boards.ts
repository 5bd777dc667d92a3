/*
 * Keeps one DriveBoard for each board id of a drive and does the work that concerns more than a
 * single board. What the device holds is read once, by load, and shared by the methods that wait
 * for it. A new board passes from add through push to its DriveBoard, which makes the file and
 * then calls back to have it entered in the drive's list. In the other direction a DriveBoard
 * reaches this class through Siblings, to be added again, to split off a copy or to ask which
 * account it belongs to.
 */
import { EventBus } from '../../base/events/event-bus';
import { Log } from '../../base/logging/log';
import type { BoardInfo } from '../../model/boards/board-info';
import type { BoardSource } from '../../model/boards/sources';
import { SmartChannelIds } from '../../model/channels/smart-channels';
import type { RFile } from '../../model/drives/entries';
import { CONFLICT_FILE } from '../contract/net-drive-interface';
import { fromBoard } from './board-entries';
import { DeviceCopy } from './device-copy';
import type { BoardPlace } from './device-store';
import { DriveBoard, type Siblings } from './drive-board';
import type { DriveDictionary } from './drive-dictionary';
import { privateFolderOf } from './folders';
import type { BoardEntry } from './index-data';
import { driveSyncQueue } from './sync-queue';

/**
 * An empty folderId falls through to channelId as well; a board that is not known gives an empty
 * string.
 */
const folderOf = (copy: BoardInfo | undefined) => copy?.folderId || copy?.channelId || '';

/** "Plans" goes on as "Plans (2)", or with the next number that is free. */
function nameOfCopy(name: string | undefined, boards: readonly BoardEntry[]): string | undefined {
  // A board without a name stays without one.
  if (!name) return name;
  // An earlier number is cut off first: if "Plans (2)" is copied while that name is taken, start
  // is "Plans" and the result "Plans (3)", not "Plans (2) (2)".
  const start = name.replace(/ \(\d+\)$/, '');
  const taken = new Set(boards.map(({ boardName }) => boardName));
  let number = 2;
  while (taken.has(`${start} (${number})`)) number += 1;
  return `${start} (${number})`;
}

/** What the device has of a drive's boards: it goes up by itself, also after another start. */
export class DriveBoards implements Siblings {
  private readonly place: BoardPlace;
  private readonly dictionary: DriveDictionary;
  /**
   * There must be one instance per board, as each has its own upload timer and its own count of
   * changes.
   */
  private readonly boards = new Map<string, DriveBoard>();
  /** As the device knew them at the start, or when it made them. */
  private readonly copies = new Map<string, BoardInfo>();
  /**
   * Holds an upload only while it runs, so that open can wait for it and a second add can share
   * it.
   */
  private readonly adding = new Map<string, Promise<BoardEntry>>();
  private loading?: Promise<void>;
  isClosed = false;

  constructor(place: BoardPlace, dictionary: DriveDictionary) {
    this.place = place;
    this.dictionary = dictionary;
  }

  close(): void {
    // Set before the timers are cleared: an upload that is still running sees it at its end and
    // plans no further one.
    this.isClosed = true;
    for (const board of this.boards.values()) board.close();
  }

  async find(boardId: string): Promise<DriveBoard> {
    await this.load();
    return this.of(boardId);
  }

  /** The newest state is on the device then; says whether the pages had to be fetched for that. */
  async open(boardId: string): Promise<boolean> {
    // Until its upload has ended the board may be missing in the list, and the check below would
    // refuse it.
    await this.adding.get(boardId);
    await Promise.all([this.load(), this.dictionary._pull()]);
    if (!this.dictionary.findBoard(boardId)) {
      throw `Request open board forbidden! not find by boardId:  + ${boardId}`;
    }
    return this.of(boardId).open();
  }

  /** Goes on with all that waits for the drive. */
  async resume(): Promise<void> {
    await this.load();
    for (const board of this.boards.values()) board.resume();
  }

  /** Puts a board of the device onto the drive. */
  add(board: BoardInfo, folderId: string): Promise<BoardEntry> {
    const { boardId } = board;
    const known = this.adding.get(boardId);
    if (known) return known;
    // The entry is removed only after push has settled, which is never before the line below has
    // set it. While it is there, a second call gets the same promise and its folderId is not used.
    const adding = this.push(board, folderId).finally(() => this.adding.delete(boardId));
    this.adding.set(boardId, adding);
    return adding;
  }

  /** Copies of what the device holds. */
  async clone(boardIds: readonly string[], folderId: string): Promise<BoardInfo[]> {
    const copies = await this.place.offlineModule.cloneBoards({ folderId, boardIds });
    await Promise.all(copies.map((copy) => this.add(copy, folderId)));
    return copies;
  }

  /** For boards that are thrown away on this device. */
  async noteUnwanted(boardIds: readonly string[]): Promise<void> {
    await this.load();
    // Changes that the canvas still tells of then leave changedAt as it was, the time by which
    // noteInList decides whether to bring a board back from the trash. Opening the board takes the
    // mark away.
    for (const boardId of boardIds) this.of(boardId).isUnwanted = true;
  }

  /** For boards that are in no list any more. */
  async remove(boards: readonly BoardEntry[]): Promise<void> {
    await this.load();
    for (const board of boards) {
      // Stops the planned upload and clears the note of unsent changes before the file is given
      // up, so that neither a timer nor a later start takes the board up again.
      await this.of(board.boardId).forget();
      this.dictionary.unneeded.add(board.driveId, this.dictionary.fileOf(board));
    }
    await this.dictionary.discardUnneeded();
  }

  private load(): Promise<void> {
    this.loading ??= this.readCopies().catch((error) => {
      // A failed reading is forgotten, so that the next call tries again instead of getting the
      // old error.
      this.loading = undefined;
      throw error;
    });
    return this.loading;
  }

  private async readCopies(): Promise<void> {
    for (const copy of await this.place.offlineModule.listAllBoards(true)) this.keep(copy);
  }

  private keep(copy: BoardInfo): void {
    const { boardId, version, lastEditAt } = copy;
    this.copies.set(boardId, copy);
    // The version text carries the device's notes about the board, such as unsent changes. An
    // instance already kept under this id is replaced.
    this.boards.set(boardId, this.make(boardId, DeviceCopy.read(version), lastEditAt));
  }

  private of(boardId: string): DriveBoard {
    // A board that the device doesn't hold starts with empty notes. Loading has to be over by now,
    // or keep would later replace the instance made here.
    const board = this.boards.get(boardId) ?? this.make(boardId, new DeviceCopy());
    this.boards.set(boardId, board);
    return board;
  }

  private make(boardId: string, copy: DeviceCopy, changedAt?: number): DriveBoard {
    const { place, dictionary } = this;
    return new DriveBoard(boardId, copy, { place, dictionary, siblings: this }, changedAt);
  }

  private async push(board: BoardInfo, folderId: string): Promise<BoardEntry> {
    await this.load();
    const { boardId } = board;
    this.copies.set(boardId, board);
    // If the root folder can't be had, this fails before a file is made on the drive.
    await this.dictionary.files.rootDir;
    return this.of(boardId).pushNewBoardFromLocal(async (file) => {
      const { id: parentId } = await this.dictionary.files.rootDir;
      const entry = fromBoard(board, file, { channelId: folderId, parentId });
      try {
        await this.dictionary.save((list) => {
          // On this error pushNewBoardFromLocal makes the file and enters it once more; a second
          // failure goes to the caller.
          if (!this.dictionary.fileOf(entry)) throw CONFLICT_FILE;
          // An entry of the same board is replaced, so making this change twice leaves no
          // duplicate.
          const others = list.boards.filter((other) => other.boardId !== boardId);
          const isThere = list.folders.some((folder) => folder.folderId === folderId);
          const channelId = isThere ? folderId : privateFolderOf(list);
          list.boards = [...others, { ...entry, channelId }];
        });
        return entry;
      } catch (error) {
        // An error while saving doesn't prove that the list lacks the board, so the list is asked
        // before giving up.
        if (await this.isListedAfterAll(boardId, file)) return entry;
        throw error;
      }
    });
  }

  /** Somebody else may have built on a list that had reached the drive. Otherwise the file goes. */
  private async isListedAfterAll(boardId: string, file: RFile): Promise<boolean> {
    this.dictionary.unneeded.add(file.id, file);
    try {
      await driveSyncQueue.requestSync(this.dictionary);
      return this.dictionary.findBoard(boardId) !== undefined;
    } catch (error) {
      Log.info('Whether a list still has a board is not certain: ', error);
      // The caller then throws its first error, not this one.
      return false;
    }
  }

  isBeingAdded(boardId: string): boolean {
    return this.adding.has(boardId);
  }

  isOfAccount(boardId: string, { account }: DeviceCopy): boolean {
    const { dictionary, place } = this;
    // The list decides before the device's notes do; the folder counts only for a board whose
    // account was never noted.
    if (this.isBeingAdded(boardId) || dictionary.findBoard(boardId)) return true;
    if (account) return account === place.netDrive.account;
    const folderId = folderOf(this.copies.get(boardId));
    return dictionary.list.folders.some((folder) => folder.folderId === folderId);
  }

  /** Nothing when it isn't known yet. */
  accountOf(boardId: string): string | undefined {
    return this.boards.get(boardId)?.account || undefined;
  }

  async addAgain(boardId: string): Promise<void> {
    const copy = this.copies.get(boardId);
    if (!copy) throw new Error(`The device has no board ${boardId}.`);
    await this.add(copy, folderOf(copy));
  }

  /** The new board takes the place of the other one here. */
  async splitOff(boardId: string): Promise<{ isSaved: Promise<void> }> {
    const { offlineModule, netDrive } = this.place;
    const folderId = this.dictionary.findBoard(boardId)?.channelId ?? '';
    const [made] = await offlineModule.cloneBoards({ folderId, boardIds: [boardId] });
    if (!made) throw new Error(`There is no copy of the board ${boardId}.`);
    const { account } = netDrive;
    // Noted on the device before the upload begins, so that a later start finds unsent changes and
    // goes on with them.
    const version = String(new DeviceCopy({ hasUnsentChanges: true, account }));
    const boardName = nameOfCopy(made.boardName, this.dictionary.list.boards);
    await offlineModule.updateBoard(made.boardId, { version, boardName });
    const board = { ...made, version, boardName, folderId };
    // Has to come before addAgain, which looks the board up among the copies.
    this.keep(board);
    const source = netDrive.provider as BoardSource;
    // Whoever opens it waits until the drive has it.
    this.addAgain(made.boardId).catch(() => {});
    const own = this.of(made.boardId);
    // The board is already being added, so this joins that upload instead of starting another. It
    // resolves after a failure too, with the next try planned by resume.
    const isSaved = own.syncToDrive().catch(() => own.resume());
    EventBus.default.emit('drive_board_parted', { boardId, source, board });
    return { isSaved };
  }

  /** Nothing is left of a board that could not be made. */
  async discard(boardId: string): Promise<void> {
    // A board that has reached the list after all is left as it is.
    if (this.dictionary.findBoard(boardId)) return;
    this.boards.delete(boardId);
    this.copies.delete(boardId);
    const channelId = SmartChannelIds.DELETED_BOARDS;
    await this.place.offlineModule.deleteBoards({ boardIds: [boardId], channelId });
  }
}
