import { render } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { type AppAction, createAppStore } from '#core';
import { loadTexts } from '../i18n/testing';
import { FastModalProvider } from './modal';

/** Draws views as the tablet does: with a store, texts, and a stack for their modals. */
export async function renderInKit(view: ReactNode, ...actions: AppAction[]) {
  await loadTexts();
  const store = createAppStore();
  for (const action of actions) store.dispatch(action);
  const inKit = (content: ReactNode) => (
    <Provider store={store}>
      {content}
      <FastModalProvider />
    </Provider>
  );
  const { rerender } = render(inKit(view));
  return { store, rerender: (next: ReactNode) => rerender(inKit(next)) };
}
