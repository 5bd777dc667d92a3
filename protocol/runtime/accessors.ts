import { type Bytes, toBase64, toBytes } from './bytes';
import { type Field, Kind, Label } from './fields';
import type { Message } from './message';

type Accessors = Record<string, unknown> & ThisType<Message>;

const capitalised = (name: string): string => name.charAt(0).toUpperCase() + name.slice(1);

/** Key of the field in the object form. */
export function keyOf({ name, label }: Field): string {
  if (label === Label.LIST) return `${name}List`;
  return label === Label.MAP ? `${name}Map` : name;
}

/** The operations by which a field of a message is read and changed. */
export function accessorsOf(field: Field): Accessors {
  const name = capitalised(field.name);
  switch (field.label) {
    case Label.LIST:
      return ofList(field, name);
    case Label.MAP:
      return ofMap(field, name);
    case Label.ONEOF:
      return ofMember(field, name);
    case Label.OPTIONAL:
      return { ...ofSingle(field, name), ...ofPresence(field, name), ...ofBytes(field, name) };
    case Label.SINGLE:
      return {
        ...ofSingle(field, name),
        ...(field.schema ? ofPresence(field, name) : ofBytes(field, name)),
      };
  }
}

/** Records from elsewhere may lack a value, or have `null` in its place: that leaves a field unset. */
const ofSingle = ({ slot, zero, label }: Field, name: string): Accessors => {
  const unset = label === Label.OPTIONAL ? undefined : zero;
  return {
    [`get${name}`]() {
      return this.values[slot] ?? zero;
    },
    [`set${name}`](value: unknown) {
      this.values[slot] = value ?? unset;
      return this;
    },
  };
};

const ofPresence = ({ slot }: Field, name: string): Accessors => ({
  [`has${name}`]() {
    return this.values[slot] !== undefined;
  },
  [`clear${name}`]() {
    this.values[slot] = undefined;
    return this;
  },
});

const ofBytes = ({ slot, zero, kind }: Field, name: string): Accessors =>
  kind === Kind.BYTES
    ? {
        [`get${name}_asB64`]() {
          return toBase64((this.values[slot] ?? zero) as Bytes);
        },
        [`get${name}_asU8`]() {
          return toBytes((this.values[slot] ?? zero) as Bytes);
        },
      }
    : {};

/** Members of a oneof share a slot; the one behind it tells which member is set. */
function ofMember({ slot, zero, number, group }: Field, name: string): Accessors {
  const choice = slot + 1;
  function put(this: Message, value: unknown) {
    if (value != null) {
      this.values[slot] = value;
      this.values[choice] = number;
    } else if (this.values[choice] === number) {
      this.values[slot] = undefined;
      this.values[choice] = 0;
    }
    return this;
  }
  return {
    [`get${capitalised(group)}Case`]() {
      return this.values[choice];
    },
    [`get${name}`]() {
      return this.values[choice] === number ? this.values[slot] : zero;
    },
    [`set${name}`]: put,
    [`has${name}`]() {
      return this.values[choice] === number;
    },
    [`clear${name}`]() {
      return put.call(this, undefined);
    },
  };
}

const ofList = ({ slot, schema }: Field, name: string): Accessors => ({
  [`get${name}List`]() {
    return this.values[slot];
  },
  [`set${name}List`](list: unknown[] | undefined) {
    this.values[slot] = list ?? [];
    return this;
  },
  [`add${name}`](value: unknown, index?: number) {
    const list = this.values[slot] as unknown[];
    const added = value ?? (schema && new schema.type());
    list.splice(index ?? list.length, 0, added);
    return schema ? added : this;
  },
  [`clear${name}List`]() {
    this.values[slot] = [];
    return this;
  },
});

const ofMap = ({ slot }: Field, name: string): Accessors => ({
  [`get${name}Map`]() {
    return this.values[slot];
  },
  [`clear${name}Map`]() {
    (this.values[slot] as Map<string, unknown>).clear();
    return this;
  },
});
