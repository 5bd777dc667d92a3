import type {
  BoardRecord,
  ChannelRecord,
  FolderRecord,
  PageRecord,
  UserRecord,
} from '#native/offline';
import { answer } from '../storage/table';
import { Records } from './records';

/** What is drawn on a page, as the bytes of a `PageFile`. */
export interface PageContent {
  readonly pageId: string;
  readonly file: Uint8Array;
}

/** Folders and boards look different to each user; what is on a board does not. */
const tablesOf = (transaction: IDBTransaction, userId: string) => {
  const store = (name: string) => transaction.objectStore(name);
  return {
    channels: new Records<ChannelRecord>(store('channels'), 'channelId', userId),
    folders: new Records<FolderRecord>(store('folders'), 'folderId', userId),
    boards: new Records<BoardRecord>(store('boards'), 'boardId', userId),
    pages: new Records<PageRecord>(store('pages'), 'pageId'),
    contents: new Records<PageContent>(store('contents'), 'pageId'),
    users: new Records<UserRecord>(store('users'), 'userId'),
  };
};
export type Tables = ReturnType<typeof tablesOf>;

const STORES = ['channels', 'folders', 'boards', 'pages', 'contents', 'users'];

/** The boards that the device keeps. They outlive the page and are shared by all its windows. */
export class BoardDatabase {
  /** To whom the records belong when a call names nobody. */
  currentUser = '';
  readonly #opening: Promise<IDBDatabase>;

  constructor(name: string) {
    const opening = indexedDB.open(name);
    opening.onupgradeneeded = () => {
      for (const store of STORES) opening.result.createObjectStore(store);
      for (const store of ['boards', 'pages']) {
        opening.transaction?.objectStore(store).createIndex('boardId', 'boardId');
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
    const working = work(tablesOf(transaction, userId)).catch((error) => {
      transaction.abort();
      throw error;
    });
    const [result] = await Promise.all([working, end]);
    return result;
  }
}
