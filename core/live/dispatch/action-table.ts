import * as pb from '#protocol';
import { Log } from '../../base/logging/log';

/** A message that holds one of several actions. */
interface ActionMessage {
  getActionCase(): number;
}

type MessageType<Event = ActionMessage | pb.PlimMessage> = new () => Event;

/** The fields that a message may have or lack, its actions among them. */
type FieldOf<Event> = keyof Event extends infer Name
  ? Name extends `has${infer Field}`
    ? Uncapitalize<Field>
    : never
  : never;

/** What listeners can be given: the action, the messages that carry it, or one of them only. */
interface Surroundings<Action = unknown, Event = unknown> {
  action: Action;
  event: Event;
  envelope: pb.PlimMessage;
  teamEvent: pb.TeamEvent;
}

/**
 * What becomes of an action: an event with (action, event, envelope), an event with the arguments
 * listed after its name, or whatever the table for the message inside says.
 */
type Row = string | readonly [name: string, ...carried: (keyof Surroundings)[]] | ActionTable;

type Rows = Readonly<Record<string, Row>>;

export interface ActionTable<
  Type extends MessageType = MessageType,
  TypedRows extends Rows = Rows,
> {
  readonly type: Type;
  readonly rows: TypedRows;
  /** The rows behind the accessors of their actions, named once: drawing sends many messages. */
  readonly byGetter: readonly (readonly [getter: string, row: Row])[];
  /** By which the log reports actions without a row; nameless tables pass over them in silence. */
  readonly name?: string;
}

export function actionTable<Type extends MessageType, const TypedRows extends Rows>(
  type: Type,
  rows: TypedRows & Record<Exclude<keyof TypedRows, FieldOf<InstanceType<Type>>>, never>,
  name?: string,
): ActionTable<Type, TypedRows> {
  const byGetter = Object.entries<Row>(rows).map(
    ([field, row]) => [`get${field.charAt(0).toUpperCase()}${field.slice(1)}`, row] as const,
  );
  return { type, rows, byGetter, name };
}

type ActionOf<Event, Field extends string> =
  Event extends Record<`get${Capitalize<Field>}`, () => infer Action> ? NonNullable<Action> : never;

type NamedEvent<Event, Field extends string, Content> = Content extends string
  ? [Content, [ActionOf<Event, Field>, Event, pb.PlimMessage]]
  : Content extends readonly [infer Name, ...infer Carried extends (keyof Surroundings)[]]
    ? [
        Name,
        { [Place in keyof Carried]: Surroundings<ActionOf<Event, Field>, Event>[Carried[Place]] },
      ]
    : never;

type NamedEvents<Table> =
  Table extends ActionTable<infer Type, infer TypedRows>
    ? {
        [Field in keyof TypedRows & string]: TypedRows[Field] extends ActionTable
          ? NamedEvents<TypedRows[Field]>
          : NamedEvent<InstanceType<Type>, Field, TypedRows[Field]>;
      }[keyof TypedRows & string]
    : never;

/** The events of a table and of those inside it, with what each gives to its listeners. */
export type EventsOf<Table> = {
  [Named in NamedEvents<Table> as Named[0] & string]: Named[1];
};

/** Finds the event that an envelope stands for, however deep its action lies. */
export function findEvent(
  table: ActionTable,
  message: ActionMessage | pb.PlimMessage,
  envelope: pb.PlimMessage,
): { name: string; values: unknown[] } | undefined {
  for (const [getter, row] of table.byGetter) {
    // An action that the message doesn't hold is undefined.
    const action: unknown = Reflect.get(message, getter).call(message);
    if (action === undefined) continue;
    if (typeof row === 'object' && 'rows' in row) {
      return findEvent(row, action as ActionMessage, envelope);
    }
    const [name, ...carried] = typeof row === 'string' ? ([row, ...usual] as const) : row;
    const surroundings: Record<keyof Surroundings, unknown> = {
      action,
      event: message,
      envelope,
      teamEvent: envelope.getTeamEvent(),
    };
    return { name, values: carried.map((key) => surroundings[key]) };
  }

  const [kind, number] =
    message instanceof pb.PlimMessage
      ? ['event', message.getEventCase()]
      : ['action', message.getActionCase()];
  if (table.name) Log.debugError(`Unknown ${kind} case in ${table.name}: ${number}`);
  return undefined;
}

const usual = ['action', 'event', 'envelope'] as const;
