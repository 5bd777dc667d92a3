/*
 * Checks which dialog follows when a board is dropped on a folder: a refusal because of the open
 * list, a refusal because of the folder's permission, or the question whether to move.
 */
import { act, cleanup, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { actions, IdleBoard, mockChannel, mockTeam } from '#core';
import { atWork } from '../../testing/at-work';
import { BoardDragContext } from '../dragging';
import { BoardDrag } from '../dragging/board-drag';
import { FolderRow } from './folder-row';

afterEach(cleanup);

const ours = { ...mockChannel, channelId: 'F', type: 'folder', teamId: 'team.1' } as const;
/**
 * Differs from the next folder in who created it and how it is shared, which decides whether
 * boards may be moved into it.
 */
const mine = { ...ours, isCreator: true };
const theirs = { ...ours, isCreator: false, shareType: 'team_view' } as const;

test.each([
  ['smart.RECENT', mine, 'Canvases can’t be moved from this list'],
  ['smart.PRIVATE_BOARDS', theirs, 'You can only view this folder'],
  ['smart.PRIVATE_BOARDS', mine, 'Move the canvas to'],
])('boards of %s that are dropped on a folder', async (list, folder, title) => {
  const { draw } = await atWork(
    actions.team.setTeams([{ ...mockTeam, teamId: 'team.1', isWorkspace: true }]),
    actions.team.setActiveTeamId('team.1'),
    actions.channel.setChannels([folder], list),
  );
  const drag = new BoardDrag();
  const addView = vi.spyOn(drag, 'addView');
  draw(
    <BoardDragContext value={drag}>
      <FolderRow folder={folder} />
    </BoardDragContext>,
  );
  // No gesture is simulated: the test takes the catch data that the row registered with the drag
  // and calls its handler directly.
  act(() => addView.mock.calls[0]?.[1].catchData?.onCatch([IdleBoard]));
  expect(screen.getByRole('heading').textContent).toContain(title);
});
