/** Does something when nothing has happened for a while, and now and then if that never comes. */
export class Lull {
  readonly #rest: number;
  readonly #patience: number;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #since = 0;

  /** Both in milliseconds. */
  constructor(rest: number, patience: number) {
    this.#rest = rest;
    this.#patience = patience;
  }

  /** Something has happened. Only the latest work is done. */
  await(work: () => void): void {
    const now = Date.now();
    if (this.#timer === undefined) this.#since = now;
    clearTimeout(this.#timer);
    const left = Math.max(this.#since + this.#patience - now, 0);
    this.#timer = setTimeout(
      () => {
        this.#timer = undefined;
        work();
      },
      Math.min(this.#rest, left),
    );
  }

  cancel(): void {
    clearTimeout(this.#timer);
    this.#timer = undefined;
  }
}
