/*
 * Checks the lookup of modules and events against a host that the tests install themselves. The
 * module objects are imported before any host part exists, which works only because each access
 * looks the module up anew.
 */
import type { EffectCallback } from 'react';
import { expect, test, vi } from 'vitest';
import { installModules, sendNativeEvent } from '../host/testing';
import { canvasModule } from './canvas/module';
import { offlineEvents } from './offline';
import { plimModule } from './plim';

test('a module that the host lacks is named at its first use', () => {
  expect(() => plimModule.persistentInfoLog('a line')).toThrow(
    'The native host offers no module "PlimModule".',
  );

  const persistentInfoLog = vi.fn();
  // The `plimModule` that has just thrown now finds its module, so a failed lookup is not
  // remembered.
  installModules({ PlimModule: { persistentInfoLog } });
  plimModule.persistentInfoLog('a line');
  expect(persistentInfoLog).toHaveBeenCalledWith('a line');
});

test('no effect compiles that would take the answer of a host for its clean-up', () => {
  const answer = 'done';
  installModules({ CanvasModule: { setUserName: () => answer } });
  // @ts-expect-error: it needs `void` before the call, or braces around it
  const effect: EffectCallback = () => canvasModule.setUserName('Maya');
  // The answer still comes through at run time; only the type `unknown` keeps it out of an effect.
  expect(effect()).toBe(answer);
});

test('events reach every listener until it is removed', () => {
  const [first, second] = [vi.fn(), vi.fn()];
  const subscription = offlineEvents.addListener('notifyJsBoardUpdate', first);
  offlineEvents.addListener('notifyJsBoardUpdate', second);
  sendNativeEvent('notifyJsBoardUpdate', { boardId: 'board-1' });
  subscription.remove();
  sendNativeEvent('notifyJsBoardUpdate', { boardId: 'board-2' });

  // The first listener has missed "board-2", while the second, never removed, has heard both.
  expect(first.mock.calls).toEqual([[{ boardId: 'board-1' }]]);
  expect(second).toHaveBeenCalledTimes(2);
});
