/*
 * Checks against a running service how the accounts of a cloud drive are kept apart: work that
 * could not be sent goes only to the account it was made in, and a refused consent is asked for
 * again when the user acts on purpose. Each test starts a service and a tablet of its own, and
 * brings about the trouble through the service's tools, as a cut connection or a withdrawn
 * consent.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { startService } from '../../../../service';
import { devTool } from '../../../../service/testing/dev-tool';
import { press, startWholeTablet } from '../../testing/whole-tablet';
import { find, makeFolder, newCanvas, openBoard } from './testing';

test('what is not sent yet waits for its own account of a drive, and no other one gets it', {
  timeout: 120_000,
}, async () => {
  const service = await startService({ port: 0, quiet: true });
  const of = { service, email: 'ada@places.example', source: 'dropbox' } as const;
  const tablet = await startWholeTablet({ ...of, device: 'accounts' });
  const { core, dispatch } = tablet;
  const { useUnsentLookWatcher, useUnsentWorkWatcher } = await import('../../watchers/unsent-work');
  const { channelId } = await makeFolder(tablet, 'Plans');
  await act(async () => void dispatch(core.actions.channel.setActiveChannelId(channelId)));
  await newCanvas('Blank')(tablet);
  await press('A4');
  await waitFor(() => expect(openBoard(tablet).boardId).toBeTruthy());
  await tablet.save();
  const { boardId } = openBoard(tablet);

  const { useChangeLook } = await import('../../boards/settings/board-look');
  const errors = vi.spyOn(core.Log, 'error').mockReturnValue();
  // From here on requests to the drive fail, so the new colour and the second page stay behind on
  // the tablet as unsent.
  const fault = await devTool(service, 'faults', { kind: 'cut', path: '/drives/*' });
  const changeLook = tablet.use(useChangeLook);
  await act(async () => changeLook({ backgroundColor: '#123456' }));
  await act(async () => void (await core.getApi('dropbox').createPage({ boardId })));
  await tablet.rest();
  await fetch(`${service.url}/dev-tools/faults/${fault.id}`, { method: 'DELETE' });
  errors.mockRestore();

  await tablet.changeAccount('dropbox', 'ada+private@places.example');
  // The watchers that send what is left are mounted only under the wrong account, so their first
  // attempt would land there if accounts were mixed up.
  tablet.use(useUnsentWorkWatcher);
  tablet.use(useUnsentLookWatcher);
  // Real time, in which the watchers could send something; the empty list then shows that nothing
  // came.
  await new Promise((resolve) => setTimeout(resolve, 12_000));
  await tablet.rest();
  const listAll = async () =>
    (await core.getApi('dropbox').listBoards({ channelId: 'smart.ALL_BOARDS' })).boards;
  expect(await listAll()).toEqual([]);

  await tablet.changeAccount('dropbox', 'ada@places.example');
  await tablet.save();
  expect(await listAll()).toMatchObject([{ boardId, isDeleted: false, folderId: channelId }]);
  tablet.stop();

  // Another device has none of the first one's storage, so the colour and both pages can only come
  // from the drive.
  const other = await startWholeTablet({ ...of, device: 'other' });
  other.show(null);
  const { board, pages } = await find(other, boardId);
  expect([board?.backgroundColor, pages.length]).toEqual(['#123456', 2]);
  other.stop();
  service.close();
});

test('who has refused a drive is asked again on purpose, and may give it another account', {
  timeout: 120_000,
}, async () => {
  const service = await startService({ port: 0, quiet: true });
  const email = 'ada@places.example';
  const of = { service, email, source: 'onedrive', device: 'consent' } as const;
  const tablet = await startWholeTablet(of);
  const { useDriveAccountWatcher } = await import('../../watchers/drive-account');
  const { core, dispatch, consent } = tablet;
  tablet.show(null);
  tablet.use(useDriveAccountWatcher);
  vi.spyOn(core.Log, 'error').mockReturnValue();
  // Counts the consent pages that one piece of work opens, from zero each time and after
  // everything has come to rest.
  const pagesFor = async (work: () => unknown) => {
    consent.pages = 0;
    await act(async () => void (await work()));
    await tablet.rest();
    return consent.pages;
  };
  const list = () => dispatch(core.actions.channel.sagaLoadBoards());
  const make = () => core.getApi('onedrive').createBoard({ boardName: 'Garden' });
  const names = () => tablet.state.channel.boards.map(({ boardName }) => boardName);

  await devTool(service, 'withdrawals', { email, app: 'onedrive' });
  consent.isRefused = true;
  const folders = () => core.getApi('onedrive').listFolders({});
  // Listing folders asks once and then respects the refusal, 1 and then 0. Making a canvas or
  // choosing the place is done on purpose and asks again.
  expect(await pagesFor(() => folders().catch(() => {}))).toBe(1);
  expect(await pagesFor(() => folders().catch(() => {}))).toBe(0);
  expect(await pagesFor(() => make().catch(() => {}))).toBe(1);
  expect(await pagesFor(() => tablet.choosePlace('onedrive'))).toBe(1);
  consent.isRefused = false;
  expect(await pagesFor(make)).toBe(1);
  await pagesFor(list);
  expect(names()).toEqual(['Garden']);

  // With consent withdrawn again the next request opens the page, which this time is answered with
  // the other account. The boards of the first one then leave the list before the test asks for a
  // new listing.
  consent.account = 'ada+private@places.example';
  await devTool(service, 'withdrawals', { email, app: 'onedrive' });
  await pagesFor(() => folders().catch(() => {}));
  await waitFor(() => expect(names()).toEqual([]));
  await pagesFor(make);
  await pagesFor(list);
  expect(names()).toEqual(['Garden']);
  expect(tablet.state.auth.connectedApps).toMatchObject([{ email: consent.account }]);
  tablet.stop();
  service.close();
});
