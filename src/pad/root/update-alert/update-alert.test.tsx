/*
 * Leads one mounted alert through a series of statuses, dispatched to its store, and reads the
 * dialog's heading after them. The order counts, since the alert remembers what has been closed.
 */
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { actions, buildSettings, VersionStatues } from '#core';
import { renderInKit } from '../../kit/testing';
import { UpdateAlertModal } from '.';

afterEach(cleanup);

test('a deprecated version is announced once, an unsupported one for as long as it runs', async () => {
  // Opening the store page ends in this call here; the mock records the address and opens nothing.
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  const { store } = await renderInKit(<UpdateAlertModal />);
  const setStatus = (status: VersionStatues) =>
    act(() => store.dispatch(actions.ui.updateVersionState(true, status)));
  const title = () => screen.queryByRole('heading')?.textContent;

  setStatus(VersionStatues.DEPRECATED);
  expect(title()).toBe('A new version is available');
  fireEvent.click(screen.getByText('Update now'));
  expect(open.mock.lastCall?.[0]).toBe(buildSettings.storePage);
  await waitFor(() => expect(title()).toBeUndefined());
  // The level stays at 2 through both: neither 0 nor 1 is higher.
  setStatus(VersionStatues.UPTODATE);
  setStatus(VersionStatues.DEPRECATED);
  expect(title()).toBeUndefined();

  setStatus(VersionStatues.NOTSUPPORT);
  // Tries both ways out, the button and the key; the heading has to outlast them.
  fireEvent.click(screen.getByText('Got it'));
  fireEvent.keyDown(document, { key: 'Escape' });
  expect(title()).toBe('Please update the app');
});
