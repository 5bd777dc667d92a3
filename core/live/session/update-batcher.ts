import { Log } from '../../base/logging/log';

type Update = () => void;

/**
 * Lets the first update of a quiet period through and gathers those that follow it, so that a burst
 * of events refreshes the views once per window.
 */
export class UpdateBatcher {
  private readonly interval: number;
  private queue: Update[] = [];
  private timer?: ReturnType<typeof setTimeout>;

  /** The length of a window in milliseconds. */
  constructor(interval: number) {
    this.interval = interval;
  }

  registerUpdate(update: Update): void {
    if (this.timer !== undefined) {
      this.queue.push(update);
      return;
    }
    this.timer = setTimeout(() => this.flush(), this.interval);
    update();
  }

  /** Nothing of what waits is carried out any more. */
  forget(): void {
    this.queue.length = 0;
  }

  /** Carries out what waits, so that the next update is seen by itself. */
  flush(): void {
    clearTimeout(this.timer);
    // Updates handed in meanwhile join the end of the queue, and so of this very loop.
    for (const update of this.queue) {
      try {
        update();
      } catch (error) {
        Log.error('A queued update failed', error);
      }
    }
    this.queue = [];
    this.timer = undefined;
  }
}
