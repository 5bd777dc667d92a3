/*
 * Renames the user twice through the dialog, first with success and then with a failure, and
 * checks which messages appear and which names were asked for.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { actions } from '#core';
import { atWork } from '../../testing/at-work';
import { NameUserModal } from './name-user-modal';

test('whoever gives themselves a new name hears when it is not taken', async () => {
  const { store, started, draw, takeTexts, work } = await atWork();
  draw(<NameUserModal />);
  // Opens the dialog again for each name, types and confirms, then hands back the messages.
  const give = (name: string) => {
    act(() => void store.dispatch(actions.ui.setNameUserModal(true)));
    fireEvent.change(screen.getByRole('textbox'), { target: { value: name } });
    fireEvent.click(screen.getByRole('button', { name: 'Done' }));
    return takeTexts();
  };
  expect(await give(' Maya ')).toEqual([]);
  work.outcome = { errMsg: 'failed' };
  expect(await give('Mia')).toEqual(['Couldn’t change your name']);
  // The spaces around the first name are gone, and the failed attempt is listed too.
  expect(started).toMatchObject([{ name: 'Maya' }, { name: 'Mia' }]);
});
