/*
 * Runs the delete action on an open board, confirms the dialog and checks which channel the
 * deletion names. That must be the private boards, whichever list the home shows.
 */
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { actions, IdleBoard, mockUser, SmartChannels } from '#core';
import { atWork } from '../../testing/at-work';
import { openBoardActions } from './board';

// Without this the dialog of the first case could still be there, and getByRole fails on two
// buttons.
afterEach(cleanup);

test.each(['smart.DELETED_BOARDS', 'smart.SHARED_WITH_ME'])(
  'the open canvas goes to the trash, though the home lists %s',
  async (listed) => {
    const user = { ...mockUser, userType: 'normal' } as const;
    const { store, started, draw } = await atWork(
      actions.auth.setAuthDone({ accessToken: '', sessionKey: '', user }),
      actions.channel.setChannels([], listed),
      actions.channel.setActiveBoard({ ...IdleBoard, boardId: 'b', isOwner: true }),
    );
    draw(null);
    act(() => openBoardActions.delete.run(store));
    await screen.findByText(/goes to the trash/);
    // The click is repeated until an entry shows in started. The arrays must be equally long, so a
    // second entry would fail.
    await waitFor(() => {
      fireEvent.click(screen.getByRole('button', { name: 'Delete' }));
      expect(started).toMatchObject([{ channel: SmartChannels.PRIVATE_BOARDS }]);
    });
  },
);
