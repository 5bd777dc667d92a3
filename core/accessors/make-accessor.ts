import { useCallback } from 'react';
import { shallowEqual, useDispatch, useSelector, useStore } from 'react-redux';
import type { Dispatch, Store } from 'redux';
import type { AppAction, ViewAction } from '../store/actions';
import type { AppState } from '../store/state';

type IsSame<Value> = (before: Value, after: Value) => boolean;

/** Sets, maps and dates have no fields, so that a shallow comparison would find any two alike. */
function isSameValue(before: unknown, after: unknown): boolean {
  const isOpaque = after instanceof Set || after instanceof Map || after instanceof Date;
  return isOpaque ? before === after : shallowEqual(before, after);
}

/** What the function reads of the state; the view draws again only when a member became another. */
export function useShallowEqualSelector<Value>(
  select: (state: AppState) => Value,
  isSame: IsSame<Value> = isSameValue,
): Value {
  return useSelector(select, isSame);
}

export const useAppDispatch = useDispatch.withTypes<Dispatch<ViewAction>>();

/** An accessor that reads the state; what its view asks with comes after the state. */
export function makeReader<Value, Asked extends unknown[]>(
  select: (state: AppState, ...asked: Asked) => Value,
  isSame?: IsSame<Value>,
): (...asked: Asked) => Value {
  return (...asked) => useShallowEqualSelector((state) => select(state, ...asked), isSame);
}

/** An accessor whose callback dispatches the action that the creator makes of its arguments. */
export function makeDispatcher<Given extends unknown[]>(
  create: (...given: Given) => ViewAction,
): () => (...given: Given) => void {
  return makePerformer(({ dispatch }, ...given: Given) => {
    dispatch(create(...given));
  });
}

/** What users have changed goes by `askFor`, which tells them when it fails. */
export type Performing = Pick<Store<AppState, ViewAction>, 'dispatch' | 'getState' | 'subscribe'>;

/** An accessor whose callback does work on the state as it is when called, and so never changes. */
export function makePerformer<Given extends unknown[], Result>(
  perform: (store: Performing, ...given: Given) => Result,
): () => (...given: Given) => Result {
  return () => {
    const store = useStore<AppState, AppAction>();
    return useCallback((...given: Given) => perform(store, ...given), [store]);
  };
}
