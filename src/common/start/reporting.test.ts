/*
 * Checks what a production build sends on when something is logged. The fake native modules and
 * the production flag are set before `reporting.ts` is imported, because that module takes both
 * from its own imports.
 */
import { expect, test, vi } from 'vitest';
import { buildSettings, Log } from '#core';
import { installModules } from '../../../host/testing';

const notify = vi.fn();
const leaveBreadcrumb = vi.fn();
const persistentErrorLog = vi.fn();

test('a production build reports what it logs', async () => {
  for (const level of ['info', 'error'] as const) vi.spyOn(console, level).mockReturnValue();
  installModules({
    CrashReporter: { start: () => {}, notify, leaveBreadcrumb },
    PlatformInfo: { getConstants: () => ({ deviceType: '', appVersion: '1.0.0', osVersion: '' }) },
    PlimModule: { persistentErrorLog, persistentInfoLog: () => {} },
  });
  buildSettings.production = true;
  const { initialize } = await import('./reporting');
  initialize();

  Log.error('Failed to list', new TypeError('M'));
  // The logger has merged the text and the error into one `TypeError` with the message "Failed to
  // list:TypeError: M"; `String` puts the name in front of it.
  expect(persistentErrorLog).toHaveBeenCalledWith('TypeError: Failed to list:TypeError: M');
  expect(notify.mock.lastCall?.[0]).not.toHaveProperty('context');

  // An error without a message leaves a breadcrumb first and is still reported, with its component
  // as metadata.
  Log.withComponent({ props: { boardId: 'b' } }).error(new Error());
  expect(leaveBreadcrumb).toHaveBeenLastCalledWith('LOG INFO', {
    type: 'log',
    message: 'Notify error with message undefined',
  });
  expect(notify.mock.lastCall?.[0]).toMatchObject({
    message: '',
    context: 'Object',
    metadata: { component: { props: { boardId: 'b' } } },
  });
});
