export interface SyncTarget {
  syncToDrive(): Promise<unknown>;
}

interface Task {
  target: SyncTarget;
  resolve(): void;
  reject(error: unknown): void;
}

/** Writes one list at a time. What is asked for while one goes up is written together afterwards. */
export class DriveSyncQueue {
  private _tasks: Task[] = [];
  private isSyncing = false;

  /** Resolves when a sync has ended well that began after the request. */
  requestSync(target: SyncTarget): Promise<void> {
    return new Promise((resolve, reject) => {
      this._tasks.push({ target, resolve, reject });
      if (!this.isSyncing) this.run();
    });
  }

  private async run(): Promise<void> {
    this.isSyncing = true;
    for (let next = this._tasks[0]; next; next = this._tasks[0]) {
      const { target } = next;
      const served = this._tasks.filter((task) => task.target === target);
      this._tasks = this._tasks.filter((task) => task.target !== target);
      try {
        await target.syncToDrive();
        for (const { resolve } of served) resolve();
      } catch (cause) {
        for (const { reject } of served) reject(new Error(`dic update failed ${cause}`, { cause }));
      }
    }
    this.isSyncing = false;
  }
}

/** One for all drives. */
export const driveSyncQueue = new DriveSyncQueue();
