/*
 * Checks which actions a board offers and what happens when one is run. The offers come as groups
 * of ids, which depend on the board and on the channel the user is in. Running takes an id and a
 * board, and the tests look for its effect in the requests, the store, the messages or the prompt
 * to sign in.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import {
  actions,
  type BoardInfo,
  type ChannelInfo,
  IdleBoard,
  mockUser,
  type UserTypes,
} from '#core';
import { atWork } from '../../testing/at-work';
import { type BoardActionId, useBoardActions, useRunBoardAction } from './board-actions';

const { auth, channel } = actions;

afterEach(cleanup);

/**
 * One folder of the user's own and one made by somebody else; both are places a board can be moved
 * to.
 */
const folders: ChannelInfo[] = [
  { channelId: 'Plans', name: 'Plans', type: 'folder', isCreator: true, shareType: 'private' },
  { channelId: 'Ours', name: 'Ours', type: 'folder', isCreator: false },
];
const signIn = (userType: UserTypes = 'normal') =>
  auth.setAuthDone({ accessToken: '', sessionKey: '', user: { ...mockUser, userType } });
const home = (at: string) => atWork(signIn(), channel.setChannels(folders, at));
const mine = { ...IdleBoard, boardId: 'b', isOwner: true };
/**
 * Differs from `mine` only in owner and permission, so a change in the offers comes from those
 * two.
 */
const others = { ...mine, isOwner: false, sharedPermission: 'read' } as const;

// Order counts, among the groups and within them. A star turns `star` into `unstar`, and a folder
// adds `moveOut`.
test.each<[string, string, BoardInfo, string]>([
  ['my board', 'smart.PRIVATE_BOARDS', mine, 'star move duplicate rename | delete'],
  [
    'my board in a folder',
    'smart.RECENT',
    { ...mine, isStarred: true, folderId: 'Plans' },
    'unstar move moveOut duplicate rename | delete',
  ],
  ['somebody else’s', 'smart.SHARED_WITH_ME', others, 'star duplicate | remove'],
  [
    'one in the trash',
    'smart.DELETED_BOARDS',
    { ...mine, isDeleted: true },
    'restore | hardDelete',
  ],
  [
    'my template',
    'smart.TEMPLATES',
    { ...mine, boardType: 'template' },
    'previewTemplate | renameTemplate editTemplate duplicateTemplate | deleteTemplate',
  ],
  [
    'a public template',
    'smart.TEMPLATES',
    { ...others, boardType: 'template' },
    'previewTemplate | duplicateTemplate',
  ],
])('what can be done with %s', async (_what, at, board, offered) => {
  const { use } = await home(at);
  const groups = use(() => useBoardActions(board));
  // Joined into one string, so two groups read as `star duplicate | remove`.
  expect(groups.map((ids) => ids.join(' ')).join(' | ')).toBe(offered);
});

// The columns are the action, the fields of its board, the button that confirms it and the work
// that follows.
test.each<[BoardActionId, Partial<BoardInfo>, string, string]>([
  ['delete', {}, 'Delete', 'SAGA_DELETE_BOARDS'],
  ['deleteTemplate', {}, 'Delete', 'SAGA_DELETE_BOARDS'],
  ['moveOut', { folderId: 'Ours' }, 'Move', 'SAGA_MOVE_OUT_FROM_FOLDER'],
])('%s asks first', async (id, fields, answer, work) => {
  const board = { ...mine, ...fields };
  const { store, started, draw, use } = await home('smart.PRIVATE_BOARDS');
  store.dispatch(channel.setBoards([board]));
  // Draws no content of its own; the dialog with the button must appear around it.
  draw(null);
  const run = use(useRunBoardAction);
  act(() => run(id, board));
  // The work may begin only with the click below.
  expect(started).toEqual([]);
  fireEvent.click(screen.getByRole('button', { name: answer }));
  expect(started).toMatchObject([{ type: work }]);
});

test('a board is moved by the dialog for that, if there is anywhere to go', async () => {
  const { store, use, takeTexts } = await home('smart.PRIVATE_BOARDS');
  const run = use(useRunBoardAction);
  run('move', mine);
  // The action moves nothing by itself: it selects the board and opens the dialog, which needs
  // that selection.
  expect(store.getState().channel.selectedBoardIds).toEqual(['b']);
  expect(store.getState().ui.moveBoardsModalInfo.visible).toBe(true);

  // With both folders gone the same action gives a message instead.
  store.dispatch(channel.deleteChannels(['Plans', 'Ours']));
  run('move', mine);
  expect(await takeTexts()).toEqual(['There’s no folder to move to. Create one first.']);
});

test('whoever has no account is asked to sign in, and nothing else happens', async () => {
  const { store, started, use } = await home('smart.PRIVATE_BOARDS');
  store.dispatch(signIn('mobile'));
  // Taken after the sign-in, to show that no action has touched selection, boards or folders.
  const before = store.getState().channel;
  for (const id of ['move', 'rename', 'editTemplate', 'remove', 'moveOut'] as const) {
    // Hidden again each time, so that every action has to bring up the prompt itself.
    store.dispatch(actions.ui.setLoginModalVisible(false));
    use(useRunBoardAction)(id, mine);
    expect(store.getState().ui.loginModalVisible).toBe(true);
  }
  expect([started, store.getState().channel]).toEqual([[], before]);
});
