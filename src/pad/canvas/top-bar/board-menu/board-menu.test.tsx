/*
 * Drives the board menus through a test store and checks what they offer, what they disable and
 * what choosing an item sets going. The first table fixes the items for different rights and
 * sources of a board. The later tests follow a canvas made from a template, from the tap to the
 * entries in tablet.started, with a user who stays, moves on or signs out meanwhile. Native
 * modules are replaced through installModules, so a test decides what they answer.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import {
  type AppAction,
  actions,
  type BoardInfo,
  EventBus,
  EventNames,
  IdleBoard,
  mockUser,
} from '#core';
import { installModules } from '../../../../../host/testing';
import { ToastStack } from '../../../kit';
import { atWork } from '../../../testing/at-work';
import { CanvasMenu, TemplateCanvasMenu } from '.';

afterEach(cleanup);

const { auth, channel, source, ui } = actions;
const signedIn = auth.setAuthDone({
  accessToken: '',
  sessionKey: '',
  user: { ...mockUser, userType: 'normal' },
});
const own = { isOwner: true, sharedPermission: 'write' } as const;
/**
 * The labels stand in menu order and without spaces after the commas, because textsOf joins them
 * that way.
 */
const always = 'New canvas,Join a canvas,Star,Rename';
const rest = 'Export as PDF,Save to a cloud drive,Clear this page';

// A row holds the kind of board, the fields that differ, the actions dispatched after the board is
// set, the labels expected and those among them that are disabled. With read permission, for
// example, Rename and Clear this page stay in the menu but can't be chosen.
test.each<[string, Partial<BoardInfo>, AppAction[], string, string]>([
  ['of the user', own, [signedIn], `${always},Take offline,${rest},Delete`, ''],
  ['that others share', { sharedPermission: 'write' }, [signedIn], `${always},${rest}`, ''],
  [
    'that others let the user see',
    { sharedPermission: 'read' },
    [signedIn],
    `${always},${rest}`,
    'Rename,Clear this page',
  ],
  [
    'on the device',
    { ...own, boardId: 'OFFLINE__b', source: 'local' },
    [signedIn, source.setSource('local')],
    `${always},${rest},Delete`,
    'Export as PDF,Save to a cloud drive',
  ],
  [
    'that is being exported',
    own,
    [signedIn, ui.setExportingPDF(true)],
    `${always},Take offline,${rest},Delete`,
    'Export as PDF,Save to a cloud drive',
  ],
])('the menu of a board %s', async (_what, fields, made, offered, disabled) => {
  // The fields of the row come last, so the board on the device replaces the id b with its own.
  const board = { ...IdleBoard, boardId: 'b', boardName: 'Plan', ...fields };
  const { draw } = await atWork(channel.setActiveBoard(board), ...made);
  draw(<CanvasMenu />);
  fireEvent.click(screen.getByRole('button', { name: 'Plan' }));
  const items = await screen.findAllByRole('menuitem');
  // The hint is part of the item's text content, so it is cut out to leave the bare label.
  const textsOf = (shown: HTMLElement[]) =>
    shown.map((item) => item.textContent?.replace('Only you will have it', '')).join();
  expect(textsOf(items)).toBe(offered);
  // An item counts as disabled by either sign, the ARIA state or the plain attribute.
  expect(
    textsOf(items.filter((item) => item.ariaDisabled === 'true' || item.hasAttribute('disabled'))),
  ).toBe(disabled);
});

// A row gives what happens during the wait, the canvases that may have begun by the end, and the
// last status text.
test.each<[string, (tablet: Awaited<ReturnType<typeof atWork>>) => unknown, unknown[], string]>([
  ['all that was just drawn on its template', () => {}, [{ boardId: 'b' }], ''],
  [
    'nothing once its user is on another one',
    ({ store }) => store.dispatch(channel.setActiveBoard({ ...IdleBoard, boardId: 'other' })),
    [],
    'Couldn’t create a canvas from the template. Please try again.',
  ],
  ['nothing once its user has left', ({ store }) => store.dispatch(auth.setAuthIdle()), [], ''],
])('a canvas begins with %s', async (_what, goOn, begun, text) => {
  const board = { ...IdleBoard, boardId: 'b', boardName: 'Plan' };
  const tablet = await atWork(channel.setActiveBoard(board), signedIn);
  // The mock reads this variable at every call, so the test can hold the new canvas back and
  // release it later.
  let isUnsent = true;
  const hasUnsentSteps = vi.fn(async () => isUnsent);
  installModules({ OfflineModule: { hasUnsentSteps } });
  tablet.draw(
    <>
      <TemplateCanvasMenu />
      <ToastStack />
    </>,
  );
  // The second round chooses the item again while the first is still waiting. The first row
  // expects one canvas all the same.
  for (const _tap of [1, 2]) {
    fireEvent.click(screen.getByRole('button', { name: 'Plan' }));
    fireEvent.click(await screen.findByRole('menuitem', { name: /from/ }));
  }
  const told = () => screen.getByRole('status').textContent;
  await vi.waitFor(() => expect(told()).toBe('Creating the canvas…'));
  // Nothing may begin while steps are unsent, or the new canvas would lack what was just drawn.
  expect(tablet.started).toEqual([]);
  // The user moves on before the steps count as sent, so the waiting work finds the changed state
  // when it resumes. The real pause gives it time to ask again.
  await act(async () => {
    goOn(tablet);
    isUnsent = false;
    await new Promise((resolve) => setTimeout(resolve, 300));
  });
  // Arrays must also agree in length here, so a second canvas would fail the test.
  expect(tablet.started).toMatchObject(begun);
  await vi.waitFor(() => expect(told()).toBe(text));
});

test('a file that is being shared is not left to whoever signs in next', async () => {
  const board = { ...IdleBoard, boardId: 'b', boardName: 'Plan' };
  const tablet = await atWork(channel.setActiveBoard(board), signedIn);
  const dismissTopShareController = vi.fn();
  installModules({ PadTool: { dismissTopShareController } });
  tablet.draw(<CanvasMenu />);
  // Calls made while drawing are forgotten, so the count below belongs to the event alone.
  dismissTopShareController.mockClear();
  EventBus.default.emit(EventNames.SIGN_IN_ENDED);
  expect(dismissTopShareController).toHaveBeenCalledOnce();
});

test('only one canvas begins with a template, however often that is chosen meanwhile', async () => {
  const board = { ...IdleBoard, boardId: 'slow', boardName: 'Plan' };
  const tablet = await atWork(channel.setActiveBoard(board), signedIn);
  installModules({ OfflineModule: {} });
  // The service is slow.
  tablet.work.outcome = undefined;
  tablet.draw(<TemplateCanvasMenu />);
  // Each round waits for the one entry, so the second choice is made after the first request has
  // started.
  for (const _tap of [1, 2]) {
    fireEvent.click(screen.getByRole('button', { name: 'Plan' }));
    fireEvent.click(await screen.findByRole('menuitem', { name: /from/ }));
    await vi.waitFor(() => expect(tablet.started).toHaveLength(1));
  }
  await tablet.takeTexts();
  // The wait in the loop is already met by the first request and would miss a late second one,
  // hence this last count.
  expect(tablet.started).toHaveLength(1);
});
