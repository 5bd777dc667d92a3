/*
 * Checks what the actions on boards and folders start, tell the user and leave in the store. Each
 * test builds a tablet with `home`, gets most of its acts through `use` and calls them. The tablet
 * records requested work in `started`, answers it with `work.outcome`, and hands over the shown
 * messages through `takeTexts`. An outcome has to be set before the act it is meant for. Whatever
 * a test needs beyond two boards, two folders and a user with an account, it passes to `home` or
 * dispatches later.
 */
import { act, cleanup, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  type AppAction,
  actions,
  addLocalOrDriveApi,
  type BoardInfo,
  type ChannelInfo,
  type FolderMember,
  IdleBoard,
  type LocalOrDriveApi,
  mockTeam,
  mockUser,
  NetStatuses,
  removeLocalOrDriveApi,
  SmartChannels,
  type UserTypes,
} from '#core';
import { fullBox } from '#core/testing/full-drive';
import { installModules } from '../../../../host/testing';
import { ToastStack } from '../../kit';
import { atWork } from '../../testing/at-work';
import { renameBoard } from '../names/rename-board';
import * as deletion from './delete-boards';
import { useDeleteFolder } from './delete-folder';
import { useOnDuplicateBoardClick, useOnDuplicateTemplateClick } from './duplicate-board';
import { useLeaveFolder } from './leave-folder';
import * as moving from './move-boards';
import { useCanNewBoard, useOnNewBoardPress } from './new-board';
import { useOnRecoverBoardsClick } from './recover-boards';
import { useOnStarBoardPress } from './star-board';

const { auth, channel, source, team, ui } = actions;

/**
 * The name is the id unless `fields` says otherwise; the fields come last so that they win.
 */
const board = (boardId: string, fields: Partial<BoardInfo> = {}): BoardInfo => ({
  ...IdleBoard,
  boardId,
  boardName: boardId,
  isOwner: true,
  ...fields,
});
/**
 * `b` has a star to take away and no name, so messages have to call it “Untitled”.
 */
const [a, b] = [board('a'), board('b', { isStarred: true, boardName: '' })];
const folder = (channelId: string, fields: Partial<ChannelInfo> = {}): ChannelInfo => ({
  channelId,
  name: channelId,
  type: 'folder',
  isCreator: true,
  shareType: 'private',
  ...fields,
});
/**
 * Both belong to the user. `Plans` is private and `Sketches` is open to the team, which matters
 * when a move has to be confirmed.
 */
const folders = [folder('Plans'), folder('Sketches', { shareType: 'team_edit' })];

/**
 * The tests vary only the type of the user: `normal` has an account, `mobile` stands for whoever
 * has none.
 */
const signedInAs = (userType: UserTypes) =>
  auth.setAuthDone({ accessToken: '', sessionKey: '', user: { ...mockUser, userType } });

/** A home with the boards `a` and `b`, in a channel. */
const home = (channelId = 'smart.PRIVATE_BOARDS', ...more: AppAction[]) =>
  atWork(
    signedInAs('normal'),
    ui.setNetStatus(NetStatuses.Valid),
    channel.setChannels(folders, 'smart.PRIVATE_BOARDS'),
    channel.setActiveChannelId(channelId),
    channel.setBoards([a, b]),
    ...more,
  );

beforeEach(() => {
  // Many tests provoke failures, whose errors would otherwise fill the output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

type Tablet = Awaited<ReturnType<typeof home>>;

// A row holds the act, the channel it happens in, and the texts for success and failure. The
// channel changes the words: the same hook moves boards to the trash from `smart.PRIVATE_BOARDS`
// but deletes them for good from `smart.DELETED_BOARDS`. The id `gone` belongs to no board, so the
// first row speaks of one canvas, not two. Long names keep their first and last eight characters,
// as in “A name t...be shown”.
test.each<[string, string, (tablet: Tablet) => unknown, string, string]>([
  [
    'deleting one',
    'smart.PRIVATE_BOARDS',
    ({ use }) => use(deletion.useOnDeleteBoardsByIdsPress)(['a', 'gone']),
    'Canvas moved to the trash',
    'Couldn’t delete the canvas',
  ],
  [
    'deleting several from the trash',
    'smart.DELETED_BOARDS',
    ({ use }) => use(deletion.useOnDeleteBoardsByIdsPress)(['a', 'b']),
    '2 canvases deleted for good',
    'Couldn’t delete 2 canvases',
  ],
  [
    'leaving one',
    'smart.SHARED_WITH_ME',
    ({ use }) => use(deletion.useOnDeleteBoardsByBoardsPress)([a]),
    'The canvas is no longer shared with you',
    'Couldn’t remove the canvas',
  ],
  [
    'deleting a template',
    'smart.TEMPLATES',
    ({ use }) => use(deletion.useOnDeleteTemplatesPress)(['a']),
    'Template deleted',
    'Couldn’t delete the template',
  ],
  [
    'duplicating',
    'Plans',
    ({ use }) => use(useOnDuplicateBoardClick)('a'),
    'Canvas duplicated',
    'Couldn’t duplicate the canvas',
  ],
  [
    'duplicating what others share',
    'smart.SHARED_WITH_ME',
    ({ use }) => use(useOnDuplicateBoardClick)('a'),
    'Canvas duplicated to your own canvases',
    'Couldn’t duplicate the canvas',
  ],
  [
    'duplicating a template',
    'smart.TEMPLATES',
    ({ use }) => use(useOnDuplicateTemplateClick)('a'),
    'Template duplicated',
    'Couldn’t duplicate the template',
  ],
  [
    'moving out',
    'Plans',
    ({ use }) => use(moving.useOnMoveOutFromFolderPress)(['a']),
    'Moved out of the folder',
    'Couldn’t move the canvas out of its folder',
  ],
  [
    'starring',
    'smart.RECENT',
    ({ use }) => use(useOnStarBoardPress)(board('A name that is far too long to be shown')),
    '“A name t...be shown” is starred',
    'Couldn’t star “A name t...be shown”',
  ],
  [
    'taking a star',
    'smart.RECENT',
    ({ use }) => use(useOnStarBoardPress)(b),
    '“Untitled” isn’t starred anymore',
    'Couldn’t take the star from “Untitled”',
  ],
  [
    'deleting a folder',
    'Plans',
    ({ use }) => use(useDeleteFolder)(folder('Plans')),
    'Folder deleted',
    'Couldn’t delete “Plans”',
  ],
])('%s in %s tells how it went', async (_what, at, act, done, failed) => {
  const tablet = await home(at);
  act(tablet);
  expect(await tablet.takeTexts()).toEqual([done]);
  // Set only now, so the first act succeeds and the second fails. The texts of the first have been
  // taken by then, which is why the failure is expected alone.
  tablet.work.outcome = { errMsg: 'failed', data: new Error('refused') };
  act(tablet);
  expect(await tablet.takeTexts()).toEqual([failed]);
});

// The first act of each row succeeds and must stay silent; the second fails and must give exactly
// one text.
test.each<[string, (tablet: Tablet) => unknown, string]>([
  [
    'restoring',
    ({ use }) => use(useOnRecoverBoardsClick)(['a', 'b']),
    'Couldn’t restore 2 canvases',
  ],
  ['leaving a folder', ({ use }) => use(useLeaveFolder)(folder('Plans')), 'Couldn’t leave “Plans”'],
])('%s can be seen, and is told of only when it fails', async (_what, act, failed) => {
  const tablet = await home();
  act(tablet);
  expect(await tablet.takeTexts()).toEqual([]);
  tablet.work.outcome = { errMsg: 'failed' };
  act(tablet);
  expect(await tablet.takeTexts()).toEqual([failed]);
});

test('a copy on a drive is told of once it is there', async () => {
  // With a drive as the source the beginning is told as well, so two texts come in this order.
  const { use, takeTexts } = await home('Plans', source.setSource('box'));
  use(useOnDuplicateBoardClick)('a');
  expect(await takeTexts()).toEqual(['Duplicating…', 'Canvas duplicated']);
});

test.each<[string, (tablet: Tablet) => unknown]>([
  ['duplicating', ({ use }) => use(useOnDuplicateBoardClick)('a')],
  ['deleting', ({ use }) => use(deletion.useOnDeleteBoardsByIdsPress)(['a'])],
  ['filing', ({ use }) => use(moving.useOnMoveBoardsHelper)(folder('Plans'))],
  ['moving out', ({ use }) => use(moving.useOnMoveOutFromFolderPress)(['a'])],
  ['starring', ({ use }) => use(useOnStarBoardPress)(a)],
  ['renaming', ({ store }) => renameBoard(store, a, 'New')],
  ['deleting a folder', ({ use }) => use(useDeleteFolder)(folder('Plans'))],
])('%s fails on a full drive with the reason', async (_what, act) => {
  // `a` is selected for the sake of filing, which gets only the folder and moves whatever is
  // selected.
  const tablet = await home('Plans', source.setSource('box'), channel.setSelectedBoardIds(['a']));
  // The full drive is the `cause` of the error, so the message has to be found one level down.
  tablet.work.outcome = { errMsg: 'failed', data: new Error('not saved', { cause: fullBox }) };
  act(tablet);
  // Some acts tell of their beginning first, so only the last text is compared.
  expect((await tablet.takeTexts()).at(-1)).toBe('Box is full');
});

test('the open canvas is duplicated with the picture that is still on its way', async () => {
  const { started, use, takeTexts } = await home('Plans', channel.setActiveBoard(a));
  // As long as this is true the canvas has steps to send, and the duplication has to hold back:
  // the user is told, but `started` stays empty.
  let isUnsent = true;
  installModules({ OfflineModule: { hasUnsentSteps: async () => isUnsent } });
  use(useOnDuplicateBoardClick)('a');
  expect(await takeTexts()).toEqual(['Duplicating…']);
  expect(started).toEqual([]);
  isUnsent = false;
  // The change isn't noticed at once, so the test waits for the request to turn up.
  await vi.waitFor(() => expect(started).toMatchObject([{ boardIds: ['a'] }]));
  expect(await takeTexts()).toEqual(['Canvas duplicated']);
});

test('an open board is closed as soon as its deletion begins, a template when it is gone', async () => {
  const { store, started, use, takeTexts } = await home(
    'smart.RECENT',
    channel.setActiveBoard(a),
    ui.setHomeVisible(false),
  );
  const openBoard = () => store.getState().channel.activeBoard.boardId;
  // Nothing is awaited before the next check, as the board has to be closed by the time the call
  // returns.
  use(deletion.useOnDeleteBoardsByBoards)([a]);
  expect(openBoard()).toBe('');
  await takeTexts();

  // It is open, and the home lists something else.
  store.dispatch(channel.setActiveBoard(board('t', { boardType: 'template' })));
  use(deletion.useOnDeleteTemplatesPress)(['t']);
  // The deletion is still under way here, so the template stays open and the home hidden.
  expect([openBoard(), store.getState().ui.homeVisible]).toEqual(['t', false]);
  await takeTexts();
  expect(store.getState().ui.homeVisible).toBe(true);
  // The home lists `smart.RECENT`, yet each request names the channel its board belongs to:
  // private boards for `a`, templates for `t`.
  expect(started).toMatchObject([
    { channel: SmartChannels.PRIVATE_BOARDS, deleteBoards: [{ boardId: 'a' }] },
    { channel: SmartChannels.TEMPLATES, deleteBoards: [{ boardId: 't' }] },
  ]);
});

test('whoever has no account is asked to sign in', async () => {
  // The extra actions of `home` run last, so this user replaces the one with an account.
  const { store, started, use } = await home('smart.RECENT', signedInAs('mobile'));
  const isAsked = () => store.getState().ui.loginModalVisible;
  for (const act of [
    () => use(deletion.useOnDeleteBoardsByIdsPress)(['a']),
    () => use(deletion.useOnDeleteTemplatesPress)(['a']),
    () => use(useOnDuplicateBoardClick)('a'),
    () => use(moving.useOnMoveOutFromFolderPress)(['a']),
  ]) {
    // Hidden again before each act, or the first prompt would count for all four.
    store.dispatch(ui.setLoginModalVisible(false));
    act();
    expect(isAsked()).toBe(true);
  }
  expect(started).toEqual([]);
});

test('the selected boards go into a folder if the user may move them, and the selection ends', async () => {
  // Neither owned nor open to changes, so the user may not move it.
  const foreign = board('c', { isOwner: false, sharedPermission: 'read' });
  const { store, started, use, takeTexts } = await home(
    'smart.ALL_BOARDS',
    source.setSource('dropbox'),
    channel.addBoards([foreign]),
  );
  // Selects the boards afresh on each call, because filing ends both the selection and the moving
  // mode. The check at the end holds for a refused move too.
  const move = (...ids: string[]) => {
    store.dispatch(channel.setSelectedBoardIds(ids));
    store.dispatch(channel.setBoardGridMode('moving'));
    use(moving.useOnMoveBoardsHelper)(folder('Plans'));
    const { selectedBoardIds, boardGridMode } = store.getState().channel;
    expect([selectedBoardIds, boardGridMode]).toEqual([[], 'normal']);
  };
  move('a', 'b');
  expect(await takeTexts()).toEqual(['Moving the canvases…', 'Moved to “Plans”']);
  // One board that may not be moved stops the whole move. `a` stays behind with `c`, and `started`
  // keeps only the request of the first call.
  move('a', 'c');
  expect(await takeTexts()).toEqual(['You don’t have permission to move this']);
  expect(started).toMatchObject([
    { addBoards: [{ boardId: 'a' }, { boardId: 'b' }], dist: { channelId: 'Plans' } },
  ]);
});

test('guests of a workspace file its boards, and hear why they can add none', async () => {
  // The board isn't the guest's own; it lies in a workspace folder shared as `team_edit`.
  const ours = { teamId: 'team.1', folderId: 'Ours', isOwner: false };
  const inWorkspace = folder('Ours', {
    teamId: 'team.1',
    shareType: 'team_edit',
    isCreator: false,
  });
  const tablet = await home(
    'smart.ALL_BOARDS',
    team.setTeams([{ ...mockTeam, teamId: 'team.1', isWorkspace: true, role: 'guest' }]),
    team.setActiveTeamId('team.1'),
    channel.addChannels([{ ...inWorkspace, type: 'team_folder' }]),
    channel.setBoards([board('a', ours)]),
    channel.setSelectedBoardIds(['a']),
  );
  const { started, use, work, takeTexts } = tablet;
  use(moving.useOnMoveBoardsHelper)(folder('Other', { teamId: 'team.1' }));
  expect(await takeTexts()).toEqual(['Moved to “Other”']);
  expect(started).toMatchObject([{ addBoards: [{ boardId: 'a' }] }]);

  // For a member this error gives “Couldn’t duplicate the canvas”; a guest gets the reason
  // instead.
  work.outcome = { errMsg: 'failed', data: new Error('refused') };
  const reason = 'You’re a guest in this workspace. Only its members can add canvases.';
  use(useOnDuplicateBoardClick)('a');
  expect(await takeTexts()).toEqual([reason]);
  // Emptied because `goOn` looks at the first request, which must be that of the new board and not
  // of the duplicate.
  started.length = 0;
  use(useOnNewBoardPress)();
  goOn(tablet);
  expect(await takeTexts()).toEqual([reason]);
});

test('a move is confirmed when it changes who sees the boards', async () => {
  const { use } = await home();
  const isAsked = use(moving.useBoardsMoveTipsVisible);
  const [plans, sketches] = folders;
  // Boards that already lie in the two folders, for the question of taking them out.
  const [inPlans, inSketches] = ['Plans', 'Sketches'].map((folderId) => board('x', { folderId }));
  // `a` lies in no folder and is the user's own. Going to `Plans` changes nothing, but a folder
  // open to the team, one without a share type, one made by somebody else or one with a second
  // user does, and has to be confirmed.
  expect(isAsked([a], plans)).toBe(false);
  expect(isAsked([a], sketches)).toBe(true);
  expect(isAsked([a], folder('F', { shareType: undefined }))).toBe(true);
  expect(isAsked([a], folder('F', { isCreator: false }))).toBe(true);
  const users = ['me', 'ines'].map((userId) => ({ userId }) as FolderMember);
  expect(isAsked([a], folder('F', { users }))).toBe(true);
  expect(isAsked([a], SmartChannels.PRIVATE_BOARDS)).toBe(false);
  // Without a target the question is about leaving the folder. Out of private `Plans` nothing
  // changes, while the team would lose sight of a board from `Sketches`.
  expect([inPlans, inSketches].map((moved) => moved && isAsked([moved]))).toEqual([false, true]);
});

test('boards come back from the trash', async () => {
  const { started, use, takeTexts } = await home('smart.DELETED_BOARDS', source.setSource('box'));
  use(useOnRecoverBoardsClick)(['a', 'b']);
  // No board has this id, so the call adds neither a request nor a text to those of the first.
  use(useOnRecoverBoardsClick)(['gone']);
  expect(started).toMatchObject([{ undeleteBoards: [{ boardId: 'a' }, { boardId: 'b' }] }]);
  expect(await takeTexts()).toEqual(['Restoring the canvases…']);
});

test('the boards of a folder on the device are looked up before the folder goes', async () => {
  const { started, use, takeTexts } = await home('Plans', source.setSource('local'));
  const onDevice = { ...a, source: 'local' } as const;
  // The check sits inside the look-up, so it fails if any work has begun before the boards are
  // listed.
  const listFolderBoards = vi.fn(async () => {
    expect(started).toEqual([]);
    return { boards: [onDevice] };
  });
  // Only the one method this deletion needs is given, hence the two casts.
  addLocalOrDriveApi('local', { listFolderBoards } as Partial<LocalOrDriveApi> as LocalOrDriveApi);
  await use(useDeleteFolder)(folder('Plans'));
  // Taken out before the checks, so that a failing one can't leave it registered for later tests
  // that use the same source.
  removeLocalOrDriveApi('local');
  // The order matters: the boards that were looked up go first, the folder after them.
  expect(started).toMatchObject([
    { type: 'SAGA_DELETE_BOARDS', deleteBoards: [onDevice] },
    { type: 'SAGA_DELETE_FOLDER', folderIds: ['Plans'], teamId: '' },
  ]);
  expect(await takeTexts()).toEqual([
    'Canvas deleted. It can’t be brought back here.',
    'Folder deleted',
  ]);
});

/** Lets the open board go, as the workflow does when nothing of it would be lost. */
function goOn({ started }: Tablet): void {
  // Takes out everything recorded so far, so that `started` afterwards holds only what the
  // callback sets off.
  const request = started.splice(0)[0];
  if (request?.type === 'SAGA_CHANGE_ACTIVE_BOARD_WITH_CHECK') request.cb();
}

test('a new board is made where the user is, and opens', async () => {
  // Dark mode shows in the request below, where the new board gets a dark background.
  const tablet = await home('Plans', ui.setDarkMode(true));
  const { store, started, use, takeTexts, work } = tablet;
  const onMade = vi.fn();
  use(useOnNewBoardPress)({ restrictedType: 'horizontal' }, onMade);
  goOn(tablet);
  expect(started).toMatchObject([
    {
      dist: { channelId: 'Plans' },
      options: { restrictedType: 'horizontal', backgroundColor: '#18191A' },
    },
  ]);
  expect(await takeTexts()).toEqual([]);
  // The caller gets the outcome itself, and just once.
  expect(onMade).toHaveBeenCalledExactlyOnceWith(work.outcome);
  expect(store.getState().ui.homeVisible).toBe(false);

  store.dispatch(ui.setHomeVisible(true));
  // This channel is no folder that could hold a board, so the new one goes to the private boards.
  store.dispatch(channel.setActiveChannelId('all_folders'));
  work.outcome = { errMsg: 'failed' };
  // The request of the first board is still recorded and would be taken for the second.
  started.length = 0;
  use(useOnNewBoardPress)();
  goOn(tablet);
  expect(started).toMatchObject([{ dist: SmartChannels.PRIVATE_BOARDS }]);
  expect(await takeTexts()).toEqual(['Couldn’t create a canvas. Check your connection.']);
  // The home was shown again above, so this proves that a failure doesn't hide it.
  expect(store.getState().ui.homeVisible).toBe(true);
});

test('without a network only the device takes new boards', async () => {
  const { store, started, use, takeTexts } = await home();
  store.dispatch(ui.setNetStatus(NetStatuses.Disconnected));
  use(useOnNewBoardPress)();
  expect(await takeTexts()).toEqual(['Couldn’t create a canvas. Check your connection.']);
  // Refused before anything is asked for, even the check of the open board.
  expect(started).toEqual([]);
  store.dispatch(source.setSource('local'));
  use(useOnNewBoardPress)();
  // The one request is that check; without `goOn` the creation itself doesn't follow.
  expect(started).toHaveLength(1);
});

test('a drive takes its time for a new board, which is told at once', async () => {
  const tablet = await home();
  tablet.store.dispatch(source.setSource('google'));
  tablet.use(useOnNewBoardPress)();
  goOn(tablet);
  // The beginning is the only text, as a success adds none of its own.
  expect(await tablet.takeTexts()).toEqual(['Creating the canvas…']);
});

test('without an account a new board replaces the others, once it is there', async () => {
  const tablet = await home('smart.PRIVATE_BOARDS', signedInAs('mobile'));
  const { store, started, toasts, use, work } = tablet;
  // Belongs to somebody else, so it must survive the replacement below.
  store.dispatch(channel.addBoards([board('c', { isOwner: false })]));
  // Plays one round: asks for a board, sees that nothing starts before the answer, presses the
  // positive button of the toast and lets the open board go. The first request left is the
  // creation, which is cut off, so the result is whatever deletion followed it.
  const replace = async () => {
    use(useOnNewBoardPress)(undefined, () => store.dispatch(channel.addBoards([board('new')])));
    expect(started).toEqual([]);
    toasts.splice(0)[0]?.positiveCallback?.();
    goOn(tablet);
    await tablet.takeTexts();
    return started.splice(0).slice(1);
  };
  work.outcome = { errMsg: 'failed' };
  // A failed creation deletes nothing, so the user isn't left without boards.
  expect(await replace()).toEqual([]);
  // Takes out what the callback of the first round may have added, so that the second starts from
  // the same boards.
  store.dispatch(channel.deleteBoards(['new']));
  work.outcome = { errMsg: 'success' };
  // Only `a` and `b` go, neither `c` nor the new board. The channel is that of the trash, which
  // means they are deleted for good.
  expect(await replace()).toMatchObject([
    { channel: SmartChannels.DELETED_BOARDS, deleteBoards: [a, b] },
  ]);
});

test('whoever asks for a new board again without an account is asked one question', async () => {
  const { draw, use, takeTexts } = await home('smart.PRIVATE_BOARDS', signedInAs('mobile'));
  draw(<ToastStack />);
  // The question is left unanswered the first time, so a second toast could pile up on it.
  for (let times = 0; times < 2; times += 1) {
    use(useOnNewBoardPress)();
    await act(takeTexts);
  }
  // `getByRole` throws when it finds no button or more than one, so this line is the check.
  screen.getByRole('button', { name: 'Replace' });
});

test('folders that may only be read take no new boards', async () => {
  const { store, use } = await home();
  // Made once and called after each change of channel, so it has to read the active channel at the
  // time of the call.
  const canMake = use(useCanNewBoard);
  // The user made neither team folder, which leaves the share type to decide.
  const teamFolder = { teamId: 'team.1', type: 'team_folder', isCreator: false } as const;
  store.dispatch(
    channel.addChannels([
      folder('read', { ...teamFolder, shareType: 'team_view' }),
      folder('written', { ...teamFolder, shareType: 'team_edit' }),
    ]),
  );
  const answers = ['smart.RECENT', 'Plans', 'read', 'written'].map((channelId) => {
    store.dispatch(channel.setActiveChannelId(channelId));
    return canMake();
  });
  // `smart.RECENT` is no folder and `Plans` is the user's own. Of the team folders only the one
  // shared as `team_edit` takes a board.
  expect(answers).toEqual([true, true, false, true]);
});
