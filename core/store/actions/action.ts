/** A named change of the state, or the start of a workflow, with its payload as plain fields. */
export type Action<Type extends string = string, Payload extends object = object> = Readonly<
  { type: Type } & Payload
>;

export function action<const Type extends string>(type: Type): Action<Type>;
export function action<const Type extends string, Payload extends object>(
  type: Type,
  payload: Payload,
): Action<Type, Payload>;
export function action(type: string, payload?: object): Action {
  return { type, ...payload };
}

/** The actions that the creators of a group make. */
export type ActionsOf<Group> = {
  [Name in keyof Group]: Group[Name] extends (...payload: never[]) => infer Made ? Made : never;
}[keyof Group];
