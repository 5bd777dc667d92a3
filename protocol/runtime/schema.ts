import { accessorsOf } from './accessors';
import { type Field, Label } from './fields';
import type { MessageType } from './message';

/** What a message holds: a value for each field, and behind that of a oneof the member's number. */
export type Values = unknown[];

/**
 * The fields of a message type, arranged for those who walk through the values of its messages.
 * Most types are never used in a run of the application, so nothing is arranged before the first
 * message of the type.
 */
export class Schema {
  readonly typeName: string;
  readonly type: MessageType;
  /** In the order of their declaration, in which they are written. */
  fields: readonly Field[] = [];
  /** The same with one member for each oneof, at whose place the one that is set is written. */
  places: readonly Field[] = [];
  readonly byNumber: (Field | undefined)[] = [];
  private declareFields: (() => (Field | Field[])[]) | undefined;
  private readonly unset: Values;
  private lists: readonly number[] = [];
  private maps: readonly number[] = [];

  constructor(typeName: string, type: MessageType, declareFields: () => (Field | Field[])[]) {
    this.typeName = typeName;
    this.type = type;
    this.declareFields = declareFields;
    // Engines keep a list of nothing but numbers in a form of its own. Having held something else,
    // this one and its copies stay general, so that the values of all messages are alike.
    this.unset = [undefined];
    this.unset.pop();
  }

  /** The values of a message in which nothing is set. */
  blank(): Values {
    if (this.declareFields) this.arrange(this.declareFields().flat());
    const values = this.unset.slice();
    for (const slot of this.lists) values[slot] = [];
    for (const slot of this.maps) values[slot] = new Map();
    return values;
  }

  private arrange(fields: readonly Field[]): void {
    this.declareFields = undefined;
    this.fields = fields;
    this.places = fields.filter(({ group }, at) => group === '' || group !== fields[at - 1]?.group);
    for (const place of this.places) {
      const members =
        place.group === '' ? [place] : fields.filter((it) => it.group === place.group);
      for (const member of members) member.slot = this.unset.length;
      this.unset.push(place.label === Label.SINGLE ? place.zero : undefined);
      if (place.group !== '') this.unset.push(0);
    }
    for (const field of fields) {
      while (this.byNumber.length <= field.number) this.byNumber.push(undefined);
      this.byNumber[field.number] = field;
      Object.assign(this.type.prototype, accessorsOf(field));
    }
    const slotsOf = (wanted: Label) =>
      fields.filter(({ label }) => label === wanted).map(({ slot }) => slot);
    this.lists = slotsOf(Label.LIST);
    this.maps = slotsOf(Label.MAP);
  }
}
