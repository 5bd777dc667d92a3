import { TaskError } from '../errors';

/** ASAP tasks go before all normal ones that wait. */
export const TaskPriorities = { ASAP: 'ASAP', NORMAL: 'normal' } as const;
export type TaskPriorities = (typeof TaskPriorities)[keyof typeof TaskPriorities];

/** One call of a task's `run`. */
export interface TaskRun {
  isCanceled: boolean;
  fail: (error: TaskError) => void;
}

/**
 * Work whose outcome the caller can give up on. The part that must not run beside that of other
 * tasks goes into `onQueue`, which a `SerialTaskLooper` calls.
 */
export class CancelableTask<Result = void, Queued = Result> {
  priority: TaskPriorities = TaskPriorities.NORMAL;
  /** Absent until the task runs for the first time. */
  currentRun?: TaskRun;

  run(): Promise<Result> {
    return new Promise((resolve, reject) => {
      this.currentRun = { isCanceled: false, fail: reject };
      this.onRun().then(resolve, reject);
    });
  }

  async onRun(): Promise<Result> {
    throw new Error('Task-onRun: Need implement!');
  }

  async onQueue(): Promise<Queued> {
    throw new Error('Task-onQueue: Need implement!');
  }

  /** Fails the run in progress at once; work that has begun goes on, but nobody waits for it. */
  cancel(reason = 'Canceled'): void {
    if (!this.currentRun) return;
    const error = new TaskError(reason);
    error.isCanceled = true;
    this.currentRun.isCanceled = true;
    this.currentRun.fail(error);
  }

  onCancel(): void {}
}
