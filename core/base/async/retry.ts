import { delay } from './delay';

/**
 * A number of calls that an operation is given to succeed. Calls count across everything that one
 * object waits for: make a new one for each operation.
 */
export class Retry {
  /** The most calls, the first one included; 0 for no limit. */
  readonly maxRetry: number;
  /** Milliseconds between two calls. */
  readonly retryDelay: number;
  /** Calls that have failed. */
  tried = 0;

  constructor(maxRetry: number, retryDelay = 0) {
    this.maxRetry = maxRetry;
    this.retryDelay = retryDelay;
  }

  /** `onError` sees every failure; by failing itself it ends the tries with its own error. */
  async wait<T>(
    operation: () => T | PromiseLike<T>,
    onError?: (error: unknown) => unknown,
  ): Promise<T> {
    for (;;) {
      try {
        return await operation();
      } catch (error) {
        await onError?.(error);
        this.tried += 1;
        if (this.maxRetry !== 0 && this.tried >= this.maxRetry) throw error;
      }
      await delay(this.retryDelay);
    }
  }
}

/** Calls its task once more after so many milliseconds. */
export type TryAgain<T> = (milliseconds: number) => Promise<T>;

/** Runs a task that decides for itself whether, and when, it is tried again. */
export async function retry<T>(
  task: (tryAgain: TryAgain<T>) => T | PromiseLike<T>,
  wait: (milliseconds: number) => PromiseLike<unknown> = delay,
): Promise<T> {
  const tryAgain: TryAgain<T> = async (milliseconds) => {
    await wait(milliseconds);
    return task(tryAgain);
  };
  return task(tryAgain);
}
