import { renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import type { Middleware } from 'redux';
import type { AppAction } from '../store/actions';
import { createAppStore } from '../store/create-app-store';

/** A store after these actions, and views on it. */
export function openStore(...made: AppAction[]) {
  /** What was dispatched since. */
  const dispatched: AppAction[] = [];
  const record: Middleware = () => (next) => (action) => {
    dispatched.push(action as AppAction);
    return next(action);
  };
  const store = createAppStore(record);
  for (const action of made) store.dispatch(action);
  dispatched.length = 0;

  const wrapper = ({ children }: PropsWithChildren) => (
    <Provider store={store}>{children}</Provider>
  );

  /** A view that uses the accessor; `values` holds what it had each time it was drawn. */
  function draw<Value>(useAccessor: () => Value) {
    const values: Value[] = [];
    const { result, unmount } = renderHook(
      () => {
        const value = useAccessor();
        values.push(value);
        return value;
      },
      { wrapper },
    );
    return { values, result, unmount };
  }
  return { store, dispatched, draw };
}
