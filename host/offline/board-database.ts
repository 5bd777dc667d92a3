import type {
  BoardRecord,
  ChannelRecord,
  FolderRecord,
  PageRecord,
  UserRecord,
} from '#native/offline';
import { answer } from '../storage/table';
import { PageLogs } from './page-logs';
import { Records } from './records';
import { UnsentSteps } from './unsent-steps';

/** A page as the device keeps it. */
export interface StoredPage extends PageRecord {
  /**
   * The bytes of `PageAttachments`: the frames, comments and stickers that the page had on the
   * service. The device doesn't show them, and gives them back with the board.
   */
  readonly frames?: Uint8Array;
}

/** Folders and boards look different to each user; what is on a board does not. */
const tablesOf = (transaction: IDBTransaction, userId: string) => {
  const store = (name: string) => transaction.objectStore(name);
  return {
    channels: new Records<ChannelRecord>(store('channels'), 'channelId', userId),
    folders: new Records<FolderRecord>(store('folders'), 'folderId', userId),
    boards: new Records<BoardRecord>(store('boards'), 'boardId', userId),
    pages: new Records<StoredPage>(store('pages'), 'pageId'),
    logs: new PageLogs(store('contents')),
    unsent: new UnsentSteps(store('unsent'), userId),
    users: new Records<UserRecord>(store('users'), 'userId'),
  };
};
export type Tables = ReturnType<typeof tablesOf>;

const STORES = ['channels', 'folders', 'boards', 'pages', 'contents', 'users', 'unsent'];
const VERSION = 2;

/** The boards that the device keeps. They outlive the page and are shared by all its windows. */
export class BoardDatabase {
  /** To whom the records belong when a call names nobody. */
  currentUser = '';
  /** For whoever shows the board: its pages have got other content than was drawn on them. */
  onBoardReplaced: (boardId: string) => void = () => {};
  /** For whoever paints pictures of its pages: something else lies behind them all. */
  onBackgroundChanged: (boardId: string) => void = () => {};
  readonly #opening: Promise<IDBDatabase>;

  constructor(device: string) {
    const opening = indexedDB.open(`${device}/boards`, VERSION);
    opening.onupgradeneeded = () => {
      const { result } = opening;
      for (const store of STORES) {
        if (result.objectStoreNames.contains(store)) continue;
        const made = result.createObjectStore(store);
        if (store === 'boards' || store === 'pages') made.createIndex('boardId', 'boardId');
      }
    };
    this.#opening = answer(opening);
  }

  read<Result>(work: (tables: Tables) => Promise<Result>, userId = ''): Promise<Result> {
    return this.#run('readonly', userId || this.currentUser, work);
  }

  /** All that the work changes is stored, or nothing of it. */
  change<Result>(work: (tables: Tables) => Promise<Result>, userId = ''): Promise<Result> {
    return this.#run('readwrite', userId || this.currentUser, work);
  }

  async #run<Result>(
    mode: IDBTransactionMode,
    userId: string,
    work: (tables: Tables) => Promise<Result>,
  ): Promise<Result> {
    const transaction = (await this.#opening).transaction(STORES, mode);
    const end = new Promise<void>((resolve, reject) => {
      transaction.oncomplete = () => resolve();
      transaction.onabort = () => reject(transaction.error);
    });
    const working = work(tablesOf(transaction, userId)).then(
      (result) => {
        finish(transaction);
        return result;
      },
      (error) => {
        transaction.abort();
        throw error;
      },
    );
    const [result] = await Promise.all([working, end]);
    return result;
  }
}

/** Left to itself, it would wait for answers, which a page that is being closed no longer gets. */
function finish(transaction: IDBTransaction): void {
  try {
    transaction.commit();
  } catch {
    // It had nothing left to do, and has ended already.
  }
}
