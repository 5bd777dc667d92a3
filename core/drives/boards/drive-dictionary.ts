import { delay } from '../../base/async/delay';
import { Log } from '../../base/logging/log';
import type { RFile } from '../../model/drives/entries';
import type { ProviderType } from '../../model/drives/providers';
import { CONFLICT_FILE, type NetDriveInterface } from '../contract/net-drive-interface';
import { isMissing, isRefused } from '../contract/refusals';
import type { BoardPlace, DriveBoardStore } from './device-store';
import { privateFolderOf } from './folders';
import { type BoardEntry, type IndexData, KEPT_LISTS, newVersion } from './index-data';
import { BETWEEN_LOOKS, type FoundFiles, IndexFiles, LOOKS } from './index-files';
import { type ListChange, type ListRequest, RecentChanges, withChanges } from './list-changes';
import { listOfFiles } from './list-of-files';
import { isOverwritten, withLostEntries } from './lost-entries';
import { driveSyncQueue, type SyncTarget } from './sync-queue';
import { type SentList, withoutSent } from './taken-back';
import { UnneededFiles } from './unneeded-files';

const TRIES = 8;
/** A line that is dead for so long will hardly come back soon. */
const TRIES_WITHOUT_ANSWER = 3;

/** Each pause may be twice as long as the one before, up to some seconds. */
const pauseAfter = (tried: number) => delay(Math.random() * Math.min(500 * 2 ** tried, 8000));

/** Of these it isn't certain that they refuse to replace what somebody else has changed. */
const unproven: readonly ProviderType[] = ['google', 'onedrive'];
const UNTIL_CHECK = 5000;

const nothing: IndexData = { version: '', history: [], folders: [], boards: [], deviceId: '' };
const noFiles: FoundFiles = { indexes: [], backups: [], boards: new Map(), folderIds: [] };

/**
 * The list of a user's folders and boards on one drive. The drive's file of it is the master copy,
 * which is only ever replaced while it is the one that the change was made on.
 */
export class DriveDictionary implements SyncTarget {
  readonly files: IndexFiles;
  /** Of boards that were deleted, or reported as failed. */
  readonly unneeded: UnneededFiles;
  private readonly netDrive: NetDriveInterface;
  readonly userId: string;
  private readonly offlineModule: DriveBoardStore;
  /** As it is on the drive, and with what got lost there. */
  private known = nothing;
  /** Something has been put back that the drive's own list lacks. */
  private isAhead = false;
  private found = noFiles;
  /** The history of the last list that is known to be there, or to have been. */
  private seen: readonly string[] = [];
  private readonly recent = new RecentChanges();
  /**
   * Lists that may be on the drive although their saves were reported as failed, and the version that
   * has taken them back.
   */
  private readonly givenUp: (SentList & { takenBackBy?: string })[] = [];
  /** A backup that whoever made it has forgotten. */
  private leftover?: string;
  private checking?: ReturnType<typeof setTimeout>;
  private requests: readonly ListRequest[] = [];
  private shown = nothing;
  private pulling?: Promise<void>;

  constructor({ netDrive, userId, offlineModule }: BoardPlace) {
    this.netDrive = netDrive;
    this.userId = userId;
    this.offlineModule = offlineModule;
    this.files = new IndexFiles(netDrive);
    this.unneeded = new UnneededFiles(this.files);
  }

  get provider() {
    return this.netDrive.provider;
  }

  /** With the changes that are on their way. */
  get list(): IndexData {
    return this.shown;
  }

  get isPulled(): boolean {
    return this.known !== nothing;
  }

  get privateFolderId(): string {
    return privateFolderOf(this.list);
  }

  findBoard(boardId: string): BoardEntry | undefined {
    return this.list.boards.find((board) => board.boardId === boardId);
  }

  /** As the drive last listed it. */
  fileOf({ driveId }: BoardEntry): RFile | undefined {
    return this.found.boards.get(driveId);
  }

  /** Older software is saving, and its list may be ahead of its files. */
  get isBeingSaved(): boolean {
    const [backup] = this.found.backups;
    return backup !== undefined && backup.id !== this.leftover;
  }

  async whenOthersSaved(): Promise<void> {
    for (let look = 1; look <= LOOKS && this.isBeingSaved; look += 1) {
      await delay(BETWEEN_LOOKS);
      await this._pull();
    }
    this.leftover = this.found.backups[0]?.id;
  }

  /** Reads the newest list. */
  _pull(): Promise<void> {
    this.pulling ??= this.fetch().finally(() => {
      this.pulling = undefined;
    });
    return this.pulling;
  }

  /** A list that was never read is not an empty one. */
  async ensurePulled(): Promise<void> {
    if (!this.isPulled) await this._pull();
  }

  /** Goes on with what the drive refused when it was put back there, or taken back. */
  resume(): void {
    if (this.isAhead || this.unneeded.isWaiting) this.repeatLost();
  }

  /** Whatever the list on the drive tells of stays. */
  discardUnneeded(): Promise<void> {
    return this.unneeded.discard(({ id }) =>
      this.known.boards.some(({ driveId }) => driveId === id),
    );
  }

  /** What has begun goes on to its end. */
  close(): void {
    clearTimeout(this.checking);
  }

  /** Shows at once, and is gone again if it can't be saved. */
  async save(change: ListChange): Promise<void> {
    await this.ensurePulled();
    const request: ListRequest = { change };
    // Opening a board sets what is set already, for which nobody needs to ask the drive, unless that
    // is only on its way there.
    const isSet =
      this.requests.length === 0 && isSame(withChanges(this.known, [request]), this.known);
    if (isSet && !request.refusal) return;
    this.show([...this.requests, request]);
    await driveSyncQueue.requestSync(this);
    if (request.refusal) throw request.refusal;
  }

  /** What fails is forgotten before the next sync begins, which must not do it after all. */
  async syncToDrive(): Promise<void> {
    const { requests } = this;
    try {
      await this.sync(requests);
      await this.discardUnneeded();
    } finally {
      this.show(this.requests.filter((request) => !requests.includes(request)));
    }
  }

  private async sync(requests: readonly ListRequest[]): Promise<void> {
    const version = newVersion();
    let sent: SentList | undefined;
    let unanswered = 0;
    /** The answer to a try before got lost. */
    const isThere = () => this.known.history.includes(version);
    for (let tried = 1; ; tried += 1) {
      try {
        // A reading that began before may have missed what somebody else has saved since.
        await this.pulling?.catch(() => {});
        await this._pull();
        if (isThere()) return;
        const list = withChanges(this.known, requests);
        if (!this.isAhead && isSame(list, this.known)) return;
        sent = { before: this.known, list: { ...list, version } };
        await this.write(sent.list);
        this.recent.note(version, requests);
        return;
      } catch (error) {
        // Whoever has listed the drive meanwhile has found it.
        if (isThere()) return;
        if (!isOutdated(error)) unanswered += 1;
        const mayGoOn = !isRefused(error) && sent && unanswered < TRIES_WITHOUT_ANSWER;
        if (tried === TRIES || !(isOutdated(error) || mayGoOn)) {
          Log.error('syncToDrive failed: ', error);
          if (sent) this.givenUp.push(sent);
          throw error;
        }
        await pauseAfter(tried);
      }
    }
  }

  private async write(list: IndexData): Promise<void> {
    const { found } = this;
    const [file] = found.indexes;
    if (!file) throw CONFLICT_FILE;
    const written = { ...list, history: [...list.history, list.version] };
    const index = await this.files.replace(file, written);
    this.isAhead = false;
    for (const each of this.givenUp) each.takenBackBy ??= list.version;
    this.found = { ...found, indexes: [index] };
    this.seen = written.history;
    this.accept(written);
    await this.files.tidy(found);
    clearTimeout(this.checking);
    if (unproven.includes(this.provider)) this.checking = setTimeout(this.check, UNTIL_CHECK);
  }

  private readonly check = (): void => {
    this._pull().catch((error) => Log.info('Whether a list was saved is not certain: ', error));
  };

  /** Writes what was put back, and makes the changes again that somebody has written over. */
  private repeatLost(): void {
    const lost = this.recent.takeLost(this.known.history);
    const repeated = [driveSyncQueue.requestSync(this), ...lost.map((change) => this.save(change))];
    for (const work of repeated) {
      work.catch((error) => Log.info('A lost change cannot be made again: ', error));
    }
  }

  /** Whoever makes the first list at the same time as somebody else starts over. */
  private async fetch(): Promise<void> {
    for (let tried = 1; ; tried += 1) {
      try {
        const found = await this.findFiles();
        return await (found.indexes.length > 0 ? this.read(found) : this.makeFirst(found));
      } catch (error) {
        if (isMissing(error)) this.files.forgetFolder();
        if (!isOutdated(error) || tried === TRIES) {
          throw new Error(`pull failed${error}`, { cause: error });
        }
        await pauseAfter(tried);
      }
    }
  }

  /** A folder in the trash can look empty, and would take along all that is written there. */
  private async findFiles(): Promise<FoundFiles> {
    const found = await this.files.find();
    if (found.indexes.length > 0 || !this.isPulled) return found;
    this.files.forgetFolder();
    return this.files.find();
  }

  private async read(found: FoundFiles): Promise<void> {
    const [index, ...twins] = found.indexes as [RFile, ...RFile[]];
    const [former] = this.found.indexes;
    const isKnown = former?.id === index.id && former.revision === index.revision;
    if (isKnown && twins.length === 0) {
      this.found = found;
      return;
    }
    // What lies in a folder that is in the drive's trash comes back with it.
    const isDeleted = ({ driveId, parentId }: BoardEntry) =>
      found.folderIds.includes(parentId) && !found.boards.has(driveId);
    const stored = await this.files.read(index);
    let list = this.withoutGivenUp(stored, isDeleted);
    for (const twin of twins) {
      const other = await this.files.read(twin).catch(ignoreRubbish);
      if (other) list = withLostEntries(list, this.withoutGivenUp(other, isDeleted), isDeleted);
    }
    const hasLost = isOverwritten(stored.history, this.seen, KEPT_LISTS);
    if (hasLost) list = withLostEntries(list, this.known, isDeleted);
    this.found = found;
    this.isAhead = list !== stored || twins.length > 0;
    // As long as it isn't written, what was put back must be found missing again.
    if (!hasLost || !this.isAhead) this.seen = stored.history;
    this.accept(list);
    if (hasLost || this.isAhead) this.repeatLost();
  }

  /** Nobody reckons with a change any more that was reported as failed, but files have arrived. */
  private withoutGivenUp(stored: IndexData, isDeleted: (board: BoardEntry) => boolean): IndexData {
    const isThere = ({ list, takenBackBy = '' }: (typeof this.givenUp)[number]) =>
      stored.history.includes(list.version) && !stored.history.includes(takenBackBy);
    const list = this.givenUp
      .filter(isThere)
      .reduceRight((built, sent) => withoutSent(built, sent, isDeleted), stored);
    return isSame(list, stored) ? stored : list;
  }

  private async makeFirst(found: FoundFiles): Promise<void> {
    Log.debug(`DriveDictionary, there is no dic in the ${this.provider} so create one`);
    const list = this.isPulled ? this.known : await this.listAnew(found);
    const version = newVersion();
    const written = { ...list, version, history: [...list.history, version] };
    const index = await this.files.create(written);
    this.found = { ...found, indexes: [index] };
    this.seen = written.history;
    this.accept(written);
  }

  private async listAnew({ boards }: FoundFiles): Promise<IndexData> {
    const [folder, copies] = await Promise.all([
      this.files.rootDir,
      boards.size > 0 ? this.offlineModule.listAllBoards(true) : [],
    ]);
    return listOfFiles([...boards.values()], { owner: this, parentId: folder.id, copies });
  }

  private accept(list: IndexData): void {
    this.known = list;
    this.show(this.requests);
  }

  private show(requests: readonly ListRequest[]): void {
    this.requests = requests;
    // Whoever asked for what can't be done hears of that when the list is saved.
    this.shown = withChanges(
      this.known,
      requests.map(({ change }) => ({ change })),
    );
  }
}

const isSame = (list: IndexData, other: IndexData) =>
  list === other || JSON.stringify(list) === JSON.stringify(other);

/** The list has changed since it was looked for. */
const isOutdated = (error: unknown) => error === CONFLICT_FILE || isMissing(error);

function ignoreRubbish(error: unknown): undefined {
  if (error instanceof SyntaxError || error instanceof TypeError) return undefined;
  throw error;
}
