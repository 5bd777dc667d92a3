import type { ProviderType } from '../../model/drives/providers';

export interface SyncTarget {
  readonly provider: ProviderType;
  syncToDrive(): Promise<unknown>;
}

interface Task {
  target: SyncTarget;
  resolve(): void;
  reject(error: unknown): void;
}

/** Writes one thing at a time to the drives: each change of a board also changes the index beside it. */
export class DriveSyncQueue {
  private _tasks: Task[] = [];
  private running?: SyncTarget;
  /** Settled when the sync that runs, or ran last, has ended. */
  end: Promise<unknown> = Promise.resolve();

  isSyncing(provider: ProviderType): boolean {
    return this.running?.provider === provider;
  }

  /** Resolves when a sync has ended well that began after the request. */
  requestSync(target: SyncTarget): Promise<void> {
    return new Promise((resolve, reject) => {
      this._tasks.push({ target, resolve, reject });
      if (!this.running) this.run();
    });
  }

  private async run(): Promise<void> {
    for (let next = this._tasks[0]; next; next = this._tasks[0]) {
      const { target } = next;
      // What was asked for several times needs to be done only once.
      const served = this._tasks.filter((task) => task.target === target);
      this._tasks = this._tasks.filter((task) => task.target !== target);
      this.running = target;
      const sync = target.syncToDrive();
      this.end = sync.catch(() => {});
      try {
        await sync;
        for (const { resolve } of served) resolve();
      } catch (error) {
        for (const { reject } of served) reject(`dic update failed ${error}`);
      }
    }
    this.running = undefined;
  }
}

/** One for all drives. */
export const driveSyncQueue = new DriveSyncQueue();
