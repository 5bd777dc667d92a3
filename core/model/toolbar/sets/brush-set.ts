/*
 * Keeps a toolbar's brushes in a map by identifier, whose insertion order is the order on the
 * toolbar. Changes build a new set from the old brushes, so callers must go on with the result;
 * where a rule forbids the change they may get undefined instead. The limits count the sortable
 * brushes alone, without the eraser. Stored brushes are read by filling default brushes with the
 * stored fields, after records of unknown type are dropped.
 */
import { uuidv4 } from '../../../base/random';
import type { BrushSet as StoredBrushSet } from '../../people/user-preference';
import {
  asBrushOf,
  asSortableBrush,
  type BrushOf,
  type BrushType,
  type Eraser,
  normalBrushAdderTypes,
  type ToolbarBrush,
} from '../brushes';
import {
  getDefaultNormalBrush,
  getDefaultPaintingBrush,
  getDefaultPaintingEraser,
  isPixelBrushType,
} from './default-brushes';
import { parseRecords, sameFields, withStored } from './records';

/**
 * Without the eraser: a full set holds nine brushes with it.
 */
const MOST_BRUSHES = 8;

/** A brush as the user's stored preferences hold it. */
export type UserPreferenceBrush =
  | { type: 'eraser'; thickness?: string }
  | { type: 'laser'; color: string }
  | { type: 'marker' | 'pen'; thickness: string; color: string }
  | { type: 'smart_text'; color: string; font_size: string; font_family: string };

/**
 * A shallow copy is enough, since the fields of a brush are plain texts.
 */
const copy = <Brush extends ToolbarBrush>(brush: Brush): Brush => ({ ...brush });

/**
 * The brushes of a toolbar: some in the order that the user gives them, and the eraser.
 * A set never changes, and hands out copies of its brushes.
 */
export class BrushSet {
  private readonly kept: ReadonlyMap<string, ToolbarBrush>;

  constructor(brushes: readonly ToolbarBrush[]) {
    // For a repeated identifier, the map keeps the place of the first brush and the fields of the
    // last. The copies keep later writes by the caller out of the set.
    this.kept = new Map(brushes.map((brush) => [brush.id, copy(brush)]));
  }

  /** All brushes, the eraser where it was given. */
  get brushes(): ToolbarBrush[] {
    return [...this.kept.values()].map(copy);
  }

  get sortedBrushes(): ToolbarBrush[] {
    return this.brushes.filter(asSortableBrush);
  }

  get sorted(): string[] {
    return this.sortedBrushes.map(({ id }) => id);
  }

  /**
   * The last one counts if there are several. The empty list makes flatMap skip brushes of other
   * types.
   */
  get eraser(): Eraser | undefined {
    return this.brushes.flatMap((brush) => asBrushOf(brush, 'eraser') ?? []).at(-1);
  }

  get fixed(): string[] {
    return this.fixedBrushes.map(({ id }) => id);
  }

  get fixedBrushes(): ToolbarBrush[] {
    return this.eraser ? [this.eraser] : [];
  }

  get full(): boolean {
    return this.sorted.length >= MOST_BRUSHES;
  }

  /**
   * Also true of a set with no sortable brush at all.
   */
  get smallest(): boolean {
    return this.sorted.length <= 1;
  }

  /**
   * The constructor does not ask this; validSet does, for two of the stored forms.
   */
  get valid(): boolean {
    const { length } = this.sorted;
    return length >= 1 && length <= MOST_BRUSHES && this.eraser !== undefined;
  }

  /**
   * The position among the sortable brushes, so the eraser has none.
   */
  indexOf(id: string): number | undefined {
    const index = this.sorted.indexOf(id);
    return index < 0 ? undefined : index;
  }

  /** The last place is kept for another type when all brushes are of one. */
  canAdd(type: BrushType): boolean {
    const brushes = this.sortedBrushes;
    // With seven pens, 7 < 7 is false and no brush differs from a pen, so an eighth pen is refused
    // but a marker is let in. The limit of eight itself is not checked here; makeAdded asks `full`
    // first.
    return brushes.length < MOST_BRUSHES - 1 || brushes.some((brush) => brush.type !== type);
  }

  get(id: string): ToolbarBrush | undefined {
    const brush = this.kept.get(id);
    return brush && copy(brush);
  }

  at(position: number): ToolbarBrush | undefined {
    return this.sortedBrushes[position];
  }

  /**
   * The order of the set decides, not the order in which the types are given.
   */
  getFirstOf<Type extends BrushType>(...types: Type[]): BrushOf<Type> | undefined {
    return this.brushes.flatMap((brush) => asBrushOf(brush, types) ?? []).at(0);
  }

  /**
   * Compares the fields too, so an older state of a kept brush is not contained.
   */
  contains(brush: ToolbarBrush): boolean {
    const kept = this.kept.get(brush.id);
    return kept !== undefined && sameFields(kept, brush);
  }

  clone(): BrushSet {
    return new BrushSet(this.brushes);
  }

  /**
   * The same brushes under new identifiers, where `clone` keeps the old ones.
   */
  duplicate(): BrushSet {
    return new BrushSet(this.brushes.map(duplicateBrush));
  }

  makeAdded(brush: ToolbarBrush): BrushSet | undefined {
    if (this.full || !this.canAdd(brush.type)) return undefined;
    return new BrushSet([...this.brushes, brush]);
  }

  /**
   * Undefined for an unknown identifier, and when at most one sortable brush is left.
   */
  makeDeleted(id: string): BrushSet | undefined {
    return this.smallest || !this.kept.has(id) ? undefined : this.without(id);
  }

  /** Brushes that the set does not keep are left out. */
  makeUpdated(brushes: readonly ToolbarBrush[]): BrushSet {
    // The updates must come after the old brushes: the constructor's map then leaves each brush in
    // its place and takes the new fields.
    return new BrushSet([...this.brushes, ...brushes.filter(({ id }) => this.kept.has(id))]);
  }

  /** Where there is no place, the new brush takes that of the last one. */
  makeForceAdded(brush: ToolbarBrush): BrushSet {
    const last = this.sorted.at(-1) ?? '';
    // With seven pens, a further pen replaces the seventh and the number stays the same. In a full
    // set, a brush of any type replaces the last one.
    return this.makeAdded(brush) ?? new BrushSet([...this.without(last).brushes, brush]);
  }

  toUserPreferenceBrushes(): UserPreferenceBrush[] {
    return this.brushes.flatMap((brush): UserPreferenceBrush[] => {
      switch (brush.type) {
        case 'eraser':
          return [{ type: brush.type, thickness: brush.thickness }];
        case 'laser':
          return [{ type: brush.type, color: brush.color }];
        case 'marker':
        case 'pen':
          return [{ type: brush.type, thickness: brush.thickness, color: brush.color }];
        case 'smart_text': {
          const { type, color, fontSize, fontFamily } = brush;
          return [{ type, color, font_size: fontSize, font_family: fontFamily }];
        }
        // Painting brushes have no form in the preferences and are left out; fromPixelBrushJson
        // reads theirs.
        default:
          return [];
      }
    });
  }

  /** None when the stored brushes make no usable set, as with the older form below. */
  static fromUserPreferenceBrushes(stored: readonly UserPreferenceBrush[]): BrushSet | undefined {
    return validSet(
      stored
        .filter(({ type }) => preferenceTypes.includes(type))
        .map((record) => {
          // The preferences spell the font fields with underscores, so they are handed on under
          // the brush's own names as well.
          const fields =
            record.type === 'smart_text'
              ? { ...record, fontSize: record.font_size, fontFamily: record.font_family }
              : record;
          // Preferences hold no identifiers, so each brush gets a new one.
          return duplicateBrush(withStored(getDefaultNormalBrush(record.type), fields));
        }),
    );
  }

  static fromDeprecatedBrushSets(
    stored: readonly (Pick<StoredBrushSet, 'brush_type'> & Partial<StoredBrushSet>)[],
  ): BrushSet | undefined {
    return validSet(
      stored.flatMap(({ brush_type, color }) => {
        // Only type and colour are taken from this form; the rest comes from the default brush.
        // The colour is put in lower case, as in the colour lists.
        const type = deprecatedTypes.get(brush_type);
        return type
          ? [withStored(getDefaultNormalBrush(type), { color: color?.toLowerCase() })]
          : [];
      }),
    );
  }

  /** Painting brushes as the device stores them; a set of them need not be complete. */
  static fromPixelBrushJson(json: string): BrushSet | undefined {
    // Unreadable JSON gives undefined, which passes through to the end, while a list without
    // usable records gives an empty set.
    const brushes = parseRecords(json)?.flatMap((record): ToolbarBrush[] => {
      const { type, pixelType } = record;
      if (type === 'eraser') return [withStored(getDefaultPaintingEraser(), record)];
      // The painting type must be known first, as it picks the default brush to fill.
      if (type !== 'pixel_brush' || !isPixelBrushType(pixelType)) return [];
      return [withStored(getDefaultPaintingBrush(pixelType), record)];
    });
    return brushes && new BrushSet(brushes);
  }

  /**
   * Checks no limits; that is left to the callers.
   */
  private without(id: string): BrushSet {
    return new BrushSet(this.brushes.filter((brush) => brush.id !== id));
  }
}

/**
 * Methods read this constant only when called, after the module has loaded, so it can stand below
 * the class.
 */
const preferenceTypes: readonly string[] = ['eraser', ...normalBrushAdderTypes];

/**
 * Stored names on the left; a name that is not listed, such as "spray", makes no brush.
 */
const deprecatedTypes = new Map<string, BrushType>([
  ['eraser', 'eraser'],
  ['stroke', 'pen'],
  ['pen/marker', 'marker'],
]);

/**
 * The new identifier must follow the spread, or the old one would overwrite it.
 */
export const duplicateBrush = <Brush extends ToolbarBrush>(brush: Brush): Brush => ({
  ...brush,
  id: uuidv4(),
});

function validSet(brushes: readonly ToolbarBrush[]): BrushSet | undefined {
  const set = new BrushSet(brushes);
  return set.valid ? set : undefined;
}
