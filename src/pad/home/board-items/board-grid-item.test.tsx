/*
 * Draws two boards while others are being selected, once as cards and once as rows, and checks
 * which of them can be reached as checkboxes.
 */
import { cleanup, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { actions, boardGridModes, IdleBoard, ViewTypes } from '#core';
import { atWork } from '../../testing/at-work';
import { BoardGridItem } from './board-grid-item';

// Without this, the second run would also find the boards of the first.
afterEach(cleanup);

test.each([
  ['deleted', boardGridModes.DELETING, ViewTypes.GRID],
  ['moved', boardGridModes.MOVING, ViewTypes.LIST],
])('no key reaches boards that can’t be %s while others are selected for it', async (...row) => {
  const [, mode, viewType] = row;
  const { channel } = actions;
  const { draw } = await atWork(
    channel.setBoards([
      { ...IdleBoard, boardId: 'a', boardName: 'Theirs' },
      { ...IdleBoard, boardId: 'b', boardName: 'Mine', isOwner: true },
    ]),
    channel.setBoardGridMode(mode),
  );
  const look = { position: 1, viewType, width: 200, height: 200 };
  draw(['a', 'b'].map((boardId) => <BoardGridItem key={boardId} boardId={boardId} {...look} />));
  // If the board of somebody else were still reachable, its name would come first here.
  expect(screen.getAllByRole('checkbox').map((view) => view.ariaLabel)).toEqual(['Mine']);
});
