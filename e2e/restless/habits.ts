import { SeededRandom } from '#core/testing/seeded-random';
import type { Control } from './controls.ts';

/** Nobody presses all that has just come before anything else, but most people do. */
const CURIOSITY = 4;

/** What sort of thing it is: menus of different canvases are one. */
const sortOf = ({ role, name }: Control) => `${role} ${name.replace(/“.*”|\d+/g, '…')}`;

/** What somebody is likely to press: what has just come, and what was pressed seldom. */
export class Habits {
  readonly #presses = new Map<string, number>();
  #known = new Set<string>();

  /**
   * One of them by chance, and most often the same one when others have come or gone: so a story goes the
   * same way again although answers come a little earlier or later.
   */
  choose(controls: readonly Control[], seed: number): Control | undefined {
    const sorts = controls.map(sortOf);
    const weights = controls.map((control, index) => {
      const sort = sorts[index] ?? '';
      const key = [...control.role, ...control.name].reduce(
        (sum, letter) => (sum * 31 + letter.charCodeAt(0)) | 0,
        seed,
      );
      const interest = (this.#known.has(sort) ? 1 : CURIOSITY) / (1 + this.#pressesOf(sort)) ** 2;
      return new SeededRandom(key).next() ** (1 / interest);
    });
    this.#known = new Set(sorts);
    const index = weights.indexOf(Math.max(...weights));
    const sort = sorts[index];
    if (sort !== undefined) this.#presses.set(sort, this.#pressesOf(sort) + 1);
    return controls[index];
  }

  #pressesOf(sort: string): number {
    return this.#presses.get(sort) ?? 0;
  }
}
