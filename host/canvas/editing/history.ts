import { type Reverse, reverseOf } from '#drawing';
import type * as pb from '#protocol';
import type { OpenPage } from '../pages';
import { Turns } from '../turns';

type Steps = readonly pb.PageEvent[];

/** Makes some steps when their turn has come, as the page is by then. */
type Portion = () => Steps;

/** Some of the user's steps that belong together, in the portions in which they were done. */
type Deed = Reverse[];

/** The user's own steps on a page, which can be taken back and done again. */
export class History {
  readonly #page: Pick<OpenPage, 'edit' | 'settled'>;
  readonly #changed: () => void;
  readonly #turns = new Turns();
  #done: Deed[] = [];
  #undone: Deed[] = [];
  #isAtWork = false;
  #isAmidst = false;
  #afterwards: (() => void)[] = [];

  constructor(page: Pick<OpenPage, 'edit' | 'settled'>, changed: () => void) {
    this.#page = page;
    this.#changed = changed;
  }

  /** What happens on the page now is the user's own doing. */
  get isAtWork(): boolean {
    return this.#isAtWork;
  }

  /** More is to follow of what the user has asked for. */
  get isAmidst(): boolean {
    return this.#isAmidst;
  }

  get canUndo(): boolean {
    return this.#done.length > 0;
  }

  get canRedo(): boolean {
    return this.#undone.length > 0;
  }

  /** `continues` what was done before: both are taken back at once. They must change different things. */
  do(steps: Steps, options?: { readonly continues?: boolean }): void {
    this.doInTurns([() => steps], options);
  }

  /**
   * The same with more than there is time for at once: only the first portion is done when this returns.
   * Says whether there was anything to do.
   */
  doInTurns(portions: readonly Portion[], { continues = false } = {}): boolean {
    this.finish();
    const deed: Deed = [];
    if (!this.#perform(portions, deed)) return false;
    const former = continues ? this.#done.pop() : undefined;
    if (former) deed.splice(0, 1, asOne([...former, ...deed.slice(0, 1)]));
    this.#done.push(deed);
    this.#undone = [];
    this.#changed();
    return true;
  }

  undo(): void {
    this.#turnBack(this.#done, this.#undone);
  }

  redo(): void {
    this.#turnBack(this.#undone, this.#done);
  }

  /** Does now what is left of the last deed. */
  finish(): void {
    this.#turns.finish();
  }

  /** Does something once all is done that the user has asked for. */
  afterwards(work: () => void): void {
    if (this.#isAmidst) this.#afterwards.push(work);
    else work();
  }

  #turnBack(from: Deed[], to: Deed[]) {
    if (this.#isAmidst) return this.afterwards(() => this.#turnBack(from, to));
    const turned: Deed = [];
    // Others may have left nothing of a deed: then the one before it is meant.
    for (let deed = from.pop(); deed; deed = from.pop()) {
      // The last portion first, each as the page is by then.
      const portions = deed.toReversed().map((reverse) => () => reverse(this.#page.settled));
      if (!this.#perform(portions, turned)) continue;
      to.push(turned);
      break;
    }
    this.#changed();
  }

  /** Begins with the first portion in which there is something to do, and says whether there was one. */
  #perform(portions: readonly Portion[], deed: Deed): boolean {
    const left = [...portions];
    const next = () => {
      const portion = left.shift();
      this.#isAmidst = left.length > 0;
      let hasMore = false;
      try {
        const steps = portion?.() ?? [];
        if (steps.length > 0) deed.push(this.#do(steps));
        hasMore = this.#isAmidst;
      } finally {
        if (!hasMore) this.#end();
      }
      return hasMore;
    };
    let hasMore = next();
    while (hasMore && deed.length === 0) hasMore = next();
    if (hasMore) this.#turns.do(next);
    return deed.length > 0;
  }

  #end() {
    this.#isAmidst = false;
    // The first of them may begin something that the next one has to wait for.
    for (const work of this.#afterwards.splice(0)) this.afterwards(work);
  }

  #do(steps: Steps): Reverse {
    const reverse = reverseOf(steps, this.#page.settled);
    this.#isAtWork = true;
    try {
      for (const step of steps) this.#page.edit(step);
    } finally {
      this.#isAtWork = false;
    }
    return reverse;
  }
}

const asOne =
  (deed: Deed): Reverse =>
  (now) =>
    deed.toReversed().flatMap((reverse) => reverse(now));
