/*
 * Checks that the event for a slow request ends in a visible toast. Watcher draws the ToastStack
 * next to the hook, since the message could not be found on the screen without it.
 */
import { act, screen } from '@testing-library/react';
import { test } from 'vitest';
import { EventBus, EventNames } from '#core';
import { ToastStack } from '../kit';
import { renderInKit } from '../kit/testing';
import { useSlowRequestWatcher } from './network';

function Watcher() {
  useSlowRequestWatcher();
  return <ToastStack />;
}

test('whoever waits for a slow answer is told that it is on its way', async () => {
  await renderInKit(<Watcher />);
  act(() => void EventBus.default.emit(EventNames.TOAST_SHOW_SLOW_REQUEST));
  await screen.findByText('This is taking a while…');
});
