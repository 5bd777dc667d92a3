import type { Action, Reducer } from 'redux';
import type { ActionOf, AppAction } from './actions';
import { mapState, shouldUpdateFields } from './map-state';

/** How a slice answers each action that concerns it; the others leave it as it is. */
export type SliceCases<State> = {
  [Type in AppAction['type']]?: (state: State, action: ActionOf<Type>) => State;
};

export function slice<State extends object>(
  initial: State,
  cases: SliceCases<State>,
): Reducer<State, Action> {
  const byType = new Map(Object.entries(cases)) as Map<
    string,
    (state: State, action: Action) => State
  >;
  return (state = initial, action) => byType.get(action.type)?.(state, action) ?? state;
}

/** The state with these fields replaced; the very same state when they hold these values already. */
export function change<State extends object>(state: State, fields: Partial<NoInfer<State>>): State {
  return shouldUpdateFields<State>(state, fields) ? mapState<State>(state, fields) : state;
}
