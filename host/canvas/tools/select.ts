import type { Item } from '#drawing';
import { isSection } from '../selection/groups';
import { itemAt } from '../selection/pick';
import { Move } from '../selection/reshaping/move';
import type { Desk } from './desk';
import type { Tool, Touch } from './tool';

/**
 * Selects what is touched, to move it at once. Where nothing stands, the page is moved. So it is on
 * sections, which may fill the view: they must be selected before they can be moved.
 */
export class Select implements Tool {
  readonly #desk: Desk;
  readonly #former: readonly string[];
  readonly #move: Move;

  constructor(desk: Desk) {
    this.#desk = desk;
    this.#former = desk.selection.keys;
    this.#move = new Move(desk);
  }

  begin(touch: Touch): boolean {
    const item = itemAt(this.#desk.page, touch);
    if (!item || isSection(item)) return false;
    this.#choose(item, touch);
    return this.#move.begin(touch);
  }

  move(touches: readonly Touch[]): void {
    this.#move.move(touches);
  }

  end(): void {
    this.#move.end();
  }

  cancel(): void {
    this.#move.cancel();
    this.#desk.selection.choose(this.#former);
  }

  tap(touch: Touch): void {
    const section = itemAt(this.#desk.page, touch);
    if (section) this.#choose(section, touch);
    else this.#desk.selection.clear();
  }

  #choose({ key }: Item, { withShift }: Touch) {
    const others = withShift ? this.#former.filter((each) => each !== key) : [];
    const isTakenOut = withShift && this.#former.includes(key);
    this.#desk.selection.choose(isTakenOut ? others : [...others, key]);
  }
}
