/*
 * Follows canvases that change their place: one made from a PDF, which ends up on the service
 * wherever it was begun, and one that is taken from the service to a drive and put back from a
 * second tablet. The PDF cases and the other test share one service but sign in as different
 * people, which keeps their boards apart.
 */
import { act, waitFor } from '@testing-library/react';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type RunningService, startService } from '../../../../service';
import { pdfOf } from '../../../../service/testing/pdf-of';
import { press, startWholeTablet } from '../../testing/whole-tablet';
import { everywhere, find, makeFolder, newCanvas, openBoard, panel, setView } from './testing';

let service: RunningService;
beforeAll(async () => {
  // Port 0 has the system pick a free one.
  service = await startService({ port: 0, quiet: true });
});
afterAll(() => service.close());

test.each(everywhere)(
  'a canvas from a PDF that is made on %s is found on the service',
  async (source) => {
    const of = { service, email: 'ben@places.example', source };
    const tablet = await startWholeTablet({ ...of, device: 'pdf' });
    const { core, files, installModules, dispatch } = tablet;
    await files.write('/cache/plan.pdf', pdfOf([[300, 200]]));
    installModules({
      FileModule: { selectFileToCreate: async () => ({ type: 'pdf', path: '/cache/plan.pdf' }) },
    });
    const folder = await makeFolder(tablet, 'Plans');
    await act(async () => void dispatch(core.actions.channel.setActiveChannelId(folder.channelId)));
    // Remembered to show that the import may change the place but not whether the home screen is
    // visible.
    const { homeVisible } = tablet.state.ui;

    await newCanvas('Presentations')(tablet);
    await press('Import PDF');
    await tablet.rest();
    // Away from the service the open board has no id until the user agrees to the upload; on the
    // service there is nothing to ask.
    if (source !== 'plim') {
      expect(openBoard(tablet).boardId).toBe('');
      await press('Upload');
    }
    await waitFor(() => expect(openBoard(tablet)).toMatchObject({ source: 'plim', pageCount: 1 }));
    await tablet.rest();
    const { boardId } = openBoard(tablet);
    const { channel, ui, source: shown } = tablet.state;
    expect([shown.source, ui.homeVisible]).toEqual(['plim', homeVisible]);
    expect(channel.boards.map((board) => board.boardId)).toContain(boardId);
    expect(tablet.state.quill.pages).toHaveLength(1);
    tablet.stop();
  },
);

test('a canvas of a size goes to a drive with its frames, and comes back with them', {
  timeout: 60_000,
}, async () => {
  const of = { service, email: 'ada@places.example' };
  const tablet = await startWholeTablet({ ...of, source: 'plim', device: 'one' });
  await newCanvas('Blank')(tablet);
  await press('A4');
  await waitFor(() => expect(openBoard(tablet).boardId).toBeTruthy());
  await tablet.rest();
  await panel(tablet, 'presentation');
  await press('Add a frame');
  await setView(tablet);
  await tablet.rest();
  const a4 = { restrictedType: 'fixed', restrictedWidth: 2480, restrictedHeight: 3508 };
  expect(openBoard(tablet)).toMatchObject({ source: 'plim', ...a4 });

  tablet.dispatch(tablet.core.actions.ui.setSyncStatus('normal'));
  const { takeOffline } = await import('../../canvas/offline/take-offline');
  await act(() => takeOffline(tablet.store, 'dropbox'));
  await tablet.save();
  expect(openBoard(tablet)).toMatchObject({ source: 'dropbox', ...a4 });
  // Read after the move, since the second tablet looks for the board by the id it has on the
  // drive.
  const { boardId } = openBoard(tablet);
  tablet.stop();

  const other = await startWholeTablet({ ...of, source: 'dropbox', device: 'two' });
  other.show(null);
  // Besides looking the board up, find opens it, which makes it the one that putOnline is given
  // below.
  expect((await find(other, boardId)).board).toMatchObject(a4);
  act(() => other.dispatch(other.core.actions.ui.setHomeVisible(false)));
  const { putOnline } = await import('../../canvas/offline/put-online');
  await act(() => putOnline(other.store, openBoard(other)));
  await other.rest();
  expect(openBoard(other)).toMatchObject({ source: 'plim', ...a4 });
  // A single frame was added by hand, yet two are expected, the same count as in the frame row of
  // the shared table.
  await waitFor(() => expect(other.state.quill.frames[0]?.frames).toHaveLength(2));
  other.stop();
});
