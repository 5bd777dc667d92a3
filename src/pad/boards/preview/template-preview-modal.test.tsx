/*
 * Drives the modal with a list that changes under it, and reads the heading to see which template
 * is shown.
 */
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { actions, boardTypes, getApi, IdleBoard, Log } from '#core';
import { atWork } from '../../testing/at-work';
import { TemplatePreviewModal } from './template-preview-modal';

afterEach(cleanup);

const templates = (...names: string[]) =>
  actions.channel.setBoards(
    names.map((name) => ({
      ...IdleBoard,
      boardId: name.toLowerCase(),
      boardName: name,
      boardType: boardTypes.TEMPLATE,
    })),
  );

test('the template that one has turned to stays while others change the list', async () => {
  // The public list fails, so the templates come from the store alone.
  vi.spyOn(getApi(), 'listPublicTemplates').mockRejectedValue(new Error('No network'));
  vi.spyOn(Log, 'error').mockReturnValue();
  const { store, draw } = await atWork(
    templates('Agenda', 'Budget', 'Mind map'),
    actions.ui.setTemplatePreviewModal(true, 'agenda', true),
  );
  draw(<TemplatePreviewModal />);
  const expectTitle = (title: string) =>
    waitFor(() => expect(screen.getByRole('heading').textContent).toBe(title));
  await expectTitle('Agenda');
  fireEvent.click(screen.getByRole('button', { name: 'Next template' }));
  await expectTitle('Budget');
  // Budget moves from the second place to the third. A remembered position would now show
  // Bicycles.
  act(() => void store.dispatch(templates('Agenda', 'Bicycles', 'Budget', 'Mind map')));
  await expectTitle('Budget');
  // With Budget gone, the preview returns to the template it was opened with.
  act(() => void store.dispatch(templates('Agenda', 'Mind map')));
  await expectTitle('Agenda');
});
