/*
 * Mounts the import drive hook in a component that draws nothing and steps it through browsing,
 * leaving and closing, with the drive setup stubbed. The first test answers each setup at once;
 * the others hold the answers back to see what the hook does while it waits.
 */
import { act } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { holdAnswers } from '#common/testing/held-answers';
import { GoogleSearch, NetDrive, netDriveApi } from '#core';
import { atWork } from '../../testing/at-work';
import { useImportDrive } from './use-import-drive';

const { MY_DRIVE, SHARED_WITH_ME } = NetDrive.DriveModes;

/**
 * Holds what the hook returned in the latest render, so a test must read it anew after each act.
 */
const shown: { drive?: ReturnType<typeof useImportDrive> } = {};

function Dialog() {
  shown.drive = useImportDrive();
  return null;
}

test('a drive opens on its own files, wherever the one before was left', async () => {
  // The provider is put onto the answer because the hook takes a drive as ready only when its
  // provider equals the chosen one.
  const setUp = vi
    .spyOn(netDriveApi, 'netDriveSetup')
    .mockImplementation(async (config) =>
      Object.assign(new GoogleSearch(config), { provider: config.provider }),
    );
  (await atWork()).draw(<Dialog />);
  const finder = () => shown.drive?.finder || undefined;
  const modeOfLast = () => setUp.mock.lastCall?.[0].driveMode;

  await act(async () => shown.drive?.browse('google'));
  await act(async () => finder()?.setActiveDriveMode(SHARED_WITH_ME));
  expect(modeOfLast()).toBe(SHARED_WITH_ME);
  // Leaves the drive without resetting its mode, so the next browse has to do that.
  await act(async () => finder()?.setProvider(''));
  await act(async () => shown.drive?.browse('onedrive'));
  expect(finder()?.provider).toBe('onedrive');
  expect(modeOfLast()).toBe(MY_DRIVE);
});

test('a drive that comes late does not cover what was chosen instead', async () => {
  const setUps = holdAnswers(netDriveApi, 'netDriveSetup');
  (await atWork()).draw(<Dialog />);
  await act(async () => shown.drive?.browse('dropbox'));
  expect(shown.drive?.isSettingUp).toBe(true);
  await act(async () => shown.drive?.leave());
  const config = { provider: 'dropbox' } as const;
  const dropbox = Object.assign(new GoogleSearch(config), config);
  // Leaving has asked for one more setup since, so the request for dropbox is the last but one.
  await setUps.answer(dropbox, setUps.asked.length - 2);
  expect(shown.drive).toMatchObject({ isSettingUp: false, finder: false });
});

test('a drive that still waits for consent is given up with the dialog', async () => {
  holdAnswers(netDriveApi, 'netDriveSetup');
  (await atWork()).draw(<Dialog />);
  await act(async () => shown.drive?.browse('dropbox'));
  expect(shown.drive?.isSettingUp).toBe(true);
  // The provider is cleared only because the drive is still awaited; one that is ready would stay.
  await act(async () => shown.drive?.rest());
  expect(shown.drive?.isSettingUp).toBe(false);
});
