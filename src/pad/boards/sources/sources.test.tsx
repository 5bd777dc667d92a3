/*
 * Chooses places through the handler of the hook, with the set-up of drives replaced by a spy, and
 * then reads the source from the store. The tests settle the set-up by hand or count its calls,
 * which covers late answers, the reuse of a drive and its renewal. The last one draws the modal
 * for unsaved changes and confirms it.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import {
  actions,
  type BoardSource,
  Box,
  EventBus,
  GoogleDrive,
  IdleBoard,
  type NetDriveInterface,
  netDriveApi,
  TokenSource,
} from '#core';
import { atWork } from '../../testing/at-work';
import { UnsavedBoardModal } from './unsaved-board-modal';
import { useUpdateSourceHandler } from './update-source';

const tokens = new TokenSource(async () => ({ accessToken: '', expiry: 0 }));
const made = {
  google: () => new GoogleDrive(tokens, { provider: 'google' }),
  box: () => new Box(tokens, { provider: 'box' }),
};

const setUp = vi.spyOn(netDriveApi, 'netDriveSetup');
// The void matters: mockReset returns the spy, and Vitest would call a function returned from this
// hook as a clean-up.
beforeEach(() => void setUp.mockReset());

async function openHome() {
  const { store, use, takeTexts } = await atWork();
  const { updateSourceHandler: choose } = use(useUpdateSourceHandler);
  return { choose, takeTexts, source: (): BoardSource => store.getState().source.source };
}

test('the place that is chosen last is shown, however late a drive is ready', async () => {
  const { choose, takeTexts, source } = await openHome();
  const answers: ((drive: NetDriveInterface) => void)[] = [];
  const failures: ((error: unknown) => void)[] = [];
  setUp.mockImplementation(
    () =>
      new Promise((resolve, reject) => {
        answers.push(resolve);
        failures.push(reject);
      }),
  );
  // Both choices get as far as the pending set-up here, so index 0 belongs to Box and index 1 to
  // Google below.
  const [box, google] = [choose('box'), choose('google')];
  await choose('local');
  answers[0]?.(made.box());
  failures[1]?.('no network');
  await Promise.all([box, google]);
  expect(source()).toBe('local');
  expect(await takeTexts()).toEqual([]);
});

// Registered drives outlive a test, as their map belongs to the module. Google failed above and so
// isn't registered yet, which is why one call is expected here.
test('a drive is set up once, and anew after another consent', async () => {
  const { choose, source } = await openHome();
  setUp.mockImplementation(async () => made.google());
  await choose('google');
  await choose('plim');
  await choose('google');
  expect([source(), setUp.mock.calls.length]).toEqual(['google', 1]);
  // After this event findDrive passes over the registered drive, so the next choice makes the
  // second call.
  EventBus.default.emit('ff:app_authed', { provider: 'google' });
  await choose('google');
  expect(setUp).toHaveBeenCalledTimes(2);
});

test('whoever leaves a board with unsaved changes is told so, and may go on', async () => {
  const go = vi.fn();
  const { store, draw } = await atWork(
    actions.channel.setActiveBoard({ ...IdleBoard, boardId: 'b', source: 'box' }),
    actions.ui.setConfirmDiscardVisible(true, go),
  );
  draw(<UnsavedBoardModal />);
  expect(await screen.findByText(/haven’t reached Box yet/)).toBeTruthy();
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Continue' })));
  expect(go).toHaveBeenCalledOnce();
  expect(store.getState().ui.confirmDiscardModal.visible).toBe(false);
});
