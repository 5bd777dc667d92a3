/*
 * Checks when the watcher asks again for a list that is noted as outdated: it has to be the open
 * list, and the network has to be there. Notes go to the shared outdatedLists, the net status to
 * the store, and the clock is faked.
 */
import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { actions, createAppStore, guestSocketHandler, NetStatuses } from '#core';
import { outdatedLists } from '../data/data-center';
import { installTablet } from '../testing/tablet';
import { useOutdatedListWatcher } from './outdated-lists';

installTablet();
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function Watcher() {
  useOutdatedListWatcher();
  return null;
}

const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));

test('a list that the device stood in for is asked for again, but not without a network', async () => {
  // Replaced by a mock, so that requests are counted and not carried out.
  const catchUp = vi.spyOn(guestSocketHandler, 'catchUp').mockReturnValue();
  const store = createAppStore();
  store.dispatch(actions.source.setSource('plim'));
  store.dispatch(actions.channel.setActiveChannelId('smart.RECENT'));
  store.dispatch(actions.ui.setNetStatus(NetStatuses.Disconnected));
  render(
    <Provider store={store}>
      <Watcher />
    </Provider>,
  );
  // This list is not the open one, so its note alone gives no reason to ask.
  act(() => outdatedLists.note('plim', 'elsewhere', true));
  act(() => outdatedLists.note('plim', 'smart.RECENT', true));
  // Ten minutes offline bring no request.
  await pass(600);
  expect(catchUp).not.toHaveBeenCalled();

  act(() => void store.dispatch(actions.ui.setNetStatus(NetStatuses.Valid)));
  await pass(4);
  expect(catchUp).toHaveBeenCalledOnce();
  // The list is up to date again, so ten more minutes add no second request.
  act(() => outdatedLists.note('plim', 'smart.RECENT', false));
  await pass(600);
  expect(catchUp).toHaveBeenCalledOnce();
});
