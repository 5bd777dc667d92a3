/*
 * Checks when BoardGroup shows its read-only badge, by driving a real store through a loading
 * phase and then a deletion.
 */
import { act, cleanup, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { actions, IdleBoard } from '#core';
import { atWork } from '../../testing/at-work';
import { BoardGroup } from './board-group';

afterEach(cleanup);

test('a board is called read-only for who may not edit it, but not while it is on its way', async () => {
  const board = { ...IdleBoard, boardId: 'OFFLINE__b', source: 'local' } as const;
  const { store, draw } = await atWork(actions.channel.setActiveBoard(board));
  draw(<BoardGroup />);
  // The query gives null for a missing text instead of throwing, so absence can be asserted too.
  const isReadOnly = () => screen.queryByText('View only') !== null;
  act(() => void store.dispatch(actions.ui.setLoading(true)));
  expect(isReadOnly()).toBe(false);
  act(() => void store.dispatch(actions.ui.setLoading(false)));
  // Loading has to end before this, since the badge stays away while a board loads.
  act(() => void store.dispatch(actions.channel.setActiveBoard({ ...board, isDeleted: true })));
  expect(isReadOnly()).toBe(true);
});
