/*
 * Draws the templates tab on a plim board with both template lists stubbed, and checks that it
 * recovers from a failed fetch and how it searches.
 */
import { cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { actions, type BoardInfo, getApi, IdleBoard, Log } from '#core';
import { atWork } from '../../testing/at-work';
import { TemplatesTab } from './templates-tab';

afterEach(cleanup);

test('templates come although the first answer got lost', async () => {
  vi.spyOn(Log, 'debugError').mockReturnValue();
  const boards = ['Mind map', 'Roadmap'].map((name) => ({ boardId: name, boardName: name }));
  const service = getApi('plim');
  // The two lists are fetched together, so the rejection below fails the whole first attempt
  // although this one answers.
  vi.spyOn(service, 'listBoards').mockResolvedValue({ boards: [] });
  vi.spyOn(service, 'listPublicTemplates')
    .mockRejectedValueOnce(new Error('No network'))
    .mockResolvedValue({ boards: boards as BoardInfo[] });
  const tablet = await atWork(actions.channel.setActiveBoard({ ...IdleBoard, source: 'plim' }));
  tablet.draw(<TemplatesTab />);
  // The failed attempt ends the loading with an empty list, so this note shows until a retry
  // succeeds.
  await screen.findByText('No templates here');
  // The default wait of one second could be over before the retry.
  await screen.findByRole('button', { name: 'Mind map' }, { timeout: 5000 });
  expect(screen.queryByText('No templates here')).toBeNull();
});

test('a blank behind the search text hides no template', async () => {
  const boards = ['Mind map', 'Roadmap'].map((name) => ({ boardId: name, boardName: name }));
  vi.spyOn(getApi('plim'), 'listBoards').mockResolvedValue({ boards: [] });
  vi.spyOn(getApi('plim'), 'listPublicTemplates').mockResolvedValue({
    boards: boards as BoardInfo[],
  });
  const tablet = await atWork(actions.channel.setActiveBoard({ ...IdleBoard, source: 'plim' }));
  tablet.draw(<TemplatesTab />);
  await screen.findByRole('button', { name: 'Mind map' });
  const search = (value: string) =>
    fireEvent.change(screen.getByRole('textbox'), { target: { value } });
  // The field keeps the blank, but the keyword is trimmed before the search.
  search('roadmap ');
  screen.getByRole('button', { name: 'Roadmap' });
  expect(screen.queryByRole('button', { name: 'Mind map' })).toBeNull();
  // There are templates under the filter, so a keyword without hits gives this text and not the
  // note about missing templates.
  search('x');
  screen.getByText('Nothing found');
});
