/** In milliseconds: what the page has time for between two frames. */
const LONGEST_TURN = 8;

/** Does work in its order. What would hold up the page waits until that has drawn a frame. */
export class Turns {
  readonly #waiting: (() => void)[] = [];
  #turn: ReturnType<typeof setTimeout> | undefined;
  #spent = 0;

  do(work: () => void): void {
    this.#waiting.push(work);
    this.#work(LONGEST_TURN);
  }

  /** Does now all that waits. */
  finish(): void {
    this.#work(Infinity);
  }

  clear(): void {
    this.#waiting.length = 0;
  }

  #work(longest: number) {
    while (this.#spent < longest) {
      const work = this.#waiting.shift();
      if (!work) return;
      this.#turn ??= setTimeout(() => this.#begin());
      const start = performance.now();
      work();
      this.#spent += performance.now() - start;
    }
  }

  #begin() {
    this.#turn = undefined;
    this.#spent = 0;
    this.#work(LONGEST_TURN);
  }
}
