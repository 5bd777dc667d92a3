/*
 * Goes the whole way from the choice of a drive to the call of the service, through the real
 * dialogs and store. Only netDriveApi.exportToApp is replaced, by a promise that hangs or rejects.
 * Checked are the name and board that reach it, the toasts, and whether the exportingPDF flag is
 * cleared.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { actions, IdleBoard, Log, netDriveApi, TaskError } from '#core';
import { fullBox } from '#core/testing/full-drive';
import { atWork } from '../../testing/at-work';
import { chooseDriveForExport } from './drive-select-modal';

afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

const board = (boardId: string, boardName: string) => ({ ...IdleBoard, boardId, boardName });
const exportToApp = () => vi.spyOn(netDriveApi, 'exportToApp');
const isExporting = ({ store }: Awaited<ReturnType<typeof atWork>>) =>
  store.getState().ui.exportingPDF;

/** Chooses OneDrive for the open board. */
async function openDialog(boardName: string) {
  const tablet = await atWork(actions.channel.setActiveBoard(board('b', boardName)));
  tablet.draw(null);
  act(() => chooseDriveForExport(tablet.store));
  fireEvent.click(screen.getByRole('button', { name: 'OneDrive' }));
  // The empty act lets pending promises settle, so that toasts and flag can be checked afterwards.
  const save = async () => {
    fireEvent.click(screen.getByRole('button', { name: 'Save' }));
    await act(async () => {});
  };
  return { ...tablet, save, isExporting: () => isExporting(tablet) };
}

test('the board that was chosen is saved under the name as it is being typed', async () => {
  // Never settles, which keeps the export going and the flag set until the end of the test.
  const exported = exportToApp().mockReturnValue(new Promise(() => {}));
  const { store, save, takeTexts, isExporting } = await openDialog('Plan 1.2');
  expect(await takeTexts()).toEqual([
    'Characters that files can’t have in their names are replaced',
  ]);
  const name = screen.getByRole('textbox', { name: 'File name' });
  expect(name).toHaveProperty('value', 'Plan 1_2');

  fireEvent.click(screen.getByRole('button', { name: 'Change the file name' }));
  // Colon and question mark both go, but the toast names just the first. The outer blanks stay
  // while typing and are trimmed on saving.
  fireEvent.change(name, { target: { value: ' Plan: b? ' } });
  expect(name).toHaveProperty('value', ' Plan b ');
  expect(await takeTexts()).toEqual(['File names can’t have “:”']);

  // Another board is open by the time of saving, yet the call must carry the one chosen before.
  act(() => void store.dispatch(actions.channel.setActiveBoard(board('c', 'Other'))));
  // The input has not been blurred, so the name can only arrive through the submit of the editor.
  await save();
  expect(exported.mock.calls[0]?.slice(0, 3)).toMatchObject([
    'onedrive',
    'Plan b.pdf',
    { boardId: 'b' },
  ]);
  expect(isExporting()).toBe(true);
});

test.each([
  { how: 'failed', error: new Error('no'), texts: ['Couldn’t save the PDF'] },
  { how: 'refused', error: fullBox, texts: ['Box is full'] },
  { how: 'cancelled', error: Object.assign(new TaskError(), { isCanceled: true }), texts: [] },
])('another export can begin after a $how one', async ({ error, texts }) => {
  vi.spyOn(Log, 'error').mockReturnValue();
  exportToApp().mockRejectedValue(error);
  const { save, takeTexts, isExporting } = await openDialog('');
  await save();
  expect(await takeTexts()).toEqual(['Saving “Untitled.pdf”…', ...texts]);
  expect(isExporting()).toBe(false);
});
