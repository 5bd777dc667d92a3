import { fireEvent, render, renderHook, screen } from '@testing-library/react';
import { createElement, type PropsWithChildren, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { vi } from 'vitest';
import { type AppAction, createAppStore, EventBus } from '#core';
import { installModules, silentModule } from '../../../host/testing';
import { setDevicePlatform } from '../../../host/toolkit/platform';

type Phone = 'iphone' | 'android';

/**
 * A host on which the phone's interface runs, without network. Modules of the phone are to be loaded
 * after it, since they read its measures at once.
 */
export async function installPhone(phone: Phone = 'iphone') {
  const os = phone === 'iphone' ? 'ios' : 'android';
  setDevicePlatform({ os, isPad: false, version: '18.2' });
  const stored = new Map<string, string>();
  const storage = {
    getItem: async (key: string) => stored.get(key) ?? null,
    setItem: async (key: string, text: string) => void stored.set(key, text),
    removeItem: async (key: string) => void stored.delete(key),
  };
  const facts = { deviceType: 'iPhone15,4', appVersion: '2.13.4', osVersion: '18.2' };
  const display = { REAL_WINDOW_WIDTH: 400, REAL_WINDOW_HEIGHT: 800 };
  installModules({
    AuthTool: silentModule(),
    CanvasModule: silentModule(),
    DisplayDimensions: {
      getConstants: () => ({ ...display, STATUS_BAR_HEIGHT: 0, SOFT_MENU_BAR_HEIGHT: 0 }),
    },
    FeatureFlagClient: { initialize: async () => {}, getTreatments: async () => ({}) },
    GuestsModule: silentModule(),
    KeyValueStorage: storage,
    NetworkState: { getState: async () => ({ connected: null }) },
    OrientationModule: silentModule(),
    PadTool: silentModule(),
    PlatformInfo: { getConstants: () => ({ ...facts, language: 'en', country: 'US' }) },
    PlimModule: silentModule(),
    SecureStorage: storage,
  });
  for (const level of ['info', 'debug', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
  await import('../process-values');
  await (await import('../i18n/testing')).loadTexts();

  const toasts: (string | undefined)[] = [];
  EventBus.default.addListener('ui:show_toast', ({ text }) => toasts.push(text));
  return { stored, takeToasts: () => toasts.splice(0) };
}

/** Whether a tap reaches what lies near the corner of the screen. */
export async function canTapBelow(): Promise<boolean> {
  const { PressArea } = await import('../kit');
  const press = vi.fn();
  const { unmount } = render(createElement(PressArea, { 'aria-label': 'below', onPress: press }));
  fireEvent.click(screen.getByLabelText('below'), { clientX: 10, clientY: 10, detail: 1 });
  unmount();
  return press.mock.calls.length > 0;
}

/** Shows the first page, from which the others can be opened, and starts what signing in needs. */
export const startPages = () =>
  Promise.all([import('../root/store'), import('../root/phone-router')]);

/** The state after these actions, and what views get from it. No workflow runs. */
export function withState(...made: AppAction[]) {
  const store = createAppStore();
  for (const action of made) store.dispatch(action);
  const wrapper = ({ children }: PropsWithChildren) => (
    <Provider store={store}>{children}</Provider>
  );
  return {
    store,
    use: <Value,>(useAccessor: () => Value) => renderHook(useAccessor, { wrapper }).result,
    draw: (view: ReactNode) => render(view, { wrapper }),
  };
}
