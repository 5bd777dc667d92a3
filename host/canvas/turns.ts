/** In milliseconds: what the page has time for between two frames. */
const LONGEST_TURN = 8;

/** When the time is over that everything has together before the page goes on with something else. */
let end: number | undefined;

/** Those in which something waits for the next frame. */
const interrupted = new Set<Turns>();

// Nobody waits for the frames of a page that is hidden, which may be ended at any time.
globalThis.document?.addEventListener('visibilitychange', () => {
  if (document.hidden) for (const turns of interrupted) turns.finish();
});

/** Does work in its order. What would hold up the page waits until that has drawn a frame. */
export class Turns {
  readonly #waiting: (() => unknown)[] = [];
  #turn: ReturnType<typeof setTimeout> | undefined;
  #isAtWork = false;

  /** Work that gives back `true` is not done yet: it is called again before anything that follows. */
  do(work: () => unknown): void {
    this.#waiting.push(work);
    this.#workWhile(isTimeLeft);
  }

  /** Does now all that waits. */
  finish(): void {
    this.#workWhile(() => true);
  }

  clear(): void {
    this.#waiting.length = 0;
  }

  #workWhile(mayGoOn: () => boolean) {
    // What work leads to comes after it.
    if (this.#isAtWork) return;
    this.#isAtWork = true;
    try {
      while (this.#waiting.length > 0 && mayGoOn()) {
        const work = this.#waiting.shift();
        if (work?.() === true) this.#waiting.unshift(work);
      }
    } finally {
      this.#isAtWork = false;
      if (this.#waiting.length > 0) {
        interrupted.add(this);
        this.#turn ??= setTimeout(() => this.#begin());
      } else interrupted.delete(this);
    }
  }

  #begin() {
    this.#turn = undefined;
    end = undefined;
    this.#workWhile(isTimeLeft);
  }
}

function isTimeLeft(): boolean {
  if (globalThis.document?.hidden) return true;
  const now = performance.now();
  if (end === undefined) {
    end = now + LONGEST_TURN;
    queueMicrotask(() => {
      end = undefined;
    });
  }
  return now < end;
}
