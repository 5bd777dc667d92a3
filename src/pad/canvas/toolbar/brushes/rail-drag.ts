import { Animated } from 'react-native';
import { type RailSlots, railHeight, slotAt } from './rail-slots';

/** A brush on its way, and the place over which it is held. */
export interface HeldBrush {
  readonly id: string;
  readonly to: number;
  /** Where brushes go away. That holds until the finger moves, also when the rail becomes shorter under it. */
  readonly isOverBin: boolean;
}

function heldAt(id: string, slots: RailSlots, y: number): HeldBrush {
  const to = slotAt(slots, y);
  return { id, to, isOverBin: to === slots.count };
}

/** Below the rail: so deep goes the middle of a brush that is held over the target there. */
const TARGET_MIDDLE = 24;

/** One finger holds one brush. The rail is drawn anew only when that comes over another place. */
export class RailDrag {
  readonly #tops = new Map<string, Animated.Value>();
  readonly #show: (held: HeldBrush | undefined) => void;
  /** The height at which the finger came down. */
  touchedAt = 0;
  #finger: number | undefined;
  #held: HeldBrush | undefined;

  constructor(show: (held: HeldBrush | undefined) => void) {
    this.#show = show;
  }

  get isHolding(): boolean {
    return this.#held !== undefined;
  }

  /** The upper edge of a brush, wherever it is just now. */
  topOf(id: string, initial: number): Animated.Value {
    const top = this.#tops.get(id) ?? new Animated.Value(initial);
    this.#tops.set(id, top);
    return top;
  }

  forget(id: string): void {
    this.#tops.delete(id);
  }

  /** Of several fingers the first one counts. */
  touch(finger: number, y: number): void {
    if (this.#finger !== undefined) return;
    this.#finger = finger;
    this.touchedAt = y;
  }

  take(id: string, slots: RailSlots, y: number): void {
    this.#held = heldAt(id, slots, y);
    this.#follow(slots, y);
    this.#show(this.#held);
  }

  move(finger: number, slots: RailSlots, y: number): void {
    if (!this.#held || finger !== this.#finger) return;
    this.#follow(slots, y);
    const { id, to, isOverBin } = this.#held;
    const held = heldAt(id, slots, y);
    if (held.to === to && held.isOverBin === isOverBin) return;
    this.#held = held;
    this.#show(this.#held);
  }

  /** Answers what that finger held. */
  release(finger: number): HeldBrush | undefined {
    if (finger !== this.#finger) return undefined;
    const held = this.#held;
    this.cancel();
    return held;
  }

  cancel(): void {
    this.#finger = undefined;
    if (!this.#held) return;
    this.#held = undefined;
    this.#show(undefined);
  }

  #follow(slots: RailSlots, y: number) {
    const half = slots.step / 2;
    const lowest = railHeight(slots) + TARGET_MIDDLE;
    const middle = Math.min(Math.max(y, slots.head + half), lowest);
    if (this.#held) this.#tops.get(this.#held.id)?.setValue(middle - half);
  }
}
