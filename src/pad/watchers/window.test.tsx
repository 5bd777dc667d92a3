/*
 * Records the viewports that the watcher reports as a view is chosen and given up, with the side
 * panel visible throughout.
 */
import { act } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { actions, PendingViewTypes } from '#core';
import { installModules } from '../../../host/testing';
import { atWork } from '../testing/at-work';
import { useWindowWatcher } from './window';

function Watcher(): null {
  useWindowWatcher();
  return null;
}

test('a panel covers the canvas only while it can be seen', async () => {
  const setUnimpededViewport = vi.fn();
  installModules({ CanvasModule: { setUnimpededViewport } });
  const { store, draw } = await atWork(actions.ui.setSidePanelVisible(true));
  draw(<Watcher />);
  const choose = (type: PendingViewTypes | '') =>
    act(() => void store.dispatch(actions.ui.setPendingViewType(type)));
  choose(PendingViewTypes.ADDFRAME);
  choose('');
  const [panel, whole] = setUnimpededViewport.mock.calls;
  // The third argument is the right edge: it grows by exactly the panel's width while the panel is
  // hidden, and then returns to the first value.
  expect(whole?.[2] - panel?.[2]).toBe(__SIDE_WIDTH__);
  expect(setUnimpededViewport.mock.calls).toEqual([panel, whole, panel]);
});
