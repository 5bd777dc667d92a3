/*
 * Answers the application's calls for the boards of one cloud drive. The dictionary holds the list
 * of folders and boards, `DriveBoards` deals with single boards and their files, and the device's
 * store holds the copies. Changes of names, folders and marks go through the dictionary's `save`,
 * while changes of pages go through the board they belong to. Lists of boards are taken from the
 * dictionary and joined with the device's copies in `describe`. Events on the shared bus start
 * loading, note changes and resume waiting work, until `close` takes the object off the bus.
 */
import type { LocalOrDriveApi } from '../../api/sources/board-source';
import { ApiError } from '../../base/errors';
import { EventBus, EventNames } from '../../base/events/event-bus';
import type { AnyBlob } from '../../base/files/any-blob';
import { asserts } from '../../base/logging/asserts';
import { Log } from '../../base/logging/log';
import type { BoardInfo } from '../../model/boards/board-info';
import { boundsOf } from '../../model/boards/restrictions';
import type { BoardSource } from '../../model/boards/sources';
import { SmartChannelIds } from '../../model/channels/smart-channels';
import { netDriveApi } from '../net-drive-api';
import type { ConsentingDrive } from '../tasks/consenting-drive';
import { toBoard } from './board-entries';
import { boardsOfChannel } from './channels';
import type { BoardPlace, DriveBoardStore } from './device-store';
import { DriveBoards } from './drive-boards';
import { DriveDictionary } from './drive-dictionary';
import { makeFolder, privateFolderOf, toChannel } from './folders';
import type { BoardEntry } from './index-data';
import { restored, trashed } from './trash';

/**
 * The first argument of an API method, even of one that the interface leaves optional, so the
 * signatures below follow the interface.
 */
type Args<Name extends keyof LocalOrDriveApi> = Parameters<NonNullable<LocalOrDriveApi[Name]>>[0];

const done = { status: 200 };

/**
 * Makes a method that returns a rejected promise instead of throwing, so a caller meets the
 * failure where it waits for the result.
 */
const refuse = (reason?: string) => (): Promise<never> => Promise.reject(reason);

function ensureNotEmpty(...values: unknown[]): void {
  values.forEach(asserts.ensureNotEmpty);
}

/** The boards that a user keeps on one cloud drive. What is drawn on them lies on the device as well. */
export class DriveApi implements LocalOrDriveApi {
  readonly userId: string;
  readonly offlineModule: DriveBoardStore;
  private readonly _dictionary: DriveDictionary;
  private readonly boards: DriveBoards;
  /**
   * Loads that are under way, by board id; `open` adds them and takes them out again.
   */
  private readonly opening = new Map<string, Promise<void>>();
  private readonly netDrive: ConsentingDrive;
  /**
   * Like `hasLostAccount`, this only ever turns true: an object that was replaced doesn't come
   * back into use.
   */
  private isReplaced = false;
  private hasLostAccount = false;

  constructor(given: BoardPlace) {
    // The dictionary and the boards get this same object, so all three share one state of consent
    // and account.
    this.netDrive = netDriveApi.forBoards(given.netDrive);
    const place = { ...given, netDrive: this.netDrive };
    this.userId = place.userId;
    this.offlineModule = place.offlineModule;
    this._dictionary = new DriveDictionary(place);
    this.boards = new DriveBoards(place, this._dictionary);
    // The bus keeps these handlers until `close` removes them, which takes the very same
    // references. That is why they are arrow functions in fields: each exists once per object, is
    // set before the constructor's body runs, and keeps its `this`. A handler added here needs its
    // counterpart in `close`.
    EventBus.default.addListener('request_load_drive_board', this._requestLoadDriveBoard);
    EventBus.default.addListener('notify_board_update', this._notifyBoardUpdate);
    EventBus.default.addListener('network_returned', this.resume);
    EventBus.default.addListener(EventNames.FF_ON_APP_AUTHED, this.onConsent);
    EventBus.default.addListener('drive_account_told', this.onAccountTold);
  }

  /** Whoever chooses the drive needs another object, or is asked for consent once more. */
  get isOutdated(): boolean {
    return this.isReplaced || this.hasLostAccount || this.netDrive.isConsentRefused;
  }

  get account(): string | undefined {
    return this.netDrive.account;
  }

  /** The account that a board belongs to, which may be another one of the same drive. */
  accountOf(boardId: string): string | undefined {
    return this.boards.accountOf(boardId) ?? this.account;
  }

  get source(): BoardSource {
    return this._dictionary.provider as BoardSource;
  }

  /** Another object answers for the drive from now on. Uploads that have begun go on to their end. */
  close(): void {
    this.isReplaced = true;
    this._dictionary.close();
    this.boards.close();
    EventBus.default.removeListener('request_load_drive_board', this._requestLoadDriveBoard);
    EventBus.default.removeListener('notify_board_update', this._notifyBoardUpdate);
    EventBus.default.removeListener('network_returned', this.resume);
    EventBus.default.removeListener(EventNames.FF_ON_APP_AUTHED, this.onConsent);
    EventBus.default.removeListener('drive_account_told', this.onAccountTold);
  }

  async listFolders() {
    // What waits for the drive goes on trying, should that be away.
    await this._dictionary._pull().finally(this.resume);
    return { folders: this._dictionary.list.folders.map(toChannel) };
  }

  async createFolder({ folderName }: Args<'createFolder'>) {
    // Made outside the callback, so the folder keeps its id should `save` run the callback more
    // than once. The check by id then keeps it from being listed twice.
    const folder = makeFolder(this._dictionary, folderName);
    await this._dictionary.save((list) => {
      const isThere = list.folders.some(({ folderId }) => folderId === folder.folderId);
      if (!isThere) list.folders.push(folder);
    });
    const channel = { ...toChannel(folder), creator: this.userId };
    await this.offlineModule.insertChannels('', [channel]);
    return channel;
  }

  async hardDeleteFolders({ folderIds }: Args<'hardDeleteFolders'>) {
    ensureNotEmpty(folderIds);
    await this._dictionary.ensurePulled();
    const isInside = ({ channelId }: BoardEntry) => folderIds.includes(channelId);
    // Nothing leads back from here: what another device has put there since was not meant.
    const meant = new Set(this._dictionary.list.boards.filter(isInside).map(idOf));
    await this.boards.noteUnwanted([...meant]);
    // One set of fields for all boards, made before the save, so a repeated callback writes the
    // same values.
    const fields = trashed();
    await this._dictionary.save((list) => {
      // The folders keep their entries and only get a mark.
      for (const folder of list.folders) {
        if (folderIds.includes(folder.folderId)) folder.isDeleted = true;
      }
      for (const board of list.boards.filter(isInside)) {
        // Say the folder held A and B when the call began, and another device has added C since. A
        // and B get the fields of the trash, while C moves to the private folder and stays in use.
        if (meant.has(idOf(board))) Object.assign(board, fields);
        else board.channelId = privateFolderOf(list);
      }
    });
    return done;
  }

  async renameFolder({ folderId, folderName }: Args<'renameFolder'>) {
    ensureNotEmpty(folderId, folderName);
    await this._dictionary.save(({ folders }) => {
      const folder = folders.find((each) => each.folderId === folderId);
      // `lacking` logs the text and returns it, so what is thrown here is a plain string and not
      // an Error.
      if (!folder) throw lacking(`can't find folder by folderId: ${folderId}`);
      folder.folderName = folderName;
    });
    return done;
  }

  async listBoards({ channelId }: Args<'listBoards'>) {
    ensureNotEmpty(channelId);
    await this._dictionary.ensurePulled();
    const listed = boardsOfChannel(channelId, this._dictionary.list.boards);
    return { boards: await this.describe(listed) };
  }

  async listPublicTemplates() {
    return { boards: [] };
  }

  async listFolderBoards({ folderId }: Args<'listFolderBoards'>) {
    ensureNotEmpty(folderId);
    await this._dictionary.ensurePulled();
    const isInFolder = (board: BoardEntry) => board.channelId === folderId && !board.isDeleted;
    const listed = this._dictionary.list.boards.filter(isInFolder);
    return { boards: await this.describe(listed) };
  }

  async addBoardsToFolder({ folderId, boardIds }: Args<'addBoardsToFolder'>) {
    ensureNotEmpty(folderId, boardIds);
    try {
      // The drive's list goes first. If a board is not on it, the call fails here and the device's
      // copies stay in their folder.
      await this.changeBoards(boardIds, { channelId: folderId });
      await this.offlineModule.addBoardsToFolder({ folderId, boardIds });
      return done;
    } catch (cause) {
      const place = JSON.stringify({ folderId, boardIds });
      const message = `Failed to addBoardsToFolder source: ${this.source} p: ${place} e: ${cause}`;
      throw new Error(message, { cause });
    }
  }

  async createBoard(wanted: Args<'createBoard'>): Promise<BoardInfo> {
    const { folderId, boardName = '', ...options } = wanted;
    EventBus.default.emit('set_loading', true);
    this.netDrive.askAgain();
    try {
      await this._dictionary.ensurePulled();
      // An empty folder id counts as none. The private folder's id comes from the dictionary,
      // which is why the list has to be pulled before.
      const folder = folderId || this._dictionary.privateFolderId;
      const place = { folderId: folder, boardName };
      // The board is made on the device first and then handed to `add`, which discards it again if
      // the drive can't take it.
      const made = await this.offlineModule.createBoard({ ...place, ...boundsOf(options) });
      return await this.add(made, folder);
    } catch (cause) {
      Log.info('createBoard: ', cause);
      const message = `Failed to create board folderId: ${folderId ?? ''} boardName: ${boardName}`;
      // Callers get this text instead of the first error, which stays within reach as `cause`.
      throw new Error(message, { cause });
    } finally {
      // Runs after success and failure alike, so the sign of loading set above is always taken
      // back.
      EventBus.default.emit('set_loading', false);
    }
  }

  async cloneBoards({ folderId, boardIds }: Args<'cloneBoards'>) {
    ensureNotEmpty(boardIds);
    await this._dictionary.ensurePulled();
    const folder = folderId || this._dictionary.privateFolderId;
    // All originals are opened before copying starts, and one that can't be opened fails the call
    // before anything is cloned.
    await Promise.all(boardIds.map((boardId) => this.boards.open(boardId)));
    return { boards: await this.boards.clone(boardIds, folder) };
  }

  /**
   * Deletes in two stages. From any other channel the boards only get the fields of the trash and
   * can be restored; from the trash itself their entries leave the list, and then their files go.
   */
  async deleteBoards({ boardIds, channelId }: Args<'deleteBoards'>): Promise<void> {
    ensureNotEmpty(boardIds, channelId);
    if (channelId !== SmartChannelIds.DELETED_BOARDS) {
      await this.boards.noteUnwanted(boardIds);
      return this.changeBoards(boardIds, trashed());
    }
    // Filled inside the callback, since only the list at hand there tells what is still in the
    // trash. Keyed by id, so a repeated callback doesn't gather a board twice.
    const removed = new Map<string, BoardEntry>();
    await this._dictionary.save((list) => {
      // Another device may have restored some of them meanwhile.
      const isRemoved = ({ boardId, isDeleted }: BoardEntry) =>
        isDeleted && boardIds.includes(boardId);
      for (const board of list.boards.filter(isRemoved)) removed.set(board.boardId, board);
      list.boards = list.boards.filter((board) => !isRemoved(board));
    });
    // What the callback gathered is compared with the list as it stands after the save. If A and B
    // were gathered but B is listed again by now, only the files of A are removed.
    const gone = [...removed.values()].filter(
      ({ boardId }) => !this._dictionary.findBoard(boardId),
    );
    // The files go last: whoever restored a board on another device must find it whole.
    await this.boards.remove(gone);
  }

  async undeleteBoards({ boardIds }: Args<'undeleteBoards'>) {
    ensureNotEmpty(boardIds);
    await this.changeBoards(boardIds, restored);
    const isRestored = ({ boardId }: BoardEntry) => boardIds.includes(boardId);
    // Read after the save, so the answer shows the boards with their restored fields. Ids that are
    // unknown don't get this far, as `changeBoards` rejects them.
    return { boards: await this.describe(this._dictionary.list.boards.filter(isRestored)) };
  }

  /** The boards stay, outside all folders. */
  async deleteFolderBoards({ folderId, boardIds }: Args<'deleteFolderBoards'>): Promise<void> {
    ensureNotEmpty(folderId, boardIds);
    // `privateFolderId` is read from the list, so that has to be there before the boards can move.
    await this._dictionary.ensurePulled();
    await this.changeBoards(boardIds, { channelId: this._dictionary.privateFolderId });
  }

  async setBoardName({ boardId, boardName }: Args<'setBoardName'>): Promise<void> {
    ensureNotEmpty(boardId, boardName);
    await this.changeBoards([boardId], { boardName });
    await this.offlineModule.setBoardName({ boardId, boardName });
  }

  async updateBoard({ boardId, ...fields }: Args<'updateBoard'>): Promise<void> {
    ensureNotEmpty(boardId);
    const { boardType, backgroundColor, backgroundGrid, openAt } = fields;
    // Whoever opens a board waits for it, but not for the note of that.
    if (openAt) await this.open(boardId);
    const board = { boardType, backgroundColor, backgroundGrid };
    // Fields that the caller left out are undefined here. Without `given` they would overwrite
    // what the entry holds, so that a new colour would wipe out the grid.
    await this.changeBoards([boardId], given({ ...board, openAt }));
    await this.offlineModule.updateBoard(boardId, {
      ...board,
      openAt: openAt ? new Date(openAt) : undefined,
    });
  }

  async updateBoardById(change: { boardId: string; mergeBoard: Partial<BoardInfo> }) {
    // `openAt` is taken out because the list keeps it as text, while the board info has a Date.
    // The other fields are named one by one below, so nothing else of a board info gets onto the
    // list.
    const { openAt, ...board } = change.mergeBoard;
    const { boardName, createdAt, lastEditAt, expireAt, pageCount, channelId } = board;
    const { backgroundColor, backgroundGrid, isStarred, isDeleted, boardType } = board;
    const { previewUrlV2, thumbnailUrlV2 } = board;
    const fields = {
      ...{ boardName, createdAt, lastEditAt, expireAt, pageCount, channelId },
      ...{ backgroundColor, backgroundGrid, isStarred, isDeleted, boardType },
      ...{ previewUrlV2, thumbnailUrlV2, openAt: openAt?.toISOString() },
    };
    await this.changeBoards([change.boardId], given(fields));
  }

  starBoards({ boardIds }: Args<'starBoards'>) {
    ensureNotEmpty(boardIds);
    return this.changeBoards(boardIds, { isStarred: true });
  }

  unstarBoards({ boardIds }: Args<'starBoards'>) {
    ensureNotEmpty(boardIds);
    return this.changeBoards(boardIds, { isStarred: false });
  }

  /** Makes a board of a board file. */
  async uploadBoard({ blob }: { blob: AnyBlob }): Promise<BoardInfo> {
    if (!blob) throw 'DriveApi uploadBoard: the blob is missing';
    await this._dictionary.ensurePulled();
    const folderId = this._dictionary.privateFolderId;
    const board = await this.offlineModule.createBoardFromPlimFile({ blob, folderId, boardId: '' });
    // From here an imported board goes the way of a new one, and is discarded likewise if it can't
    // be added.
    return this.add(board, folderId);
  }

  /**
   * Answers from the device's copy alone; neither the list nor the drive is asked.
   */
  async listPages({ boardId }: Args<'listPages'>) {
    return { pages: await this.offlineModule.listPages({ boardId }) };
  }

  createPage({ boardId, insertAtId }: Args<'createPage'>) {
    return this.change(boardId, () => this.offlineModule.createPage({ boardId, insertAtId }));
  }

  async clonePages({ boardId, pageIds }: Args<'clonePages'>) {
    const copy = () => this.offlineModule.clonePages({ boardId, pageIds });
    return { pages: await this.change(boardId, copy) };
  }

  deletePages({ boardId, pageIds }: Args<'deletePages'>) {
    // The deletion is a soft one, so that `undeletePages` has something to bring back.
    const deletion = { boardId, pageIds, isSoftDelete: true };
    return this.change(boardId, () => this.offlineModule.deletePages(deletion));
  }

  async undeletePages({ boardId, pageIds }: Args<'undeletePages'>) {
    const restore = () => this.offlineModule.undeletePages({ boardId, pageIds });
    return { pages: await this.change(boardId, restore) };
  }

  /**
   * Calls that a drive doesn't offer. They reject without touching anything, the first three
   * without a reason.
   */
  readonly starFolder = refuse();
  readonly unstarFolder = refuse();
  readonly leaveFolder = refuse();
  readonly listFolderUsers = refuse('DriveApi not implement!');
  readonly createBoardFromTemplate = refuse('DriveApi createBoardFromTemplate Not implements!');
  readonly insertTemplateToBoard = refuse('DriveApi insertTemplateToBoard not implements');
  readonly uploadFile = refuse('not implement');
  readonly setPageName = refuse('Not implement');
  readonly setPageLandingRect = refuse('Not implement');

  /**
   * Changes of pages run through the board's own object instead of going straight to the device's
   * store. If `find` fails, the work is not started.
   */
  private async change<Result>(boardId: string, work: () => Promise<Result>): Promise<Result> {
    return (await this.boards.find(boardId)).change(work);
  }

  /** Boards as the list and the device's copies together know them. */
  private async describe(listed: readonly BoardEntry[]): Promise<BoardInfo[]> {
    // Deleted copies are asked for too, as the boards to describe may be in the trash. An entry
    // that the device has no copy of is described from the list alone.
    const copies = await this.offlineModule.listAllBoards(true);
    const copyOf = new Map(copies.map((copy) => [copy.boardId, copy]));
    return listed.map((entry) => toBoard(entry, copyOf.get(entry.boardId)));
  }

  private async add(board: BoardInfo, folderId: string): Promise<BoardInfo> {
    try {
      return toBoard(await this.boards.add(board, folderId), board);
    } catch (error) {
      // The device must not keep a board that the caller is told has failed. The error is passed
      // on only after the discarding is over.
      await this.boards.discard(board.boardId);
      throw error;
    }
  }

  private changeBoards(boardIds: readonly string[], fields: Partial<BoardEntry>): Promise<void> {
    return this._dictionary.save(({ boards }) => {
      // All boards are looked up before the first one is changed. With A listed and B unknown, the
      // callback throws and A keeps its old fields, so a call changes all of its boards or none.
      const changed = boardIds.map((boardId) => {
        const board = boards.find((each) => each.boardId === boardId);
        if (board) return board;
        const message = `Failed in updateBoard. Cannot find board by boardId:  ${boardId}`;
        throw new ApiError(lacking(message), { status: 404 });
      });
      for (const board of changed) Object.assign(board, fields);
    });
  }

  /** Another account may be behind it, or else what waited for the consent goes on. */
  private readonly onConsent = ({ provider }: { provider: string }): void => {
    if (provider !== this.source) return;
    // Makes `isOutdated` true, so that whoever chooses the drive takes another object. This one
    // still resumes its waiting work.
    this.isReplaced = true;
    this.resume();
  };

  private readonly onAccountTold = (connected: { provider: string; account: string }): void => {
    const { provider, account } = connected;
    // Only another account of this same drive matters. As long as this object knows no account of
    // its own there is nothing to compare, and the news is passed over.
    const isOther = provider === this.source && this.account && account !== this.account;
    if (!isOther || this.hasLostAccount) return;
    // Set before the event goes out, so a listener that asks for `isOutdated` already gets true.
    // It also keeps the event from being sent twice.
    this.hasLostAccount = true;
    EventBus.default.emit('drive_boards_outdated', this.source);
  };

  /**
   * Nobody waits for the boards to resume, so their failure is logged here and would otherwise be
   * an unhandled rejection.
   */
  private readonly resume = (): void => {
    this._dictionary.resume();
    this.boards.resume().catch((error) => Log.error('Boards wait for their drive: ', error));
  };

  /**
   * The bus carries requests for other drives too, hence the check of the source. The promise can
   * be dropped, because `load` reports a failure by an event.
   */
  private readonly _requestLoadDriveBoard = (asked: { boardId: string; source: BoardSource }) => {
    if (asked.source === this.source) void this.open(asked.boardId);
  };

  /** Tells the canvas how it ended. */
  private open(boardId: string): Promise<void> {
    // The event and `updateBoard` may ask for one board at the same time. The second gets the
    // promise of the first, so the board is loaded and reported once. When that has settled, the
    // entry goes, and a later call loads again.
    const known = this.opening.get(boardId);
    if (known) return known;
    const opening = this.load(boardId).finally(() => this.opening.delete(boardId));
    this.opening.set(boardId, opening);
    return opening;
  }

  /**
   * A failed opening is logged and announced, not thrown, so `updateBoard` carries on after it.
   */
  private async load(boardId: string): Promise<void> {
    try {
      const needListPage = await this.boards.open(boardId);
      const entry = this._dictionary.findBoard(boardId);
      const [board] = await this.describe(entry ? [entry] : []);
      if (board) EventBus.default.emit('on_drive_board_loaded', { needListPage, board });
    } catch (error) {
      const failure = 'Failed in _requestLoadDriveBoard cannot open board of boardId: ';
      Log.error(`${failure}${boardId}`, error);
      EventBus.default.emit('on_drive_board_failed', { boardId, source: this.source });
    }
  }

  /**
   * Only the board's object is told of the change. Nobody waits for this handler, so a board that
   * can't be found ends up in the log.
   */
  private readonly _notifyBoardUpdate = (changed: { boardId: string; source: BoardSource }) => {
    if (changed.source !== this.source) return;
    this.boards.find(changed.boardId).then(
      (board) => board.markDirty(),
      (error) => Log.error('A change of a board is not noted: ', error),
    );
  };
}

const idOf = ({ boardId }: BoardEntry) => boardId;

/**
 * Returns what it logs, so that one expression can both log a failure and throw it.
 */
function lacking(message: string): string {
  Log.error(message);
  return message;
}

/**
 * Keeps the fields that have a truthy value. False, zero and empty text are dropped along with
 * undefined, which is why `unstarBoards` hands its `false` straight to `changeBoards`.
 */
const given = (fields: Partial<BoardEntry>): Partial<BoardEntry> =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value));
