import { useCallback } from 'react';
import { type ActionCallback, type AppAction, EventBus, useAppDispatch } from '#core';
import './toast-options';

interface Work<Data> {
  action: (callback: ActionCallback<Data>) => AppAction;
  successLabel?: string;
  failLabel?: string;
  callback?: ActionCallback<Data>;
}

/** The callback starts a workflow, and shows the text for how it ended if there is one. */
export function useSagaWithToast() {
  const dispatch = useAppDispatch();
  return useCallback(
    <Data = undefined>({ action, successLabel, failLabel, callback }: Work<Data>): void => {
      const onEnd: ActionCallback<Data> = (result) => {
        const text = result.errMsg === 'success' ? successLabel : failLabel;
        if (text) EventBus.default.emit('ui:show_toast', { text });
        callback?.(result);
      };
      dispatch(action(onEnd));
    },
    [dispatch],
  );
}
