import { type Reverse, reverseOf } from '#drawing';
import type * as pb from '#protocol';
import type { OpenPage } from '../pages';

/** The user's own steps on a page, which can be taken back and done again. */
export class History {
  readonly #page: Pick<OpenPage, 'content' | 'edit'>;
  readonly #changed: () => void;
  #done: Reverse[] = [];
  #undone: Reverse[] = [];
  #isAtWork = false;

  constructor(page: Pick<OpenPage, 'content' | 'edit'>, changed: () => void) {
    this.#page = page;
    this.#changed = changed;
  }

  /** What happens on the page now is the user's own doing. */
  get isAtWork(): boolean {
    return this.#isAtWork;
  }

  get canUndo(): boolean {
    return this.#done.length > 0;
  }

  get canRedo(): boolean {
    return this.#undone.length > 0;
  }

  /** `continues` what was done before: both are taken back at once. They must change different things. */
  do(steps: readonly pb.PageEvent[], { continues = false } = {}): void {
    if (steps.length === 0) return;
    const former = continues ? this.#done.pop() : undefined;
    const reverse = this.#perform(steps);
    this.#done.push(former ? (now) => [...reverse(now), ...former(now)] : reverse);
    this.#undone = [];
    this.#changed();
  }

  undo(): void {
    this.#turnBack(this.#done, this.#undone);
  }

  redo(): void {
    this.#turnBack(this.#undone, this.#done);
  }

  #turnBack(from: Reverse[], to: Reverse[]) {
    while (from.length > 0) {
      const steps = from.pop()?.(this.#page.content) ?? [];
      // Others may have left nothing of a step: then the one before it is meant.
      if (steps.length === 0) continue;
      to.push(this.#perform(steps));
      break;
    }
    this.#changed();
  }

  #perform(steps: readonly pb.PageEvent[]): Reverse {
    const reverse = reverseOf(steps, this.#page.content);
    this.#isAtWork = true;
    try {
      for (const step of steps) this.#page.edit(step);
    } finally {
      this.#isAtWork = false;
    }
    return reverse;
  }
}
