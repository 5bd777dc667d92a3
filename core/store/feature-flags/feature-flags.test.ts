/*
 * Tests feature flags from setup to reading, with a real store and a mocked native client. Setup
 * dispatches functions that connect and ask; answers land in the state under the user's key, and
 * `getFeatureFlag` reads them there or falls back to a default. Answers arrive asynchronously, so
 * the tests wait before they check.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { installModules, sendNativeEvent } from '../../../host/testing';
import { mockUser } from '../../model/people/user-profile';
import { actions } from '../actions';
import { createAppStore } from '../create-app-store';
import * as featureFlags from './index';

beforeEach(() => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
});

test('asks for the flags of the application and reads them for the user', async () => {
  const initialize = vi.fn(async () => {});
  // The answers depend on the key, so a mix-up of users would show in the results.
  const getTreatments = vi.fn(async ({ userKey }: { userKey: string }) => ({
    canvas_font_size_edit: userKey === 'u' ? 'on' : 'off',
    pen_smart_draw: userKey === 'u' ? 'off' : 'control',
  }));
  installModules({ FeatureFlagClient: { initialize, getTreatments } });
  const store = createAppStore();
  const isOn = (name: string) => featureFlags.getFeatureFlag(store.getState(), name);
  const setup = {
    dispatch: store.dispatch,
    app: 'ipad',
    version: 21,
    isProduction: false,
  } as const;

  // Nothing has been asked yet, so these are the defaults: true and false.
  expect([isOn('pen_smart_draw'), isOn('canvas_font_size_edit')]).toEqual([true, false]);
  featureFlags.setupSplitSdk(featureFlags);
  featureFlags.setupFeatureFlags(setup);
  // The key appears once the answer has been reduced; checking earlier would see the defaults
  // again.
  await vi.waitFor(() => expect(store.getState().featureFlags).toHaveProperty('anonymous'));
  // For the anonymous user `pen_smart_draw` is 'control', which leaves its default of true, and
  // 'off' gives false for the other.
  expect([isOn('pen_smart_draw'), isOn('canvas_font_size_edit')]).toEqual([true, false]);
  expect(getTreatments).toHaveBeenCalledExactlyOnceWith({
    flags: ['canvas_font_size_edit', 'pen_smart_draw', 'ui_team_workspace'],
    userKey: 'anonymous',
    attributes: { app_version: 21, app: 'ipad' },
    evalOnUpdate: true,
  });

  const user = { ...mockUser, userId: 'u' };
  // Signing in changes whose flags are read; the setup below then fetches them for that user.
  store.dispatch(actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user }));
  featureFlags.setupFeatureFlags({ ...setup, userId: 'u' });
  await vi.waitFor(() => expect(isOn('canvas_font_size_edit')).toBe(true));
  expect(isOn('pen_smart_draw')).toBe(false);
  expect(initialize).toHaveBeenLastCalledWith(expect.objectContaining({ key: 'u' }));

  // The reducer merges treatments by flag, so the new one joins those of 'u' and
  // `canvas_font_size_edit` stays on.
  sendNativeEvent('treatmentsChanged', { userKey: 'u', treatments: { another_flag: 'on' } });
  expect([isOn('another_flag'), isOn('canvas_font_size_edit')]).toEqual([true, true]);
});

test('keeps the defaults until the service can be asked', async () => {
  vi.useFakeTimers();
  // Just the first connection fails. `connect` then drops its failed promise, so the next attempt
  // initialises again.
  const initialize = vi.fn(async () => {}).mockRejectedValueOnce(new Error('no network'));
  const getTreatments = vi.fn(async () => ({ pen_smart_draw: 'off' }));
  installModules({ FeatureFlagClient: { initialize, getTreatments } });
  const store = createAppStore();
  const isOn = () => featureFlags.getFeatureFlag(store.getState(), 'pen_smart_draw');
  const { dispatch } = store;
  featureFlags.setupSplitSdk(featureFlags);
  featureFlags.setupFeatureFlags({ dispatch, app: 'ipad', version: 21, isProduction: false });
  // After 500 ms the failure still leaves the default of true; by 1500 ms a repeated attempt has
  // brought 'off'.
  await vi.advanceTimersByTimeAsync(500);
  expect(isOn()).toBe(true);
  await vi.advanceTimersByTimeAsync(1000);
  expect(isOn()).toBe(false);
});
