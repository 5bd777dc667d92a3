/** How long an event may be missing before the service is asked for what it has. */
const PATIENCE = 1000;

/**
 * Hands events on in the order in which the service has accepted them. It numbers them without a
 * gap; what comes too early waits, and what comes twice is left out.
 */
export class CommitOrder<Event> {
  readonly #take: (event: Event, commit: number) => void;
  readonly #ask: () => void;
  readonly #early = new Map<number, Event>();
  #afterwards: { readonly commit: number; readonly work: () => void }[] = [];
  #last: number | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(take: (event: Event, commit: number) => void, ask: () => void) {
    this.#take = take;
    this.#ask = ask;
  }

  /** Everything up to this number is known from elsewhere. */
  startAfter(commit: number): void {
    this.#last = Math.max(commit, this.#last ?? 0);
    for (const number of this.#early.keys()) {
      if (number <= this.#last) this.#early.delete(number);
    }
    this.#handOn();
  }

  add(event: Event, commit: number): void {
    if (this.#last !== undefined && commit <= this.#last) return;
    this.#early.set(commit, event);
    this.#handOn();
  }

  /** Does something when all events up to this number have been handed on, and none that follows. */
  await(commit: number, work: () => void): void {
    this.#afterwards.push({ commit, work });
    this.#workAfterwards();
  }

  stop(): void {
    this.#afterwards = [];
    clearTimeout(this.#timer);
    this.#early.clear();
  }

  #handOn() {
    if (this.#last === undefined) return;
    for (let next = this.#last + 1; ; next += 1) {
      const event = this.#early.get(next);
      if (event === undefined) break;
      this.#early.delete(next);
      this.#last = next;
      this.#take(event, next);
      this.#workAfterwards();
    }
    clearTimeout(this.#timer);
    this.#timer = this.#early.size > 0 ? setTimeout(() => this.#askAgain(), PATIENCE) : undefined;
  }

  #workAfterwards() {
    const isDue = ({ commit }: { readonly commit: number }) => commit <= (this.#last ?? -1);
    const due = this.#afterwards.filter(isDue);
    if (due.length > 0) this.#afterwards = this.#afterwards.filter((each) => !isDue(each));
    for (const { work } of due) work();
  }

  #askAgain() {
    this.#ask();
    this.#timer = setTimeout(() => this.#askAgain(), PATIENCE);
  }
}
