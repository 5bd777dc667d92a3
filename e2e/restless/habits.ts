import { SeededRandom } from '#core/testing/seeded-random';
import type { Control } from './controls.ts';
import { dull, errands, need } from './errands.ts';

/** Nobody presses all that has just come before anything else, but most people do. */
const CURIOSITY = 4;

/** More may lie behind menus than what is seen. */
const HOPE = 3;

/** What somebody has set out to do comes before almost everything else. */
const ZEAL = 20;
/** So many things somebody presses before something else is to be done. */
const PERSEVERANCE = 15;

const BOREDOM = 1 / 4;

/** How much more than others somebody likes something, or less. */
const STRONGEST_TASTE = 4;

/** The same number for the same words. */
const numberOf = (words: string, seed: number) =>
  new SeededRandom(
    [...words].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) | 0, seed),
  ).next();

/** What sort of thing it is: menus of different canvases are one. */
const sortOf = ({ role, name }: Control) => `${role} ${name.replace(/“.*”|\d+/g, '…')}`;

/** What somebody is likely to press: what has just come, what was pressed seldom, and what this one likes. */
export class Habits {
  readonly #seed: number;
  readonly #firstErrand: number;
  #choices = 0;
  readonly #presses = new Map<string, number>();
  #known = new Set<string>();

  constructor(seed: number) {
    this.#seed = seed;
    this.#firstErrand = new SeededRandom(seed).below(errands.length);
  }

  /**
   * One of them by chance, and most often the same one when others have come or gone: so a story goes the
   * same way again although answers come a little earlier or later.
   */
  choose(controls: readonly Control[], seed: number): Control | undefined {
    const sorts = controls.map(sortOf);
    this.#choices += 1;
    const weights = controls.map((control, index) => {
      const interest = this.#interestIn(control, sorts[index] ?? '');
      return numberOf(control.role + control.name, seed) ** (1 / interest);
    });
    this.#known = new Set(sorts);
    const index = weights.indexOf(Math.max(...weights));
    const sort = sorts[index];
    if (sort !== undefined) this.#presses.set(sort, this.#pressesOf(sort) + 1);
    return controls[index];
  }

  #interestIn({ name, isMenu }: Control, sort: string): number {
    const taste = STRONGEST_TASTE ** (2 * numberOf(sort, this.#seed) - 1);
    const curiosity = this.#known.has(sort) ? 1 : CURIOSITY;
    const hope = isMenu ? HOPE : 1;
    const isSought = this.#errand?.test(name) || need.test(name);
    const zeal = isSought ? ZEAL : dull.test(name) ? BOREDOM : 1;
    return (taste * curiosity * hope * zeal) / (1 + this.#pressesOf(sort)) ** 2;
  }

  get #errand(): RegExp | undefined {
    const done = Math.floor(this.#choices / PERSEVERANCE);
    return errands[(this.#firstErrand + done) % errands.length];
  }

  #pressesOf(sort: string): number {
    return this.#presses.get(sort) ?? 0;
  }
}
