import { getApiMode } from '../../api/current-api';
import { delay } from '../../base/async/delay';
import { inTurn } from '../../base/async/in-turn';
import { EventBus } from '../../base/events/event-bus';
import { Log } from '../../base/logging/log';
import type { RFile } from '../../model/drives/entries';
import { CONFLICT_FILE } from '../contract/net-drive-interface';
import { isDriveFull, isRefused } from '../contract/refusals';
import { BoardFile, type DriveFile, release } from './board-file';
import type { DeviceCopy } from './device-copy';
import type { BoardPlace } from './device-store';
import type { DriveDictionary } from './drive-dictionary';
import { announceSyncState } from './events';
import { type BoardEntry, type IndexData, KEPT_FILES, newVersion } from './index-data';
import { BETWEEN_LOOKS, LOOKS } from './index-files';
import { isOverwritten } from './lost-entries';
import { restored, wasInTrash } from './trash';

/** So long are changes gathered before they go up. */
const UPLOAD_DELAY = 10_000;
/** Nobody tells when a drive that failed is there again. */
const BETWEEN_TRIES = 60_000;
/** Making room takes a while. */
const UNTIL_ROOM = 300_000;

/** The board that was made of what only this device had. */
interface SplitOffBoard {
  /** It is on the drive, or has failed to get there for now. */
  readonly isSaved: Promise<void>;
}

/** What goes beyond a single board. */
export interface Siblings {
  /** Makes a board of its own of what only this device has, which then goes up. */
  splitOff(boardId: string): Promise<SplitOffBoard>;
  /** Puts a board onto the drive that has never been there; resolves when it is. */
  addAgain(boardId: string): Promise<unknown>;
  isBeingAdded(boardId: string): boolean;
  /** The device may have boards of other accounts of the same drive. */
  isOfAccount(boardId: string, copy: DeviceCopy): boolean;
  /** Whoever has taken over sees to what is left to be done. */
  readonly isClosed: boolean;
}

/** A board of a drive: what is drawn on it here goes up by and by, and news come when it is opened. */
export class DriveBoard {
  private readonly boardId: string;
  private readonly file: BoardFile;
  private readonly place: BoardPlace;
  private readonly dictionary: DriveDictionary;
  private readonly siblings: Siblings;

  /** Runs from the first change until the upload that it leads to has ended. */
  private _updateTimeout?: ReturnType<typeof setTimeout>;
  private nextTry?: ReturnType<typeof setTimeout>;
  /** How often the canvas has told of changes. */
  private changes = 0;
  /** So many of them are in the file that was made last. */
  private packedChanges = 0;
  /** When somebody who wanted the board changed it here last. */
  private changedAt: number;
  /** The canvas may still tell of changes when the user has thrown the board away. */
  isUnwanted = false;

  constructor(
    boardId: string,
    copy: DeviceCopy,
    of: { place: BoardPlace; dictionary: DriveDictionary; siblings: Siblings },
    changedAt = 0,
  ) {
    this.boardId = boardId;
    this.file = new BoardFile(boardId, copy, of.place, of.dictionary);
    this.place = of.place;
    this.dictionary = of.dictionary;
    this.siblings = of.siblings;
    this.changedAt = changedAt;
  }

  /** That of the drive which the board belongs to, as far as the device has noted it. */
  get account(): string {
    return this.file.copy.account;
  }

  /** The canvas has changed the board. */
  markDirty(): void {
    announceSyncState(this.boardId, 'dirty');
    this.changes += 1;
    if (!this.isUnwanted) this.changedAt = Date.now();
    this.file.note({ hasUnsentChanges: true }).catch((error) => Log.error(error));
    this.uploadLater();
  }

  /** Changes the pages of the board, of which the canvas doesn't tell. */
  change<Result>(work: () => Promise<Result>): Promise<Result> {
    return this.inTurn('pages', async () => {
      const result = await work();
      this.markDirty();
      return result;
    });
  }

  /** Goes on with what an earlier run of the application, or a failure, has left to be done. */
  resume(): void {
    if (this.file.copy.hasUnsentChanges) this.uploadLater();
  }

  close(): void {
    clearTimeout(this._updateTimeout);
    clearTimeout(this.nextTry);
  }

  /** The board is deleted for good. */
  async forget(): Promise<void> {
    this.close();
    await this.file.note({ hasUnsentChanges: false });
  }

  /** Says whether the pages of the board must be listed again. */
  async open(): Promise<boolean> {
    this.isUnwanted = false;
    const { pulled } = this.file;
    const isHeld = (await this.hasPages()) && (await this.file.isHeld());
    if (!isHeld) await this.inTurn('newest state', () => this.pull());
    return this.file.pulled !== pulled;
  }

  /** Replaces what the device has of the board by the drive's file, if that is another one. */
  private async pull(): Promise<void> {
    const { file } = this;
    const newest = await file.download();
    try {
      const hasPages = await this.hasPages();
      const { revision, content } = newest;
      if (hasPages && file.copy.contents.includes(content)) {
        await file.note({ revision, contents: [content] });
        return;
      }
      const isLost = hasPages && !file.copy.hasUnsentChanges && (await this.isLostOnDrive());
      await this.inTurn('pages', async () => {
        if (isLost || (hasPages && file.copy.hasUnsentChanges)) await this.splitOff();
        await this.take(newest);
      });
    } finally {
      await release(newest.blob);
    }
  }

  /** A board of the device gets a file on the drive, and counts as saved when the list has it, too. */
  async pushNewBoardFromLocal(enlist: (file: RFile) => Promise<BoardEntry>): Promise<BoardEntry> {
    this.packedChanges = this.changes;
    const packed = await this.file.pack();
    const push = async () => {
      const file = await this.file.create(packed);
      return { entry: await enlist(file), revision: file.revision };
    };
    const { entry, revision } = await push().catch((error) => {
      if (error !== CONFLICT_FILE) throw error;
      // Its folder was in the trash, where some drives go on taking files.
      return push();
    });
    const contents = [packed.content];
    await this.file.note({ revision, contents, hasUnsentChanges: this.isChangedSince });
    return entry;
  }

  async syncToDrive(): Promise<void> {
    announceSyncState(this.boardId, 'pending');
    try {
      await this.dictionary.ensurePulled();
      if (this.isElsewhere) return announceSyncState(this.boardId, 'dirty');
      if (this.isNew) {
        await this.siblings.addAgain(this.boardId);
        EventBus.default.emit('drive_board_listed', this.boardId);
      } else await this.save();
      announceSyncState(this.boardId, 'done');
    } catch (error) {
      Log.error('DriveBoard: ', error);
      announceSyncState(this.boardId, isDriveFull(error) ? 'full' : 'failed');
      throw error;
    }
  }

  /** It waits for its own account. */
  private get isElsewhere(): boolean {
    return !this.siblings.isOfAccount(this.boardId, this.file.copy);
  }

  private get isChangedSince(): boolean {
    return this.changes !== this.packedChanges;
  }

  private get isNew(): boolean {
    const { boardId, file, siblings } = this;
    const isListed = this.dictionary.findBoard(boardId) !== undefined;
    return siblings.isBeingAdded(boardId) || (!isListed && !file.copy.revision);
  }

  private async save(): Promise<void> {
    const { pulled } = this.file;
    if ((await this.saveFile()) && !(await this.isWrittenOver())) return;
    const parted = await this.inTurn('newest state', async () =>
      // Whoever has opened the board meanwhile has let it part already.
      this.file.pulled === pulled ? this.giveUp() : undefined,
    );
    if (parted) await parted.isSaved;
    else if (this.file.copy.hasUnsentChanges) await this.save();
  }

  /** Says whether the drive has this device's content: somebody else may have replaced it. */
  private async saveFile(): Promise<boolean> {
    if (!this.dictionary.findBoard(this.boardId)) return false;
    // The canvas lets go of what was packed, so none of that may begin while a newer file takes its place.
    // Its end is not waited for: pictures may take long.
    const { packing } = await this.inTurn('pages', async () => {
      this.packedChanges = this.changes;
      return { packing: this.file.pack() };
    });
    return (await this.file.replace(await packing)) && this.noteInList();
  }

  /** A list that was made anew from the files knows no names. */
  private nameInList(boardName: string): void {
    const name = ({ boards }: IndexData) => {
      for (const board of boards) if (board.boardId === this.boardId) board.boardName ||= boardName;
    };
    this.dictionary.save(name).catch((error) => Log.info('A board stays without a name: ', error));
  }

  private async noteInList(): Promise<boolean> {
    const { boardId, file } = this;
    const version = newVersion();
    const pageCount = (await this.place.offlineModule.listPages({ boardId })).length;
    let former = '';
    let isTold = false;
    let isBack = false;
    try {
      await this.dictionary.save(({ boards }) => {
        const entry = boards.find((board) => board.boardId === boardId);
        const isThere = entry && this.dictionary.fileOf(entry)?.revision === file.copy.revision;
        // Older software that writes over the list is about to write over the file, too: what is told
        // once more then would hide that this device's strokes are missing in it.
        if (!isThere || isTold) throw CONFLICT_FILE;
        // The list that was written is shown with the change made once more.
        if (entry.version !== version) former = entry.version;
        entry.version = version;
        entry.history = [...entry.history.slice(-KEPT_FILES), version];
        entry.lastEditAt = Date.now();
        entry.pageCount = pageCount;
        // Nobody is shown the trash of a drive: what was drawn there since would be gone.
        if (wasInTrash(entry, this.changedAt)) {
          Object.assign(entry, restored);
          isBack = true;
        }
      });
      isTold = true;
    } catch (error) {
      if (error !== CONFLICT_FILE) throw error;
      return (await file.recognise()) !== undefined && this.noteInList();
    }
    if (isBack) EventBus.default.emit('drive_board_listed', boardId);
    const versions = [former, version].filter(Boolean);
    await file.note({ versions, hasUnsentChanges: this.isChangedSince });
    return true;
  }

  /** Older software that saves at the same time replaces the files last, whatever they hold. */
  private async isWrittenOver(): Promise<boolean> {
    if (!this.dictionary.isBeingSaved) return false;
    await this.dictionary.whenOthersSaved();
    return this.file.listed?.revision !== this.file.copy.revision;
  }

  /**
   * Older software has replaced what this device had saved, whatever the list says. Newer software
   * does so only with what rests on it, and tells the list a moment later.
   */
  private async isLostOnDrive(): Promise<boolean> {
    const { versions } = this.file.copy;
    const isUntold = () => versions.length > 0 && this.file.entry.version === versions.at(-1);
    for (let look = 1; look <= LOOKS && isUntold(); look += 1) {
      await delay(BETWEEN_LOOKS);
      await this.dictionary._pull();
    }
    return isUntold() || isOverwritten(this.file.entry.history, versions, KEPT_FILES);
  }

  /** Two devices have changed the board. */
  private async giveUp(): Promise<SplitOffBoard> {
    const comesLater = (error: unknown) =>
      Log.info('The newest state comes when it is opened: ', error);
    const newest = await this.file.download().catch(comesLater);
    try {
      return await this.inTurn('pages', async () => {
        const parted = await this.splitOff();
        if (newest) await this.take(newest).catch(comesLater);
        return parted;
      });
    } finally {
      if (newest) await release(newest.blob);
    }
  }

  /** What was drawn on this device goes on as a board of its own. */
  private async splitOff(): Promise<SplitOffBoard> {
    const { changes } = this;
    const parted = await this.siblings.splitOff(this.boardId);
    this.packedChanges = changes;
    const none = { versions: [], contents: [], revision: 'none' };
    await this.file.note({ ...none, hasUnsentChanges: this.changes !== changes });
    return parted;
  }

  /** The canvas keeps what was drawn since the board has parted, on top of what the file has. */
  private async take(newest: DriveFile): Promise<void> {
    const { boardId, file } = this;
    const { entry } = file;
    const given = { blob: newest.blob, folderId: entry.channelId, boardId };
    const { boardName } = await this.place.offlineModule.createBoardFromPlimFile(given);
    // The file may still have an older name.
    await file.take(newest, { boardName: entry.boardName || boardName });
    if (!entry.boardName && boardName) this.nameInList(boardName);
  }

  /** A page that is added while a file replaces all of them would be gone. */
  private inTurn<Result>(what: 'pages' | 'newest state', work: () => Promise<Result>) {
    return inTurn(`${what} of ${this.boardId}`, work);
  }

  private async hasPages(): Promise<boolean> {
    const { boardId } = this;
    return (await this.place.offlineModule.listPages({ boardId })).length > 0;
  }

  private uploadLater(): void {
    if (this._updateTimeout || this.siblings.isClosed || getApiMode() === 'offline') return;
    clearTimeout(this.nextTry);
    this._updateTimeout = setTimeout(async () => {
      await this.syncToDrive().catch((error) => {
        Log.info('A board waits for its upload: ', error);
        const pause = isDriveFull(error) ? UNTIL_ROOM : BETWEEN_TRIES;
        const mayPass = isDriveFull(error) || !isRefused(error);
        if (mayPass) this.nextTry = setTimeout(() => this.resume(), pause);
      });
      this._updateTimeout = undefined;
      if (this.isChangedSince && !this.isElsewhere) this.uploadLater();
    }, UPLOAD_DELAY);
  }
}
