import type { ColorProps } from '../brushes';
import { defaultColors } from '../colors';
import { modeColorProps, type ToolbarMode } from '../modes';

const MOST_COLORS = defaultColors.length;
const hexColor = /#[0-9a-f]{6}/i;

/** Colours in numbered slots, some of which may be empty. A palette never changes. */
export class ColorPalette {
  readonly maxColors: number;
  private readonly slots: ReadonlyMap<number, string>;

  constructor(slots: Iterable<readonly [number, string]>, maxColors: number = MOST_COLORS) {
    this.slots = new Map(slots);
    this.maxColors = maxColors;
  }

  get size(): number {
    return this.slots.size;
  }

  get full(): boolean {
    return this.size >= this.maxColors;
  }

  /** Of several slots with the colour, the one that was filled first. */
  indexOf(color: string): number | undefined {
    return [...this.slots].find(([, kept]) => kept === color)?.[0];
  }

  has(color: string): boolean {
    return this.indexOf(color) !== undefined;
  }

  at(slot: number): string | undefined {
    return this.slots.get(slot);
  }

  toColors(): string[] {
    return this.toSlots().flatMap((slot) => this.at(slot) ?? []);
  }

  toSlots(): number[] {
    return Array.from({ length: this.maxColors }, (_, slot) => slot).filter((slot) =>
      this.slots.has(slot),
    );
  }

  clone(): ColorPalette {
    return new ColorPalette(this.slots, this.maxColors);
  }

  /** Sets or, without a colour, empties a slot; none when there is no such slot. */
  makeUpdated(slot: number, color?: string): ColorPalette | undefined {
    if (!isSlot(slot, this.maxColors)) return undefined;
    const slots = new Map(this.slots);
    if (color) slots.set(slot, color);
    else slots.delete(slot);
    return new ColorPalette(slots, this.maxColors);
  }

  /** With `exactSize`, the palette has no room for more. */
  static fromColors(colors: readonly string[], exactSize = false): ColorPalette {
    return new ColorPalette(colors.entries(), exactSize ? colors.length : MOST_COLORS);
  }

  static fromColorsAndSlots(colors: readonly string[], slots: readonly number[]): ColorPalette {
    return new ColorPalette(
      slots.flatMap((slot, i) => {
        const color = colors[i];
        return color === undefined ? [] : [[slot, color] as const];
      }),
    );
  }

  /** Slots that do not fit the colours are ignored. */
  static fromUserPreference(
    colors: readonly string[],
    slots?: readonly number[],
  ): ColorPalette | undefined {
    const kept = colors.filter((color) => hexColor.test(color)).map((color) => color.toLowerCase());
    if (kept.length === 0) return undefined;
    const fitting =
      slots?.length === kept.length &&
      slots.every((slot, i) => isSlot(slot, MOST_COLORS) && slot > (slots[i - 1] ?? -1));
    return fitting ? ColorPalette.fromColorsAndSlots(kept, slots) : ColorPalette.fromColors(kept);
  }

  static fromColorProps(props: ColorProps, fallback: ColorPalette): ColorPalette {
    return props.type === 'static' ? ColorPalette.fromColors(props.colors, true) : fallback;
  }

  /** None for what has no colour. */
  static fromMode(mode: ToolbarMode, fallback: ColorPalette): ColorPalette | undefined {
    const props = modeColorProps(mode);
    return props && ColorPalette.fromColorProps(props, fallback);
  }
}

const isSlot = (slot: number, count: number): boolean =>
  Number.isInteger(slot) && slot >= 0 && slot < count;
