import { Log } from '../logging/log';
import { type CancelableTask, TaskPriorities, type TaskRun } from './cancelable-task';

interface Entry {
  task: Pick<CancelableTask, 'cancel'>;
  /** The run in which the task queued itself. */
  run?: TaskRun;
  perform: () => Promise<void>;
}

const urgentFirst = [TaskPriorities.ASAP, TaskPriorities.NORMAL] as const;

/** Performs the exclusive parts of tasks one at a time, in the order of priority and arrival. */
export class SerialTaskLooper {
  readonly name: string;
  private readonly waiting: Record<TaskPriorities, Entry[]> = { ASAP: [], normal: [] };
  private running?: Entry;

  constructor(name = '') {
    this.name = name;
  }

  /** Never completes for a task that is cancelled before its turn: its `run` has failed then. */
  queue<Queued>(task: CancelableTask<unknown, Queued>): Promise<Queued> {
    return new Promise((resolve, reject) => {
      const perform = async () => {
        try {
          resolve(await task.onQueue());
        } catch (error) {
          reject(error);
        }
      };
      this.waiting[task.priority].push({ task, run: task.currentRun, perform });
      this.dispatch();
    });
  }

  cancel(): void {
    const running = this.running;
    this.running = undefined;
    running?.task.cancel();
    for (const priority of urgentFirst) {
      for (const { task } of this.waiting[priority].splice(0)) task.cancel();
    }
  }

  private async dispatch(): Promise<void> {
    if (this.running) return;
    const entry = this.takeNext();
    if (!entry) {
      Log.debug('Nothing need fire');
      return;
    }
    this.running = entry;
    await entry.perform();
    // After a cancel, a newer entry may have taken the place of this one.
    if (this.running === entry) {
      this.running = undefined;
      this.dispatch();
    }
  }

  private takeNext(): Entry | undefined {
    for (const priority of urgentFirst) {
      const entries = this.waiting[priority];
      while (entries.length > 0) {
        const entry = entries.shift();
        if (!entry?.run?.isCanceled) return entry;
      }
    }
    return undefined;
  }
}
