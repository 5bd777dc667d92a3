/** A new record with the changes written over the first one's fields. */
export function mapState<State extends object>(state: State, changes: Partial<State>): State {
  return { ...state, ...changes };
}

/** Whether a field would get another value. Records and lists count as other when given anew. */
export function shouldUpdateFields<State extends object>(
  state: State,
  fields: Partial<State>,
): boolean {
  return (Object.keys(fields) as (keyof State)[]).some((name) => fields[name] !== state[name]);
}
