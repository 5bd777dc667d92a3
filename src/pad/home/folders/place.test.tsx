/*
 * Scrolls the list, draws the page anew with the same `place`, and expects the new list to return
 * to the offset.
 */
import { cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { expect, test } from 'vitest';
import { actions } from '#core';
import { atWork } from '../../testing/at-work';
import { FolderListPage, type FolderListPlace } from '.';

test('whoever comes back to the folders finds them where they were scrolled to', async () => {
  const { draw } = await atWork(actions.team.setActiveTeamId('team.1'));
  const place = createRef<FolderListPlace>();
  const open = () => {
    // Removes the former page, so that only `place` can carry the offset over.
    cleanup();
    draw(<FolderListPage place={place} />);
    return screen.getByRole('main').lastElementChild as Element;
  };
  fireEvent.scroll(open(), { target: { scrollTop: 700 } });
  const list = open();
  // The list scrolls back in a timer after mounting, so the offset isn't there at once.
  await waitFor(() => expect(list.scrollTop).toBe(700));
});
