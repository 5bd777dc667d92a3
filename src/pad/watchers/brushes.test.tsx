import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { beforeEach, expect, test, vi } from 'vitest';
import { actions, createAppStore, getApi, mockUser, type UserPreference } from '#core';
import { loadTexts } from '../i18n/testing';
import { installTablet, stored } from '../testing/tablet';
import { useBrushWatcher } from './brushes';

installTablet();

const preference = {
  colorPalette: ['#101010'],
  brushSets: [{ brush_type: 'stroke', thickness: '4', color: '', color_palette_index: 3 }],
};
const kept = () => JSON.parse(stored.open.get('guest_user_preference') ?? '{}');

function Watcher() {
  useBrushWatcher();
  return null;
}

/** Somebody signs in, and the answer of the service is awaited. */
async function signIn() {
  let answer: (preference: UserPreference) => void = () => {};
  vi.spyOn(getApi(), 'getUserPreference').mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  const store = createAppStore();
  store.dispatch(
    actions.auth.setAuthDone({
      accessToken: '',
      sessionKey: '',
      user: { ...mockUser, userId: 'me', userType: 'normal' },
    }),
  );
  await act(async () => {
    render(
      <Provider store={store}>
        <Watcher />
      </Provider>,
    );
  });
  return { store, answer: (given: UserPreference) => act(async () => answer(given)) };
}

beforeEach(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  await loadTexts();
  stored.open.clear();
});

test('the toolbar and the device take the brushes of the account', async () => {
  const { store, answer } = await signIn();
  await answer(preference);
  const { diyBrushList, diyBrushColorList } = store.getState().quill;
  expect(diyBrushColorList).toEqual([{ type: 'color', name: '#101010', keepDown: false }]);
  expect(diyBrushList).toMatchObject([{ thickness: '4', color: '#090909' }]);
  expect(kept()).toEqual({
    colorPalette: ['#101010'],
    brushSets: [{ brush_type: 'stroke', thickness: '4', color: '' }],
  });
});

test('brushes that arrive after their user has left are nobody’s', async () => {
  const { store, answer } = await signIn();
  act(() => {
    store.dispatch(actions.auth.setAuthIdle());
  });
  await answer(preference);
  expect(store.getState().quill.diyBrushColorList).not.toContainEqual(
    expect.objectContaining({ name: '#101010' }),
  );
  expect(kept()).toEqual({});
});
