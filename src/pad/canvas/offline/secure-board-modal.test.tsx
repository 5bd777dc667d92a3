/*
 * Checks that a drive chosen first cannot displace the device chosen after it, even if the drive's
 * setup finishes last. The setup is held back so that the test decides when it answers.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { holdAnswers } from '#common/testing/held-answers';
import { actions, MockNetDrive, NetStatuses, netDriveApi, topbarTestIds } from '#core';
import { atWork } from '../../testing/at-work';
import { SecureBoardModal } from './secure-board-modal';

test('a drive that is ready late takes no canvas that is to stay on the device', async () => {
  const setUp = holdAnswers(netDriveApi, 'netDriveSetup');
  // Without a connected drive the device would be the only entry, and the selector would be
  // disabled.
  const { draw } = await atWork(
    actions.auth.setConnectedApps([
      { name: 'box', email: 'maya@harbour.example', isDefault: true },
    ]),
    actions.ui.setNetStatus(NetStatuses.Valid),
  );
  draw(<SecureBoardModal onRequestClose={vi.fn()} />);
  const selector = () => screen.getByTestId(topbarTestIds.canvasLocaMenu);
  const choose = async (name: string) => {
    fireEvent.click(selector());
    const menu = await screen.findByRole('menu', { hidden: true });
    await act(async () => fireEvent.click(within(menu).getByText(name)));
    await waitFor(() => expect(screen.queryByRole('menu', { hidden: true })).toBeNull());
  };
  await choose('Box');
  await choose('This device');
  // The first choice ends its wait only here, so by now its result no longer counts.
  await setUp.answer(new MockNetDrive([], { provider: 'mock' }));
  expect(selector().getAttribute('aria-label')).toMatch(/This device$/);
});
