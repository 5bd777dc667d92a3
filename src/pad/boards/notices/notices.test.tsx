/*
 * Checks the notices by what the user reads: the heading, the explanation and the buttons. The
 * first tests draw a modal and then change the store or emit an event, as the modals watch those.
 * The later ones call the `confirm…` functions, which open a dialog themselves, and so draw
 * nothing of their own. Store changes run inside `act`, so that the effects which hide a notice
 * have run before the heading is read.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import {
  type AppAction,
  actions,
  type BoardInfo,
  type ChannelInfo,
  EventBus,
  EventNames,
  IdleBoard,
  mockTeam,
  mockUser,
} from '#core';
import { hideModals } from '../../kit';
import { atWork } from '../../testing/at-work';
import {
  BoardDeletedModal,
  BoardNoAccessModal,
  confirmDeletion,
  confirmMove,
  confirmShareRemoval,
  DeleteFolderModal,
} from '.';

const { auth, channel, source, team, ui } = actions;

afterEach(cleanup);

/**
 * Gives undefined when no heading is there, which the tests take to mean that no notice is shown.
 */
const title = () => screen.queryByRole('heading')?.textContent;
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
const shared: BoardInfo = { ...IdleBoard, boardId: 'b', boardName: 'Plan' };

const signIn = (userId: string) =>
  auth.setAuthDone({ accessToken: '', sessionKey: '', user: { ...mockUser, userId } });

// Goes through one notice in four stages: home in front, board in front, another board opened,
// another user signed in. The stages build on each other's state, so their order matters.
test('whoever has a deleted board before their eyes is told, and goes home', async () => {
  const { store, draw } = await atWork(signIn('me'), channel.setActiveBoard(shared));
  draw(<BoardDeletedModal />);
  const tell = () => act(() => void EventBus.default.emit(EventNames.DELETE_BOARDS_NOW));
  // Told while home still covers the board, the user has nothing before their eyes, so no notice
  // is expected.
  tell();
  expect(title()).toBeUndefined();

  act(() => void store.dispatch(ui.setHomeVisible(false)));
  tell();
  // Escape must not dismiss this notice: the heading is still there afterwards, and the button is
  // the way out.
  fireEvent.keyDown(document, { key: 'Escape' });
  expect(title()).toBe('This canvas is gone');
  press('Back to the canvases');
  expect(title()).toBeUndefined();
  expect(store.getState().ui.homeVisible).toBe(true);
  expect(store.getState().channel.activeBoard.boardId).toBe('');

  // Going home has set `homeVisible` to true, so it is turned off again before the next event can
  // show anything.
  act(() => void store.dispatch(ui.setHomeVisible(false)));
  tell();
  // The notice belongs to the board that was open, so opening `next` has to take it down.
  act(() => void store.dispatch(channel.setActiveBoard({ ...shared, boardId: 'next' })));
  expect(title()).toBeUndefined();

  // The notice comes up again for `next`, this time to see that a change of user hides it.
  tell();
  act(() => void store.dispatch(signIn('another')));
  expect(title()).toBeUndefined();
});

// The three kept boards differ from the lost one in a single field each, so a failing row points
// to the condition that broke.
test.each<[string, Partial<BoardInfo>, boolean]>([
  ['nobody shares', {}, true],
  ['is the own', { isOwner: true }, false],
  ['lies on the device', { source: 'local' }, false],
  ['is shared', { sharedPermission: 'read' }, false],
])('an open board that %s', async (_what, fields, isLost) => {
  const { store, draw } = await atWork(
    signIn('me'),
    channel.setActiveBoard({ ...shared, ...fields }),
  );
  draw(<BoardNoAccessModal />);
  // Even the lost board gives no notice as long as home is in front.
  expect(title()).toBeUndefined();
  act(() => void store.dispatch(ui.setHomeVisible(false)));
  expect(title()).toBe(isLost ? 'You can’t see this canvas' : undefined);
});

// Follows a single board through the arrival, addition and removal of its folder. The verdict has
// to be drawn anew on each change of the channels, not once when the board opens.
test('a board whose folder becomes known later is not lost, nor is one that is opened next', async () => {
  const inFolder = { ...shared, folderId: 'Plans' };
  const plans = folder('Plans', { teamId: 'team.1', shareType: 'team_edit' });
  // The channels are marked as pending first: while the folders are still on their way, a missing
  // one proves nothing, so no notice may show.
  const { store, draw } = await atWork(
    signIn('me'),
    channel.setChannelsPending(),
    channel.setActiveBoard(inFolder),
    ui.setHomeVisible(false),
  );
  const change = (action: AppAction) => act(() => void store.dispatch(action));
  draw(<BoardNoAccessModal />);
  expect(title()).toBeUndefined();
  // The list has now arrived without “Plans”, so the board counts as lost.
  change(channel.setChannels([], 'smart.PRIVATE_BOARDS'));
  expect(title()).toBe('You can’t see this canvas');
  change(channel.addChannels([plans]));
  expect(title()).toBeUndefined();

  change(channel.deleteChannels(['Plans']));
  expect(title()).toBe('You can’t see this canvas');
  // An own board needs no folder, so the notice goes although “Plans” is still missing.
  change(channel.setActiveBoard({ ...shared, boardId: 'own', isOwner: true }));
  expect(title()).toBeUndefined();
});

const folder = (name: string, fields: Partial<ChannelInfo> = {}): ChannelInfo => ({
  channelId: name,
  name,
  type: 'folder',
  ...fields,
});

test('a folder is deleted once that is confirmed', async () => {
  const { store, started, draw } = await atWork();
  draw(<DeleteFolderModal />);
  const ask = (asked: ChannelInfo) =>
    act(() => void store.dispatch(ui.setDeleteFolderModal(true, asked)));
  // A folder of a team comes without the second explanation, which is recognised by the word
  // “itself”.
  ask(folder('Plans', { teamId: 'team.1' }));
  expect(title()).toBe('Delete “Plans”?');
  expect(screen.queryByText(/itself/)).toBeNull();
  press('Close');
  // Closing must start no deletion; `started` holds what was set going.
  expect(started).toEqual([]);

  ask(folder('Mine'));
  expect(screen.queryByText(/itself/)).not.toBeNull();
  // Only the service has a trash.
  act(() => void store.dispatch(source.setSource('local')));
  // The question about “Mine” is still open while the source changes, so its text has to follow
  // the store.
  expect(screen.queryByText(/trash|itself/)).toBeNull();
  press('Delete');
  // Lets pending promises settle, so that the deletion has been started and the modal closed
  // before both are checked.
  await act(async () => {});
  expect(started).toMatchObject([{ folderIds: ['Mine'], teamId: '' }]);
  expect(store.getState().ui.deleteFolderModalInfo.visible).toBe(false);
});

const onConfirm = () => {};
const [from, to] = [folder('Plans'), folder('Sketches')];
/**
 * Differs from `shared` by the flag alone, which turns the question into one about deleting for
 * good.
 */
const trashed = { ...shared, isDeleted: true };
/**
 * The empty name makes the text fall back to “Untitled”.
 */
const template = { ...shared, boardType: 'template', boardName: '' } as const;

// The board lies in `team.1` both times. In the first row the user is a guest there; in the second
// their one team is `team.2`, so the board's team isn't among theirs.
test.each([
  ['guests of a workspace', 'team.1'],
  ['those who have left it', 'team.2'],
])('%s are promised no trash, which they see none of', async (_, teamId) => {
  const guest = { ...mockTeam, teamId, isWorkspace: true, role: 'guest' } as const;
  const { draw } = await atWork(team.setTeams([guest]));
  draw(null);
  act(() => confirmDeletion({ boards: [{ ...shared, teamId: 'team.1' }], onConfirm }));
  expect(screen.queryByText(/^“Plan” can’t be brought back here/)).not.toBeNull();
  act(hideModals);
});

// Each row holds the call that asks, the exact heading and a pattern for the explanation. The
// moves cover folder to folder, into a folder and out of one; the same board given twice counts as
// 2.
test.each<[() => void, string, RegExp]>([
  [
    () => confirmMove({ from, to, boards: [shared], onConfirm }),
    'Move the canvas to “Sketches”?',
    /^Everyone .* only through its old folder/,
  ],
  [
    () => confirmMove({ to, boards: [shared, shared], onConfirm }),
    'Move 2 canvases to “Sketches”?',
    /Everyone/,
  ],
  [
    () => confirmMove({ from, boards: [shared], onConfirm }),
    'Move the canvas out of “Plans”?',
    /only through “Plans” lose access/,
  ],
  [
    () => confirmDeletion({ boards: [shared], onConfirm }),
    'Delete the canvas?',
    /“Plan” goes to the trash/,
  ],
  [
    () => confirmDeletion({ boards: [{ ...shared, source: 'google' }], onConfirm }),
    'Delete the canvas?',
    /^“Plan” can’t be brought back here/,
  ],
  [
    () => confirmDeletion({ boards: [trashed], onConfirm }),
    'Delete the canvas for good?',
    /“Plan” can’t be brought back/,
  ],
  [
    () => confirmDeletion({ boards: [template], onConfirm }),
    'Delete the template for good?',
    /“Untitled” goes for everyone/,
  ],
  [
    () => confirmShareRemoval({ isSelf: true, isFolderSharing: true, from, onConfirm }),
    'Leave “Plans”?',
    /Your canvases in it come back to you/,
  ],
  [
    () =>
      confirmShareRemoval({
        user: { displayName: 'Ada' },
        isFolderSharing: true,
        from: { ...from, teamId: 'team.1' },
        onConfirm,
      }),
    'Remove Ada from “Plans”?',
    /Their canvases stay in it/,
  ],
  [
    () => confirmShareRemoval({ user: { displayName: 'Ada' }, from: shared, onConfirm }),
    'Remove Ada from “Plan”?',
    /^Ada won’t .* unless/,
  ],
])('question %#', async (ask, question, explanation) => {
  const { store, draw } = await atWork();
  draw(null);
  act(ask);
  expect(title()).toBe(question);
  expect(screen.queryByText(explanation)).not.toBeNull();
  // A change of home's visibility closes the question about sharing by itself. `hideModals` then
  // puts away those that don't listen to it, so that the next row starts with none open.
  act(() => void store.dispatch(ui.setHomeVisible(false)));
  act(hideModals);
});
