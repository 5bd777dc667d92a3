import { render, renderHook } from '@testing-library/react';
import type { PropsWithChildren, ReactNode } from 'react';
import { Provider } from 'react-redux';
import type { ToastOptions } from '#common/toast-options';
import { type AppAction, createAppStore, EventBus } from '#core';
import { loadTexts } from '../i18n/testing';
import { FastModalProvider, toastEventNames } from '../kit';
import { installTablet } from './tablet';

installTablet();

interface Outcome {
  errMsg: 'success' | 'failed';
  data?: unknown;
}

type Callback = (result: Outcome) => void;

/** As workflows do, also when a test has answered before. */
function answerOnce(callback: Callback): Callback {
  let isAnswered = false;
  return (result) => {
    if (isAnswered) return;
    isAnswered = true;
    callback(result);
  };
}

const isWorkflow = ({ type }: AppAction) => type.startsWith('SAGA_');

/**
 * A tablet after these actions, for tests of what its accessors do. No workflow runs: each is noted
 * in `started`, and its caller is told `work.outcome`, if there is any.
 */
export async function atWork(...made: AppAction[]) {
  await loadTexts();
  const started: AppAction[] = [];
  const toasts: ToastOptions[] = [];
  const work = { outcome: { errMsg: 'success' } as Outcome | undefined };

  const store = createAppStore(() => (next) => (given) => {
    const action = given as AppAction & { callback?: Callback };
    if (!isWorkflow(action)) return next(action);
    const callback = action.callback && answerOnce(action.callback);
    started.push({ ...action, callback } as AppAction);
    queueMicrotask(() => work.outcome && callback?.(work.outcome));
    return action;
  });
  for (const action of made) store.dispatch(action);
  started.length = 0;
  EventBus.default.addListener(toastEventNames.SHOW_TOAST, (toast) => toasts.push(toast));

  const wrapper = ({ children }: PropsWithChildren) => (
    <Provider store={store}>{children}</Provider>
  );
  return {
    store,
    started,
    toasts,
    work,
    /** What a view gets from an accessor. */
    use: <Value,>(useAccessor: () => Value): Value =>
      renderHook(useAccessor, { wrapper }).result.current,
    draw: (view: ReactNode) =>
      render(
        <>
          {view}
          <FastModalProvider />
        </>,
        { wrapper },
      ),
    /** The texts that were shown since the last time. */
    takeTexts: async () => {
      await new Promise((resolve) => setTimeout(resolve));
      return toasts.splice(0).map(({ text }) => text);
    },
  };
}
