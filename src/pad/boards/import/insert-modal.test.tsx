/*
 * Draws the insert dialog for an owner, then sets the same board without ownership and expects the
 * dialog to close by itself.
 */
import { act, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { actions, IdleBoard } from '#core';
import { installViews } from '../../../../host/testing';
import { atWork } from '../../testing/at-work';
import { InsertModal } from './insert-modal';

const { channel, ui } = actions;

test('the dialog closes when its user may only look at the board from now on', async () => {
  // An empty view takes the place of the native web page that the images tab would show.
  installViews({ WebPageView: () => null });
  const board = { ...IdleBoard, boardId: 'b' };
  const { store, draw } = await atWork(channel.setActiveBoard({ ...board, isOwner: true }));
  draw(<InsertModal />);
  act(() => void store.dispatch(ui.setImportModalVisible(true)));
  expect(screen.queryByRole('dialog')).not.toBeNull();
  act(() => void store.dispatch(channel.setActiveBoard(board)));
  expect(store.getState().ui.importModalVisible).toBe(false);
});
