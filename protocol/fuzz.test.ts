/*
 * Checks the `#protocol` messages with generated values, first against protobufjs and then with
 * damaged bytes. `typesIn` finds the classes and `messageOf` fills them. Both tests draw from the
 * one `state`, so the second gets other numbers when it runs alone.
 */
import { readdirSync, readFileSync } from 'node:fs';
import protobufjs from 'protobufjs';
import { expect, it } from 'vitest';
import * as pb from '#protocol';
import { type Field, Kind, Label } from './runtime/fields';
import type { Message, MessageType } from './runtime/message';

/** Every message class, the ones inside of others too. */
function typesIn(scope: object): MessageType[] {
  return Object.values(scope).flatMap((member) =>
    typeof member === 'function' && 'schema' in member ? [member, ...typesIn(member)] : [],
  );
}
const types = typesIn(pb);

/** The same numbers below `limit` in every run. */
let state = 1;
function random(limit: number): number {
  // `Math.imul` keeps the low 32 bits and `>>> 0` makes the sum unsigned. State 1 becomes
  // 1015568748, about 0.236 of the range, so a limit of 10 gives 2.
  state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
  return Math.floor((state / 2 ** 32) * limit);
}
const pick = <Item>(items: readonly Item[]): Item => items[random(items.length)] as Item;

/**
 * As varints, 127 takes one byte and 128 takes two. The floats are exact in 32 bits; 0.1 would
 * come back changed and fail the comparison.
 */
const samples: Record<Exclude<Kind, typeof Kind.MESSAGE>, readonly unknown[]> = {
  [Kind.STRING]: ['a', 'guest', 'Zoë', '界🙂', 'x'.repeat(40), 'long '.repeat(40)],
  [Kind.BYTES]: [new Uint8Array([0]), new Uint8Array(200).fill(0xff)],
  [Kind.BOOL]: [true],
  [Kind.INT32]: [1, 127, 128, -1, 2 ** 31 - 1, -(2 ** 31)],
  [Kind.UINT32]: [1, 300, 2 ** 32 - 1],
  [Kind.INT64]: [1, 2 ** 32, -(2 ** 40), Number.MAX_SAFE_INTEGER, Number.MIN_SAFE_INTEGER],
  [Kind.INT64_TEXT]: ['1', '-1', '9007199254740993', '9223372036854775807', '-9223372036854775808'],
  [Kind.SINT64]: [1, -1, 2 ** 33, -(2 ** 45), Number.MAX_SAFE_INTEGER],
  [Kind.FLOAT]: [1, -0.5, 2 ** 40, Number.POSITIVE_INFINITY],
};

const anyValue = ({ kind, schema }: Field, depth: number): unknown =>
  kind === Kind.MESSAGE ? schema && messageOf(schema.type, depth + 1) : pick(samples[kind]);

function messageOf(type: MessageType, depth = 0): Message {
  const { fields } = new type().schema;
  // At the top `random(1)` is 0 for every field, so none is skipped by chance. One level down a
  // field has one chance in 4, then one in 5, which lets the nesting end.
  const wanted = depth === 0 ? 1 : 3 + depth;
  const values: unknown[] = [];
  const groups = new Set<string>();
  for (const field of fields) {
    // A group gets one field at most: at the top its first, deeper down the first one drawn.
    if (random(wanted) !== 0 || (field.group && groups.has(field.group))) continue;
    groups.add(field.group);
    const value = anyValue(field, depth);
    const isList = field.label === Label.LIST;
    const several = isList ? [value, anyValue(field, depth)] : new Map([['key', value]]);
    values[field.number - 1] = isList || field.label === Label.MAP ? several : value;
  }
  return new type(values);
}

it('reads and writes every message like an independent implementation', () => {
  const root = new protobufjs.Root();
  for (const file of readdirSync('protocol/schema')) {
    protobufjs.parse(readFileSync(`protocol/schema/${file}`, 'utf8'), root, { keepCase: true });
  }
  root.resolveAll();
  expect(types.length).toBeGreaterThan(400);
  for (const type of types) {
    const theirs = root.lookupType(`proto.plim.pb.${type.schema.typeName}`);
    for (let round = 0; round < 5; round++) {
      const message = messageOf(type);
      // A mistake made alike in writing and reading would cancel out in a plain round trip; here
      // the other library reads the bytes and writes them anew.
      const back = theirs.encode(theirs.decode(message.serializeBinary())).finish();
      expect(type.deserializeBinary(back)).toEqual(message);
    }
  }
});

function damaged(bytes: Uint8Array): Uint8Array {
  const copy = new Uint8Array(bytes);
  // `random(4)` gives 0 to 3 and the loop runs for 0 too, so one to four bytes are written.
  for (let changes = random(4); changes >= 0; changes--) {
    copy[random(copy.length)] = pick([0, 1, 0x7f, 0x80, 0xff, random(256)]);
  }
  return random(3) === 0 ? copy.subarray(0, random(copy.length)) : copy;
}

/** The bytes that a message of the input takes when written again, or the reason why it is none. */
function readAndWrite(type: MessageType, input: Uint8Array): string | Uint8Array {
  let message: Message;
  // Guards the reading alone: an error from writing a message that was read escapes and fails the
  // test.
  try {
    message = type.deserializeBinary(input);
  } catch (error) {
    return String(error);
  }
  return message.serializeBinary();
}

it('makes of damaged bytes a sound message or an error that names it', () => {
  const seeds = types.flatMap((type) =>
    Array.from({ length: 5 }, () => ({ type, bytes: messageOf(type).serializeBinary() })),
  );
  const { stackTraceLimit } = Error;
  Error.stackTraceLimit = 0;
  const outcomes = { message: 0, error: 0 };
  for (let round = 0; round < 300_000; round++) {
    const { type, bytes } = pick(seeds);
    const input = damaged(bytes);
    const result = readAndWrite(type, input);
    outcomes[typeof result === 'string' ? 'error' : 'message']++;
    if (typeof result === 'string' && !result.includes(`no ${type.schema.typeName}: `)) {
      expect.fail(`${result} for ${input}`);
    }
    if (round % 20 === 0) {
      // Other bytes around those of the message must make no difference.
      const frame = new Uint8Array(input.length + 20).fill(1);
      // The input starts at byte 10 of its buffer with ten bytes of 1 on either side, so a reader
      // that ignored the offset or ran past the end could give another result.
      frame.set(input, 10);
      expect(readAndWrite(type, frame.subarray(10, 10 + input.length))).toEqual(result);
    }
  }
  Error.stackTraceLimit = stackTraceLimit;
  // Each outcome must make up more than a sixth of the rounds, or the damage is too harsh or too
  // mild to test both.
  expect(Math.min(outcomes.message, outcomes.error)).toBeGreaterThan(50_000);
}, 60_000);
