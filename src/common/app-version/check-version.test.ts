/*
 * Runs a version check whose first request to the service fails and shows that the verdict still
 * arrives later. The mocked request rejects once and then answers, while the storage stays an
 * in-memory map. Nothing is dispatched until the return is signalled; after that a second request
 * brings the verdict.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { getApi, serviceSigns, VersionStatues } from '#core';
import { deviceInfo } from '../device-info';
import { checkVersion } from './check-version';

const kept = new Map<string, string>();
/**
 * With nothing kept the readers give the empty text, or '0' for the time, so the fallback has no
 * version to judge by.
 */
const storage = {
  saveMinSupportAppVersion: (version: string) => void kept.set('least', version),
  getMinSupportAppVersion: async () => kept.get('least') ?? '',
  saveLatestAppVersion: (version: string) => void kept.set('latest', version),
  getLatestAppVersion: async () => kept.get('latest') ?? '',
  saveLatestDeprecatedAlertTime: (time: string) => void kept.set('told', time),
  getLatestDeprecatedAlertTime: async () => kept.get('told') ?? '0',
};

beforeEach(() => {
  for (const level of ['info', 'error'] as const) vi.spyOn(console, level).mockReturnValue();
});

test('a version too old is told also when the service could not be asked at first', async () => {
  vi.spyOn(deviceInfo, 'appVersion', 'get').mockReturnValue('1.0');
  const dispatch = vi.fn();
  const ask = vi.spyOn(getApi(), 'getMobileVersionConfig');
  ask.mockRejectedValueOnce(new TypeError('lost'));
  ask.mockResolvedValue({ minVersion: '2.0', curVersion: '2.0' } as never);

  await checkVersion({ dispatch }, { device: 'pad', storage });
  expect(dispatch).not.toHaveBeenCalled();
  // Ends the waiting that the failed check left behind, so the second request goes out.
  serviceSigns.noteReturn();
  await vi.waitFor(() => expect(dispatch).toHaveBeenCalledOnce());
  expect(dispatch.mock.lastCall).toMatchObject([{ status: VersionStatues.NOTSUPPORT }]);
  expect(ask).toHaveBeenCalledTimes(2);
});
