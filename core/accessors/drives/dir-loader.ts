import { netDriveApi } from '../../drives';
import type { Dir, RFile } from '../../model/drives/entries';

export const LoadStates = {
  IDLE: 'idle',
  LOAD: 'load',
  LOADING_MORE: 'loadingMore',
  REFRESHING: 'refreshing',
} as const;
export type LoadStates = (typeof LoadStates)[keyof typeof LoadStates];

const PAGE_SIZE = 40;

type Entries = readonly (Dir | RFile)[];

/** One folder of a drive, read page by page. Each request yields all entries that are known by then. */
export class DirLoader {
  readonly dir: Dir;
  files: Entries = [];
  hasMore = true;
  private loadState: LoadStates = LoadStates.IDLE;
  private pageToken = '';
  /** The last request; earlier ones that are still under way count no more. */
  private request: Promise<Entries> = Promise.resolve([]);
  private count = 0;

  constructor(dir: Dir) {
    this.dir = dir;
  }

  get isIdle(): boolean {
    return this.loadState === LoadStates.IDLE;
  }

  get isRefreshing(): boolean {
    return this.loadState === LoadStates.REFRESHING;
  }

  reset(): void {
    this.files = [];
    this.hasMore = true;
    this.loadState = LoadStates.IDLE;
    this.pageToken = '';
    this.request = Promise.resolve([]);
    this.count += 1;
  }

  /** Large folders and searches take many requests, of which those who have gone on need no more. */
  leave(): void {
    if (!this.isIdle) this.reset();
  }

  async load(): Promise<Entries> {
    return this.files.length > 0 ? this.files : this.ask(LoadStates.LOAD);
  }

  async loadMore(): Promise<Entries> {
    return this.hasMore ? this.ask(LoadStates.LOADING_MORE) : this.files;
  }

  async refresh(): Promise<Entries> {
    if (this.isRefreshing) throw new Error('Is refreshing');
    this.reset();
    return this.ask(LoadStates.REFRESHING);
  }

  private ask(loadState: LoadStates): Promise<Entries> {
    if (!this.isIdle) throw new Error('LoadStates was incorrect!');
    this.loadState = loadState;
    this.count += 1;
    this.request = this.fetchPage(this.count);
    return this.request;
  }

  private async fetchPage(count: number): Promise<Entries> {
    const { dir, pageToken } = this;
    try {
      const options = { pageSize: PAGE_SIZE, pageToken };
      const page = await netDriveApi.openDir(dir, options, () => count === this.count);
      if (count !== this.count) return this.request;
      this.pageToken = page.pageToken ?? '';
      this.hasMore = this.pageToken !== '';
      this.loadState = LoadStates.IDLE;
      this.files = [...this.files, ...page.files];
      return this.files;
    } catch (error) {
      if (count !== this.count) return this.request;
      this.reset();
      throw error;
    }
  }
}
