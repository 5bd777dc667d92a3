import { useCallback } from 'react';
import { useDispatch } from 'react-redux';
import type { ActionCallback, AppAction, AppDispatch } from '#core';
import { telling } from './ask-for';

interface Work<Data> {
  action: (callback: ActionCallback<Data>) => AppAction;
  successLabel?: string;
  failLabel?: string;
  callback?: ActionCallback<Data>;
}

/** The callback starts a workflow, and shows the text for how it ended if there is one. */
export function useSagaWithToast() {
  const dispatch = useDispatch<AppDispatch>();
  return useCallback(
    <Data = undefined>({ action, successLabel, failLabel, callback }: Work<Data>): void => {
      dispatch(action(telling({ done: successLabel, failed: failLabel ?? null }, callback)));
    },
    [dispatch],
  );
}
