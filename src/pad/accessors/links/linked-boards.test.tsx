import { act, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { actions, IdleBoard, SmartChannelIds } from '#core';
import { atWork } from '../../testing/at-work';
import { useLinkedBoards } from './linked-boards';

const board = { ...IdleBoard, boardId: 'drawn-on' };

test('who signs in on a canvas is back there, even if the list opens it before the live session', async () => {
  const { store, use } = await atWork(
    actions.ui.setLandingInfo({ channelId: SmartChannelIds.PRIVATE_BOARDS, boardId: 'drawn-on' }),
    actions.ui.setHomeVisible(true),
  );
  use(() => useLinkedBoards({ current: { url: null, openBoardInfo: null } }));
  act(() => void store.dispatch(actions.channel.setBoards([board], 'drawn-on')));
  // As its pages are listed.
  act(() => void store.dispatch(actions.ui.clearLandingInfo()));
  await waitFor(() => expect(store.getState().ui.homeVisible).toBe(false));
});

test('a link opens its canvas before the home can be used, also without the live session', async () => {
  const { store, use } = await atWork();
  const initialData = { current: { url: null, openBoardInfo: { board } } };
  use(() => useLinkedBoards(initialData));
  const isOpen = () => store.getState().channel.activeBoard.boardId === 'drawn-on';
  expect(isOpen()).toBe(false);
  act(() => void store.dispatch(actions.auth.setHaveRetried(true)));
  expect(isOpen()).toBe(true);
  await waitFor(() => expect(store.getState().ui.homeVisible).toBe(false));
});
